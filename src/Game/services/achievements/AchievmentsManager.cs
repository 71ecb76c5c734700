namespace Game;

/// <summary>
/// Reports achievements to the player's platform account. Progress towards an achievement, such as a defeated enemy, is lost while the
/// player is signed out.
/// </summary>
public sealed class AchievmentsManager : Component
{
    /// <param name="Count">Unused. Returns the lifetime total that counts towards the achievement. Null for some achievements.</param>
    public sealed record Achievement(string GoogleId, string AppleId, Func<GlobalStatsData, double>? Count, double Target);

    /// <summary>
    /// Highest number of times that an unlock waits for the player to sign in. After that, the unlock is reported anyway.
    /// </summary>
    const int MostWaits = 11;

    /// <summary>Game seconds of each wait for the sign-in.</summary>
    const int WaitSeconds = 5;

    public static readonly Achievement
        TemporalLoopInitiate = New("first_lantern"),
        BossBusterNovice = New("first_boss", static stats => stats.TotalBossesKilled, 1),
        LegendaryHunter = New("legendary_item", static stats => stats.ItemsCollected.Legendary, 1),
        LegendaryRecruit = New("legendary_hero", static stats => stats.HeroesCollected.Legendary, 1),
        SmithsMasterpiece = New("legendary_craft", static stats => stats.ItemsCrafted.Legendary, 1),
        EpicOdyssey = New("all_quests"),
        MimicSlayer = New("mimic"),
        SurpriseBossSlayer = New("surprise_boss"),
        MythicHunter = New("mythic_item"),
        BossSlayer = New("bosses", static stats => stats.TotalBossesKilled, 10),
        EnemyAnnihilator = New("enemies", static stats => stats.TotalMonstersKilled, 100),
        PlundererOfRiches = New("items", static stats => Sum(stats.ItemsCollected), 100),
        HeroicLegionnaire = New("heroes", static stats => Sum(stats.HeroesCollected), 100),
        GoldHoarder = New("gold", static stats => stats.TotalGoldCollected, 10000),
        TheContractor = New("contracts", static stats => stats.TotalContractsCompleted, 20);

    public static readonly Achievement[] All =
    [
        TemporalLoopInitiate, BossBusterNovice, LegendaryHunter, LegendaryRecruit, SmithsMasterpiece,
        EpicOdyssey, MimicSlayer, SurpriseBossSlayer, MythicHunter,
        BossSlayer, EnemyAnnihilator, PlundererOfRiches, HeroicLegionnaire, GoldHoarder, TheContractor,
    ];

    IGameAccount _account;
    IAchievements _service;

    /// <summary>The active manager. Null if the game runs without one.</summary>
    public static AchievmentsManager? Instance { get => field.OrNull(); private set; }

    public static double Sum(RarityStats stats) => stats.Common + stats.Rare + stats.Epic + stats.Legendary + stats.Mythic;

    public void CompleteFirstTutorialStage() => Unlock(TemporalLoopInitiate);

    public void DefeatFirstBoss() => Unlock(BossBusterNovice);

    public void LootLegendaryItem() => Unlock(LegendaryHunter);

    public void RecruitLegendaryHero() => Unlock(LegendaryRecruit);

    public void CompleteAllMainQuests() => Unlock(EpicOdyssey);

    public void KillMimic() => Unlock(MimicSlayer);

    public void KillSurpriseBoss() => Unlock(SurpriseBossSlayer);

    public void DropMythicItemInDungeon() => Unlock(MythicHunter);

    public void ForgeItem(Rarity rarity)
    {
        if (rarity == Rarity.Legendary)
            Unlock(SmithsMasterpiece);
    }

    public void DefeatBoss()
    {
        DefeatFirstBoss();
        Increment(BossSlayer, 1);
    }

    public void EnemyDefeated(int amount) => Increment(EnemyAnnihilator, amount);

    public void LootItem(Rarity rarity)
    {
        Increment(PlundererOfRiches, 1);
        if (rarity == Rarity.Legendary)
            LootLegendaryItem();
    }

    public void RecruitHero(Rarity rarity)
    {
        Increment(HeroicLegionnaire, 1);
        if (rarity == Rarity.Legendary)
            RecruitLegendaryHero();
    }

    public void CollectGold(double amount) => Increment(GoldHoarder, (int)Math.Min(amount, int.MaxValue));

    public void CompleteContract() => Increment(TheContractor, 1);

    public void Unlock(Achievement achievement)
    {
        if (achievement.GoogleId != "")
            StartRoutine(CompleteGooglePlayAchievement(achievement.GoogleId));
    }

    public void Increment(Achievement achievement, int amount) => IncrementGooglePlayAchievement(achievement.GoogleId, amount);

    public IEnumerator<Wait> CompleteGooglePlayAchievement(string id)
    {
        for (int waits = 0; !_account.IsSignedIn && waits < MostWaits; waits++)
            yield return Wait.Seconds(WaitSeconds);
        _service.ReportProgress(id, 100);
    }

    public void IncrementGooglePlayAchievement(string id, int amount)
    {
        if (_account.IsSignedIn)
            _service.Increment(id, amount);
    }

    protected override void Created() =>
        (Instance, _account, _service) = (this, Outside.Service<IGameAccount>(), Outside.Service<IAchievements>());

    static Achievement New(string id, Func<GlobalStatsData, double>? count = null, double target = 0) =>
        new(id, "achievement." + id, count, target);
}
