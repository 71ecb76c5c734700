namespace Game;

/// <summary>
/// Decides the loot of a run and records it for the result screen. This file handles gold, DropManager.Items.cs handles items.
/// </summary>
public sealed partial class DropManager : Component
{
    /// <summary>Name of the object, by which the result screen finds it.</summary>
    public const string ObjectName = "DropManager";

    /// <summary>Game seconds between two piles of gold when several drop.</summary>
    const float BetweenPiles = .25f;

    /// <summary>Index of the gold bonus among the bonuses of a community event.</summary>
    const int EventGoldBonus = 0;

    /// <summary>Template of a pile of gold.</summary>
    public Template gold_obj_small;

    /// <summary>
    /// The dungeon of this run. Unlike <see cref="GlobalVariables.currentDungeon_SO"/>, it isn't null while the player is going home.
    /// </summary>
    public DungeonData_SO? dungeon_SO;
    public List<Item> droppedItems = [];
    public List<Character_Data> rescuedHeroes = [];

    /// <summary>Amount of each currency that has dropped so far, collected or not.</summary>
    public List<CurrencyDroppedAmount> currencyDroppedAmounts = [];

    /// <summary>Gold that has dropped but hasn't been paid to the player yet.</summary>
    double _goldOnTheWay;

    /// <summary>Whether the run is decided. From then on gold is paid as soon as it drops, and the piles only show it.</summary>
    bool _isPaidOut;

    public List<Item> DroppedItems => droppedItems;
    public List<Character_Data> RescuedHeroes => rescuedHeroes;

    /// <summary>Whether the run has brought any items, heroes or currency.</summary>
    public bool HasLoot => droppedItems.Count + rescuedHeroes.Count > 0 || currencyDroppedAmounts.Exists(static dropped => dropped.amount > 0);

    public void CreateDrop(Transform transform, CreateDropType createDropType, DropFrom dropFrom)
    {
        if (createDropType != CreateDropType.ItemOnly)
            CreateGoldDrop(transform, createDropType, dropFrom);
        if (createDropType != CreateDropType.GoldOnly)
            CreateItemDrop(transform, createDropType, dropFrom);
        // Saves at once, because the run is over and there may be no later save.
        if (_isPaidOut)
            EventManager.SaveGame(SaveType.SavePlayerPrefs);
    }

    /// <summary>Pays all gold that has dropped but hasn't been paid yet. Called when the run is decided.</summary>
    public void PayOut()
    {
        _isPaidOut = true;
        PayGold(_goldOnTheWay);
    }

    public void CreateGoldDrop(Transform? transform, CreateDropType createDropType, DropFrom dropFrom)
    {
        if (GlobalVariables.Instance.currentDungeon_SO is not { } dungeon
            || GoldChance(dropFrom) + RetireBonus.Get(RetireBonus.GoldChance) < Dice.Range(0f, 100f))
        {
            return;
        }
        int amount = GoldOfPile(dungeon);
        if (createDropType != CreateDropType.BossExtraDrop)
        {
            DropGoldAndInstantiate(amount, false, transform);
            return;
        }
        int piles = Dice.Range(3, 6);
        CountGold((double)amount * piles);
        StartRoutine(OneByOne(piles, BetweenPiles, transform, place => ShowPile(amount, true, place)));
    }

    public void DropGoldAndInstantiate(int goldAmount, bool randomizeLocation, Transform? transform)
    {
        if (transform == null)
            CustomDebug.LogWarning("[DropManager] DropGoldAndInstantiate called with null transform");
        else
            DropGoldAndInstantiate(goldAmount, randomizeLocation, transform.Position);
    }

    /// <summary>
    /// Drops a pile of gold. The player gets the gold when the coins have reached the heroes, or when the run is decided.
    /// </summary>
    public void DropGoldAndInstantiate(int goldAmount, bool randomizeLocation, Vector3 position)
    {
        CountGold(goldAmount);
        ShowPile(goldAmount, randomizeLocation, position);
    }

