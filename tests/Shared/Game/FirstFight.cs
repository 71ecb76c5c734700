namespace Game.Tests;

/// <summary>How a first fight went. Tests and benchmarks share it.</summary>
/// <param name="ToBoss">Game seconds until the boss's entrance, and from there to the end.</param>
/// <param name="HealthAtBoss">Per cent, of the hero who is worst off.</param>
/// <param name="BossLeft">Per cent of its health.</param>
/// <param name="MetVase">Before the boss, a hero came within 4 of an enemy that was seen, and at least 4 s later within 5 of such a vase.</param>
readonly record struct FirstFight(int ToBoss, int WithBoss, int HealthAtBoss, int BossLeft, bool MetVase, int Ultimates, bool IsWon)
{
    public bool IsAsStaged => this is { IsWon: false, MetVase: true, HealthAtBoss: >= 40, ToBoss: < 75, WithBoss: >= 8 and < 45, BossLeft: >= 15 };

    /// <summary>From the beginning of the fight to its decision.</summary>
    /// <param name="playerHelps">Fires every ultimate, and holds the mouse on whom the first hero attacks.</param>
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
            // The lesson about enemies waits 6 s before it looks for one.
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
