using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>A player who has won the first island at two tiers, in the overview.</summary>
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

/// <summary>A slot that works, one that an invasion blocks, and a locked one.</summary>
public class IslandMine : SecondTier
{
    protected override void Play()
    {
        base.Play();
        Hand.Tap(Scenes.FindAll<OverviewMapIslandIndicatorUi>().First(static marker => marker.IslandIndex == 0).GetInChildren<Button>()!.Object);
    }
}

/// <summary>All tiers are blocked; in Turkish, with the reward of an event.</summary>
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
