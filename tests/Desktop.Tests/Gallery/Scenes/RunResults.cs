using Game;
using Game.Tests;
using Tests;

namespace Desktop.Tests;

/// <summary>The result of a won run, while the experience of the heroes counts up.</summary>
public class VictoryResult : Visit
{
    protected virtual bool IsWon => true;

    protected override void Play()
    {
        State.AddCharacterToSelectedCharacters(HeroTour.Hire(CharacterClass.Mage, Rarity.Epic), 0);
        State.AddCharacterToSelectedCharacters(HeroTour.Hire(CharacterClass.Rogue, Rarity.Rare), 2);
        Fight();
        foreach (var fighter in Scenes.FindAll<Character_InGame>().Where(fighter => fighter is Enemy_Base == IsWon))
            fighter.Die();
        WaitFor(static () => Scenes.Find<DungeonClearMenu>() is not null);
    }

    protected virtual void Fight()
    {
        EventManager.StartDungeon(State.allDungeons[0]);
        WaitFor(static () => State.gameState == GameState.InGameScene);
    }
}

public sealed class DefeatResult : VictoryResult
{
    protected override bool IsWon => false;
}

/// <summary>The loot of a won run, while its cards are turned over.</summary>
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

/// <summary>
/// The result of a run that the heroes have really fought. In <see cref="VictoryResult"/>, the enemies simply die at the beginning.
/// </summary>
public abstract class FoughtResult : VictoryResult
{
    protected static DungeonClearMenu Menu => Scenes.Find<DungeonClearMenu>()!;

    protected override void Fight() => new Arena { Dungeon = 31 }.Enter().Watch();

    protected override void Play()
    {
        base.Play();
        World.Advance(seconds: 8);
    }
}

public class GoldVideoOffer : FoughtResult
{
    protected override void Play()
    {
        base.Play();
        Menu.OnClickClaimLoot();
        World.Advance(seconds: 12);
        // The offer appears at random, so try until it does.
        var gold = Scenes.Find<DropManager>()!.currencyDroppedAmounts.Find(static dropped => dropped.currencyType == CurrencyType.Gold);
        for (int tries = 0; tries < 20 && !Menu.endGameGoldMultiplierButton.button.ActiveSelf; tries++)
            Menu.endGameGoldMultiplierButton.Init(gold);
    }
}

public sealed class GoldVideoWatched : GoldVideoOffer
{
    protected override void Play()
    {
        base.Play();
        Menu.endGameGoldMultiplierButton.AdWatched();
    }
}

public sealed class RunSummary : FoughtResult
{
    protected override void Play()
    {
        base.Play();
        Hand.Tap(Menu.nextButton);
    }
}

/// <summary>A fight three seconds before the boss becomes enraged.</summary>
public class EnrageCountdown : Visit
{
    protected override float Rest => 6;

    protected override void Play()
    {
        var referee = new Arena { Dungeon = 35, Rooms = 0 }.Enter();
        referee.Boss.enemySO.enrageTime = 9;
        referee.Watch(until: () => referee.BossSeconds > 0);
    }
}

public sealed class EnragedBoss : EnrageCountdown
{
    protected override float Rest => 11;
}
