using Tests;

namespace Game.Tests;

/// <summary>
/// Plays whole runs in the real game like an active player: uses every ultimate, and
/// taps the chests and vases that are visible. Tests and benchmarks share this class.
/// </summary>
/// <param name="step">Runs one frame of the game.</param>
sealed class Delver(Action step)
{
    /// <summary>Seconds after which the game counts as stuck, and seconds between two taps.</summary>
    const double Longest = 600, BetweenTaps = .4;

    /// <param name="Seconds">Length of the fight.</param>
    public readonly record struct Outcome(bool IsWon, int Seconds, int Kills, int Chests, int Vases);

    /// <summary>Starts the game in a new world, and waits in the camp with a hero of every class.</summary>
    /// <param name="contentRead">Called as soon as the content is loaded. A benchmark with a window opens its stage then.</param>
    public static Delver Arrive(Action step, Action? contentRead = null, bool withTools = false)
    {
        Shortcut.Return();
        GameStart.ReadContent(Shortcut.Content);
        contentRead?.Invoke();
        GameStart.Begin(withTools);
        var delver = new Delver(step);
        delver.Until(static () => GlobalVariables.Instance.gameState == GameState.InMainScene, "the camp appears");
        HireVeterans();
        return delver;
    }

    /// <summary>Fills the party with one new hero of every class. These heroes know all their skills.</summary>
    public static void HireVeterans()
    {
        Hire(CharacterClass.Warrior, CharacterClass.Mage, CharacterClass.Rogue);
        foreach (var hero in GlobalVariables.Instance.selectedCharacterGroup)
            hero!.skillDatas.ForEach(skill => EventManager.UpgradeSkill(hero, skill));
    }

    /// <summary>Replaces the party with new heroes of these classes, in the order of the slots. NA leaves a slot empty.</summary>
    public static void Hire(params CharacterClass[] party)
    {
        for (int slot = 0; slot < party.Length; slot++)
        {
            var hero = party[slot] == CharacterClass.NA ? null : HeroTour.Hire(party[slot], Rarity.Rare);
            GlobalVariables.Instance.AddCharacterToSelectedCharacters(hero, slot);
        }
    }

    /// <summary>
    /// Returns one dungeon for each run. Each run is in another landscape than the last one, and later runs are further into the campaign.
    /// </summary>
    public static IEnumerable<DungeonData_SO> Tour(int runs)
    {
        var landscapes = GlobalVariables.Instance.allDungeons.Concat(Assets.All<DungeonData_SO>()
            .Where(static one => one.biome == Biome.OfflineEarnings))
            .GroupBy(static dungeon => dungeon.biome).Select(static group => group.ToArray()).ToArray();
        int rounds = (runs + landscapes.Length - 1) / landscapes.Length;
        return Enumerable.Range(0, runs)
            .Select(run => landscapes[run % landscapes.Length] is var all ? all[run / landscapes.Length * all.Length / rounds] : null!);
    }

    /// <summary>Marks a dungeon as won, and then lets enemies invade it.</summary>
    public static void Invade(DungeonData_SO dungeon)
    {
        dungeon.DungeonCompleted();
        dungeon.InvasionModeData.ActivateInvasionMode();
        dungeon.InvasionModeData.Invade();
    }

    /// <summary>
    /// Changes the damage of heroes and enemies, so that beginners do about as well as the players who would usually be in this dungeon.
    /// </summary>
    public static void MatchStrength(DungeonData_SO dungeon)
    {
        float harder = MathF.Max(1, dungeon.DungeonDifficulty);
        var options = DebugOptions.Current;
        (options.HeroDamageMultiplierEnabled, options.HeroDamageMultiplier) = (true, 1.5f * harder);
        (options.EnemyDamageMultiplierEnabled, options.EnemyDamageMultiplier) = (true, 1 / harder);
    }

    /// <summary>Plays one run. Starts and ends in the camp.</summary>
    public Outcome Play(DungeonData_SO dungeon)
    {
        Enter(dungeon);
        var outcome = Fight();
        GoHome();
        return outcome;
    }

    public void Enter(DungeonData_SO dungeon)
    {
        EventManager.StartDungeon(dungeon);
        Until(static () => GlobalVariables.Instance.gameState == GameState.InGameScene, "the fight begins");
    }

    /// <summary>Plays until the run is won or lost.</summary>
    public Outcome Fight()
    {
        var run = Scenes.Find<DungeonManager>()!;
        var stats = InGameStats.Instance!;
        var (chests, vases) = (Scenes.FindAll<ChestInGame>(), Scenes.FindAll<VaseBreak>());
        double next = 0;
        Until(() =>
        {
            if (Clock.RealTime >= next)
            {
                next = Clock.RealTime + BetweenTaps;
                FireUltimates();
                TapOneOf(chests.Where(static chest => !chest.isOpened).Concat<Component>(vases.Where(static vase => !vase.isBroken)));
            }
            return run.dungeonCompleted;
        }, "the run is decided");
        return new(CharacterInstantiator.LivingHeroes().Count > 0, (int)stats.DungeonFinishTime, stats.KilledEnemyCount,
            stats.ChestOpenedAmount, stats.VaseBrokenAmount);
    }

    /// <summary>Looks at the result for three seconds, then returns to the camp.</summary>
    public void GoHome()
    {
        var run = Scenes.Find<DungeonManager>()!;
        Until(() => run.dungeon == null, "the result is shown");
        double end = Clock.RealTime + 3;
        Until(() => Clock.RealTime >= end, "time passes");
        run.EndDungeon();
        Until(static () => GlobalVariables.Instance.gameState == GameState.InMainScene, "the camp is back");
    }

    public void Until(Func<bool> isTrue, string what)
    {
        for (double end = Clock.RealTime + Longest; !isTrue(); step())
        {
            if (Clock.RealTime <= end)
                continue;
            throw new TimeoutException($"{GlobalVariables.Instance.currentDungeon_SO?.Name}: not within {Longest} s: {what}. "
                + $"Time runs at {Clock.Scale}. Shown: {string.Join(", ", Hand.Texts())}\n{Whereabouts()}");
        }
    }

    public static void FireUltimates()
    {
        foreach (var hero in CharacterInstantiator.LivingHeroes())
        {
            if (hero.skills.Find(static skill => skill.isUltimate && skill.ultimateCurrentFill >= skill.ultimateMaxFill) is { } charged)
                EventManager.UseUltimate(hero.characterData!, charged);
        }
    }

    static void TapOneOf(IEnumerable<Component> things)
    {
        if (things.Select(static thing => Hand.Reach(thing.Object)).FirstOrDefault(static pixel => pixel is not null) is not { } pixel)
            return;
        Input.Feed(pixel, held: true);
        Input.Feed(pixel, held: false);
    }

    public static string Whereabouts() =>
        string.Join('\n', Scenes.FindAll<Character_InGame>().Where(static fighter => !fighter.isDead).Select(static fighter =>
            $"{fighter.Object.Path} at {fighter.Transform.Position:0.0}, health {fighter.currentHealth:0}, "
            + $"after {fighter.currentAttackingTarget.OrNull()?.Object.Path}"));
}
