/*
 * Checks that developer options really change the running game. A test sets static `Options`
 * properties or runs actions by name through `Developer.Do`, then reads the result from heroes,
 * damage records, the clock or the save folder. Tests that use only `Options` get by with a plain
 * `RealGame`; those that run actions need a `Developer`, which carries its own game. Each set-up
 * is disposed when its test ends, and a switch has to be set before the step that reads it.
 */
using static Game.Tests.Developer;
using static Game.Tests.Traveller;

namespace Game.Tests;

public class DebugOptionTests
{
    [Fact]
    public void GodModeCoversThoseWhoComeLaterAndLeavesTestModeOn()
    {
        using var developer = new Developer();
        int listeners = Listeners();
        // Switching on twice must subscribe once: with n listeners before, n + 1 are expected, not
        // n + 2.
        Options.GodMode = true;
        Options.GodMode = true;
        Assert.Equal(listeners + 1, Listeners());
        // The hero is created after the switch was set, so only the listener on
        // `OnPlayableGroupInstantiated` can cover him.
        developer.Game.Enter(RealGame.SmallDungeon());
        var hero = developer.Game.Heroes.Single();
        hero.dodgeChance = 0;
        developer.Do("FailDungeon");
        Assert.False(hero.isDead);

        // Counted afresh, because entering the dungeon may have changed the number of listeners.
        listeners = Listeners();
        Options.GodMode = false;
        // Switching off removes the listener but leaves `testMode` on the hero. His death below
        // shows that this flag alone doesn't save him.
        Assert.Equal((listeners - 1, true), (Listeners(), hero.testMode));
        developer.Do("FailDungeon");
        Assert.True(hero.isDead && developer.Game.Run.dungeonCompleted);

        // An event without subscribers is null and counts as 0.
        static int Listeners() => EventManager.OnPlayableGroupInstantiated?.GetInvocationList().Length ?? 0;
    }

    [Theory]
    [InlineData(true, 21)]
    [InlineData(false, 7)]
    public void AHeroesHitIsMultipliedOnlyWhileTheSwitchIsOn(bool isOn, int taken)
    {
        using var game = RealGame.InDungeon();
        (Options.HeroDamageMultiplier, Options.HeroDamageMultiplierEnabled) = (3, isOn);
        // `TakeDamage` writes the final value back into this object: 7 * 3 = 21 with the switch
        // on, 7 with it off, though the multiplier is 3 in both cases.
        var hit = new DamageData { damage = 7, damageDealer = game.Heroes[0] };
        game.Enemies[0].TakeDamage(hit);
        Assert.Equal(taken, hit.damage);
    }

    [Fact]
    public void EnemiesHitHarderGoldIsMultipliedAndTheSurpriseBossIsSure()
    {
        // Set in `before`, since the boss must already be chosen when `InDungeon` returns.
        using var game = RealGame.InDungeon(dungeon: static () => RealGame.SmallDungeon(TileKind.Room),
            before: static _ => Options.GuaranteedSurpriseBoss = true);
        Assert.NotNull(Find<SurpriseBossManager>().chosenBoss);
        game.Truce();
        var hero = game.Heroes[0];
        // A dodge or block could make the two measured hits differ for reasons other than the
        // multiplier.
        hero.dodgeChance = hero.blockChance = 0;
        var plain = HitAndGold();
        Options.EnemyDamageMultiplierEnabled = Options.GoldDropRateMultiplierEnabled = true;
        Assert.Equal((2 * plain.hit, 2 * plain.gold), HitAndGold());

        (int hit, double gold) HitAndGold()
        {
            var hit = new DamageData { damage = 20, damageDealer = game.Enemies[0] };
            hero.TakeDamage(hit);
            return (hit.damage, DropManager.GoldOfPile(State.currentDungeon_SO!));
        }
    }

    [Fact]
    public void TimeThePictureAndThePurchaseAreSwitched()
    {
        using var developer = new Developer();
        (Options.TimeScaleValue, State.isNoAdsBought) = (0, true);
        double time = Clock.Time;
        developer.Do("DisablePostProcess", "DisableNoAds");
        Assert.Equal((time, false), (Clock.Time, State.isNoAdsBought));
        Assert.Empty(PostVolume.All);
        // The scale is changed behind the option's back, so `SlowTime` has to apply
        // `TimeScaleValue`, still 0, once more.
        Clock.Scale = 1;
        developer.Do("SlowTime", "EnablePostProcess");
        Assert.Equal(0, Clock.Scale);
        Assert.NotEmpty(PostVolume.All);
    }

    [Fact]
    public void SaveWritesTheItemsAndAfterDeleteSaveTheNextStartIsAFirstOne()
    {
        // The folder outlives the first game, whose inner block closes it before the files are
        // examined and a second game starts on them.
        using var folder = new SaveFolder();
        using (var developer = new Developer(folder))
        {
            new ItemCreator().CreateAndAddItemToInventory("Bloodsworn Visor");
            developer.Do("Save");
            Preferences.Flush();
            Assert.Contains("4001", Find<SaveManager>().LoadFromDisk(SaveManager.InventoryName));
            // The new gold and items aren't saved yet when everything is deleted,
            // and closing the game saves once more. Neither may bring the save back.
            developer.Do("GetGold", "AddAllItems", "DeleteSave", "Save");
        }
        Assert.DoesNotContain(Directory.GetFiles(folder).Select(Path.GetFileName),
            static file => file!.StartsWith("preferences") || file.StartsWith(SaveManager.InventoryName));
        using var again = new RealGame(folder, isReturning: false);
        again.Until(() => again.State.isFirstFightScene);
        Assert.True(EventManager.GetCurrency(CurrencyType.Gold).amount < 1e6);
        Assert.Empty(again.Errors);
    }

    [Fact]
    public void ThePauseMenusShortCutLeadsToTheCamp()
    {
        using var developer = new Developer();
        developer.Game.Enter(RealGame.SmallDungeon());
        World.Advance(seconds: 1);
        Find<PauseMenu>().Open();
        Press("Straight to the camp");
        Assert.Equal((GameState.InMainScene, 1), (State.gameState, Clock.Scale));
        Assert.Empty(developer.Game.Errors);
    }
}
