namespace Game;

/// <summary>Counts what the player does over the lifetime of the save, and reports it to the achievements.</summary>
public sealed class GlobalStatsTracker : Component
{
    const string Key = "GlobalStats_Data";
    const int ChestsForMilestone = 10;

    public GlobalStatsData Stats = new();

    public static GlobalStatsTracker? Instance { get => field.OrNull(); private set; }

    static AchievmentsManager? Achievements => AchievmentsManager.Instance;

    public void LoadStats()
    {
        bool isSaved = SavedText.TryRead(Json.Records, Key, Preferences.GetText(Key), out GlobalStatsData? saved);
        Stats = saved ?? new();
        if (!isSaved)
            SaveStats();
    }

    public void SaveStats()
    {
        Save(SaveType.SaveAll);
        SaveManager.FlushCounters();
    }

    protected override void Created()
    {
        if (Instance is not null)
        {
            IsEnabled = false;
            Destroy(Object);
            return;
        }
        Instance = this;
        LoadStats();
    }

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnSaveGame, Save, listens);
        EventManager.Listen(ref EventManager.OnEnemyDied, OnEnemyDied, listens);
        EventManager.Listen(ref EventManager.OnContractCompleted, OnContractCompleted, listens);
        EventManager.Listen(ref EventManager.OnAddItemNotification, OnItemCollected, listens);
        EventManager.Listen(ref EventManager.OnIncreaseCurrency, OnIncreaseCurrency, listens);
        EventManager.Listen(ref EventManager.OnAddNotification, OnNotificationAdded, listens);
        EventManager.Listen(ref EventManager.OnItemCrafted, OnItemCrafted, listens);
        EventManager.Listen(ref EventManager.OnStartDungeon, OnStartDungeon, listens);
        EventManager.Listen(ref EventManager.OnHeroDied, OnHeroDied, listens);
        EventManager.Listen(ref EventManager.OnOpenStoreItemClaimPanel, ChestOpenedFromStore, listens);
    }

    /// <summary>
    /// Saves the totals when the whole game is saved. Copies them first, because the saved text is only created later.
    /// </summary>
    void Save(SaveType saveType)
    {
        if (saveType != SaveType.SaveAll)
            return;
        var copy = Stats.Copy();
        Preferences.Set(Key, () => Json.Records.Write(copy));
    }

    void OnEnemyDied(Enemy_Base enemy)
    {
        if (enemy.OrNull()?.enemySO is not { } kind)
            return;
        bool isBoss = kind.enemyType == EnemyType.Boss;
        Count(ref isBoss ? ref Stats.TotalBossesKilled : ref Stats.TotalMonstersKilled);
        if (isBoss)
            Achievements?.DefeatBoss();
        else
            Achievements?.EnemyDefeated(1);
    }

    void OnContractCompleted(Contract_Data_Base contract)
    {
        Count(ref Stats.TotalContractsCompleted);
        Achievements?.CompleteContract();
    }

    void OnItemCollected(Item item)
    {
        if (!item.HasAttribute("Rarity"))
            return;
        Count(Stats.ItemsCollected, item.Get<Rarity>("Rarity"));
        Achievements?.LootItem(item.Get<Rarity>("Rarity"));
    }

    void OnIncreaseCurrency(CurrencyType type, double amount)
    {
        if (type != CurrencyType.Gold || !(amount > 0) || !double.IsFinite(Stats.TotalGoldCollected + amount))
            return;
        Count(ref Stats.TotalGoldCollected, amount);
        Achievements?.CollectGold(amount);
    }

    void OnNotificationAdded(InGameNotificationType kind, int amount, uint id)
    {
        if (kind != InGameNotificationType.NewCharacter
            || GlobalVariables.Instance.allCharacters.Find(one => (uint)one.characterId == id) is not { } hero)
            return;
        Count(Stats.HeroesCollected, hero.characterRarity);
        Achievements?.RecruitHero(hero.characterRarity);
    }

    void OnItemCrafted(Item item)
    {
        Count(Stats.ItemsCrafted, item.Get<Rarity>("Rarity"));
        Achievements?.ForgeItem(item.Get<Rarity>("Rarity"));
    }

    void OnStartDungeon(DungeonData_SO dungeon) => Count(ref Stats.TotalDungeonsEntered);

    void OnHeroDied(SceneObject hero) => Count(ref Stats.TotalTimesDied);

    /// <summary>
    /// Called for all rewards that the <see cref="StoreItemClaimPanel"/> shows. So gifts and quest rewards count as chests, too.
    /// </summary>
    void ChestOpenedFromStore(Pack_Random_SO? pack, PackCharacterResult? heroes, PackItemResult? items, Action? claimAction)
    {
        if (++Stats.totalChestsOpened > ChestsForMilestone)
            AnalyticsManager.Instance.Open10ChestsFromStore();
    }

    void Count(ref double total, double amount = 1)
    {
        total += amount;
        SaveManager.FlushCounters();
    }

    void Count(RarityStats totals, Rarity rarity)
    {
        totals.Count(rarity);
        SaveManager.FlushCounters();
    }
}
