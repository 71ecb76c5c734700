namespace Game.Tests;

/// <summary>The result of a new player's first fight. Tests and benchmarks share it.</summary>
/// <param name="ToBoss">Seconds from the start of the fight until the boss notices the heroes.</param>
/// <param name="WithBoss">Seconds from the moment when the boss notices the heroes until the end of the fight.</param>
/// <param name="HealthAtBoss">Health of the weakest hero at the moment when the boss notices them, in per cent.</param>
/// <param name="BossLeft">Health of the boss at the end of the fight, in per cent.</param>
/// <param name="MetVase">
/// Whether the heroes met a visible enemy and then, at least 4 seconds later, a
/// visible vase, both before the boss. The tutorial explains them in this order.
/// </param>
readonly record struct FirstFight(int ToBoss, int WithBoss, int HealthAtBoss, int BossLeft, bool MetVase, int Ultimates, bool IsWon)
{
    public bool IsAsStaged => this is { IsWon: false, MetVase: true, HealthAtBoss: >= 40, ToBoss: < 75, WithBoss: >= 8 and < 45, BossLeft: >= 15 };

    /// <summary>Plays the first fight from its beginning until it is won or lost.</summary>
    /// <param name="playerHelps">
    /// If true, the player uses every ultimate, and holds the mouse on the enemy that the first hero attacks.
    /// </param>
    public static FirstFight Watch(Delver delver, bool playerHelps)
    {
        var (run, stats) = (Scenes.Find<DungeonManager>()!, InGameStats.Instance!);
        var boss = EventManager.GetBossObject()!.Get<Enemy_Base>()!;
        var vases = Scenes.FindAll<VaseBreak>();
        float? enemyMet = null, bossMet = null;
        float health = 0;
        bool isVaseMet = false;
        int ultimates = 0;
        EventManager.OnUltimateUsed += Count;
        delver.Until(() =>
        {
            float now = stats.DungeonFinishTime;
            if (bossMet is null && boss.TargetFighter != null)
                (bossMet, health) = (now, PlayableCharacter_Base.Party.Min(static hero => hero.GetHealthPercentage()));
            // The tutorial waits 6 seconds before it looks for an enemy to explain.
            if (enemyMet is null && now > 6 && Enemy_Base.Standing.Any(static enemy => IsMet(enemy, 4)))
                enemyMet = now;
            isVaseMet |= bossMet is null && now > enemyMet + 4 && vases.Exists(static vase => !vase.isBroken && IsMet(vase, 5));
            if (playerHelps)
                Help();
            return run.dungeonCompleted;
        }, "the first fight is decided");
        EventManager.OnUltimateUsed -= Count;
        Input.Feed(Input.Pointer, held: false);
        return new((int)(bossMet ?? 0), (int)(stats.DungeonFinishTime - (bossMet ?? 0)), (int)health, (int)boss.GetHealthPercentage(),
            isVaseMet, ultimates, boss.isDead);

        void Count(Character_Data hero, Skill_Data skill) => ultimates++;
    }

    static bool IsMet(Component thing, float within) =>
        CharacterInstantiator.LivingHeroes().Exists(hero => Vector3.Distance(hero.Transform.Position, thing.Transform.Position) <= within)
        && thing.GetInChildren<Renderer>() is { } seen && Camera.AnySees(seen);

    static void Help()
    {
        Delver.FireUltimates();
        var pixel = CharacterInstantiator.LivingHeroes() is [{ TargetFighter: { } target }, ..] ? Hand.Reach(target.Object) : null;
        Input.Feed(pixel ?? Input.Pointer, held: pixel is not null);
    }
}
