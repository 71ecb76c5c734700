using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>The overview of the map, for a player who has won the first island at two world tiers.</summary>
public abstract class SecondTier : Visit
{
    protected override void Play()
    {
        Shortcut.KnowTheMap();
        Win(18);
        Scenes.Find<InvasionManager>()!.invasionGeneralData.tier = 2;
        Win(18);
        EventManager.AssignCharacterToIslandMine(HeroTour.Hire(CharacterClass.Rogue, Rarity.Legendary).characterId, 0, 0);
        EventManager.AssignCharacterToIslandMine(HeroTour.Hire(CharacterClass.Warrior, Rarity.Rare).characterId, 0, 1);
        State.allDungeons[2].InvasionModeData.Invade();
        State.allDungeons[2].InvasionModeData.lastCompletedTier = 1;
        Hand.Tap("Map");
        World.Advance(seconds: 3, frame: .1);
        Hand.Tap("Overview");
        World.Advance(seconds: 1.5, frame: .1);
    }
}

/// <summary>The mine of an island: a hero works in the first slot, an invasion blocks the second, and the third is locked.</summary>
public class IslandMine : SecondTier
{
    protected override void Play()
    {
        base.Play();
        Hand.Tap(Scenes.FindAll<OverviewMapIslandIndicatorUi>().First(static marker => marker.IslandIndex == 0).GetInChildren<Button>()!.Object);
    }
}

/// <summary>The mine of an island while invasions block all its slots, in Turkish and with the reward of an event.</summary>
public sealed class IslandOverrun : IslandMine
{
    protected override string Language => "tr";

    protected override void Play()
    {
        base.Play();
        (State.allDungeons[2].InvasionModeData.lastCompletedTier, State.allDungeons[2].InvasionModeData.highestCompletedTier) = (0, 3);
        var panel = Scenes.Find<IslandInfoPanel>()!;
        panel.SetInvasionUis();
        panel.activeRewardPanel.SetActive(true);
    }
}

public sealed class WorldTiers : SecondTier
{
    protected override void Play()
    {
        base.Play();
        Hand.Tap("Change Tier");
    }
}
