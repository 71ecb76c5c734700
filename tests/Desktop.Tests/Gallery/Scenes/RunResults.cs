using Game;

namespace Desktop.Tests;

/// <summary>The end of a real run, while the heroes count their experience.</summary>
public class VictoryResult : Visit
{
    protected virtual bool IsWon => true;

    protected override void Play()
    {
        foreach (var (kind, rarity, slot) in (ReadOnlySpan<(CharacterClass, Rarity, int)>)[(CharacterClass.Mage, Rarity.Epic, 0), (CharacterClass.Rogue, Rarity.Rare, 2)])
        {
            var hero = new CharacterCreator().CreateCharacter(kind, rarity, -1);
            EventManager.InitCharacterAfterGameStarted(hero, null);
            State.AddCharacterToSelectedCharacters(hero, slot);
        }
        EventManager.StartDungeon(State.allDungeons[0]);
        WaitFor(static () => State.gameState == GameState.InGameScene);
        foreach (var fighter in Scenes.FindAll<Character_InGame>().Where(fighter => fighter is Enemy_Base == IsWon))
            fighter.Die();
        WaitFor(static () => Scenes.Find<DungeonClearMenu>() is not null);
    }

    static void WaitFor(Func<bool> isTrue)
    {
        for (int tenths = 0; tenths < 300 && !isTrue(); tenths++)
            World.Advance(seconds: .1, frame: .05);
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