    /// <summary>Pays the gold of a pile whose coins have arrived, unless it was paid when the run was decided.</summary>
    internal void Collect(double amount)
    {
        if (!_isPaidOut)
            PayGold(amount);
    }

    void CountGold(double amount)
    {
        int gold = (int)CurrencyType.Gold;
        currencyDroppedAmounts[gold] = currencyDroppedAmounts[gold] with { amount = currencyDroppedAmounts[gold].amount + amount };
        _goldOnTheWay += amount;
        if (_isPaidOut)
            PayGold(amount);
    }

    void PayGold(double amount)
    {
        _goldOnTheWay -= amount;
        if (amount > 0)
            EventManager.IncreaseCurrency(CurrencyType.Gold, amount);
    }

    void ShowPile(int amount, bool isAside, Vector3 position)
    {
        if (isAside)
            position += At(Dice.Range(-.5f, .5f), 0, Dice.Range(-.5f, .5f));
        var pile = EffectStock.Take(gold_obj_small, position, Quaternion.Identity).Get<Drop_Gold>()!;
        (pile.amount, pile.dropManager) = (amount, this);
    }

    protected override void Enabled()
    {
        EventManager.OnCreateDrop += CreateDrop;
        EventManager.OnHeroRescued += HeroRescued;
    }

    protected override void Disabled()
    {
        EventManager.OnCreateDrop -= CreateDrop;
        EventManager.OnHeroRescued -= HeroRescued;
        foreach (var dropped in currencyDroppedAmounts)
            AnalyticsManager.Instance.ResourceFlow(dropped.currencyType, dropped.amount, "InGame", "MonsterDrop");
    }

    protected override void Started()
    {
        dungeon_SO = GlobalVariables.Instance.currentDungeon_SO;
        currencyDroppedAmounts.AddRange(Enum.GetValues<CurrencyType>().Select(static type => new CurrencyDroppedAmount { currencyType = type }));
        Drops.Stock(dungeon_SO?.DropPercentageSO);
    }

    void HeroRescued(Character_Data characterData) => rescuedHeroes.Add(characterData);

    /// <summary>Returns the chance of gold, in per cent.</summary>
    static int GoldChance(DropFrom from) => from switch
    {
        DropFrom.Chest => 70,
        DropFrom.Enemy_Elite => 30,
        DropFrom.Enemy_MiniBoss => 40,
        DropFrom.Enemy_Boss => 100,
        _ => 20,
    };

    internal static int GoldOfPile(DungeonData_SO dungeon)
    {
        double plain = dungeon.GoldDropAmount * RemoteConfigManager.GetRemoteValue("DungeonGoldDropMultiplier", 1.0) * 2, found = 0;
        foreach (var hero in GlobalVariables.Instance.selectedCharacterGroup)
        {
            if (hero?.equippedItems is { } worn)
                found += plain * (worn.GetBonusStatValue(Affix.GoldOfPiles, 0, false) + worn.GetBonusStatValue(Affix.Gold, 0, false)) / 100;
        }
        double pile = (plain + Math.Truncate(found)) * (1 + (float)EventManager.GetCommunityEventRewardBonusAmount(EventGoldBonus));
        pile += pile / 100 * (float)RetireBonus.Get(RetireBonus.GoldAmount);
        var debug = DebugOptions.Current;
        return (int)(debug.GoldDropRateMultiplierEnabled ? pile * debug.GoldDropRateMultiplier : pile);
    }

    /// <summary>
    /// Calls the action several times with a pause in between, the first time at once. The
    /// position is read at the start, because the source may be gone before the last call.
    /// </summary>
    static IEnumerator<Wait> OneByOne(int count, float pause, Transform? from, Action<Vector3> drop)
    {
        var place = from.OrNull()?.Position ?? default;
        for (int i = 0; i < count; i++)
        {
            if (i > 0)
                yield return Wait.Seconds(pause);
            drop(place);
        }
    }
}
