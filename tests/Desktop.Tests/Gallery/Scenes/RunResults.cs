using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>The end of a real run, while the heroes count their experience.</summary>
public class VictoryResult : Visit
{
    protected virtual bool IsWon => true;

    protected override void Play()
    {
        State.AddCharacterToSelectedCharacters(HeroTour.Hire(CharacterClass.Mage, Rarity.Epic), 0);
        State.AddCharacterToSelectedCharacters(HeroTour.Hire(CharacterClass.Rogue, Rarity.Rare), 2);
        EventManager.StartDungeon(State.allDungeons[0]);
        WaitFor(static () => State.gameState == GameState.InGameScene);
        foreach (var fighter in Scenes.FindAll<Character_InGame>().Where(fighter => fighter is Enemy_Base == IsWon))
            fighter.Die();
        WaitFor(static () => Scenes.Find<DungeonClearMenu>() is not null);
    }
}

public sealed class DefeatResult : VictoryResult
{
    protected override bool IsWon => false;
}

/// <summary>The loot of that run, in the middle of being turned over.</summary>
public sealed class LootReveal : VictoryResult
{
    protected override void Play()
    {
        base.Play();
        World.Advance(seconds: 1.2);
        Scenes.Find<DungeonClearMenu>()!.OnClickClaimLoot();
        World.Advance(seconds: .6);
    }
}
