namespace Game.Tests;

/// <summary>
/// Records what happens to the simulated <see cref="global::Tests.Player"/>. Unlike him, this class may read the data of the game.
/// </summary>
sealed partial class Chronicle
{
    readonly Dictionary<CurrencyType, double> _wallet = [];
    readonly HashSet<uint> _forged = [];

    /// <summary>The stage of the game in which each run was begun.</summary>
    readonly List<Stage> _stages = [];
    Run? _running;
    Enemy_Base? _boss;
    double _playedBefore, _bossSeconds;
    double? _consent;
    int _day;

    /// <param name="Minute">Minutes of play when the run ended.</param>
    /// <param name="IsNew">Whether the dungeon hadn't been won at this tier before.</param>
    /// <param name="Story">Landscape, number of kills, and other things that explain how long the run took.</param>
    public sealed record Run(int Day, double Minute, int Dungeon, int Island, int Tier, bool IsNew, double Rating, double Required, string Party,
        bool IsWon = false, double Seconds = 0, double BossSeconds = 0, string Story = "")
    {
        /// <summary>
        /// Whether the run was a try to win a new dungeon of the campaign. Expeditions, invasions and repeated dungeons don't count.
        /// </summary>
        public bool IsProgress => IsNew && Island >= 0;

        public CharacterClass[] Classes { get; init; } = [];
    }

    /// <summary>The equipment of the party at one moment, and what it owes to legacy upgrades.</summary>
    /// <param name="Worn">Number of worn items of each rarity.</param>
    /// <param name="Legacy">Share of the party's rating that comes from legacy upgrades, which are bought with Medals.</param>
    public sealed record Standing(int[] Worn, int Forged, double Legacy);

    /// <summary>What the player is doing now. Everything that is earned or spent is noted under this name.</summary>
    public string Doing { get; set; } = "Gifts";

    public List<Run> Runs { get; } = [];

    /// <summary>Logged errors, and screens that didn't do what the player expected.</summary>
    public List<string> Faults { get; } = [];

    /// <summary>Seconds from the player's answer to the question about privacy until the opening scene begins.</summary>
    public double? Opening { get; private set; }

    /// <summary>Minutes of play until a party of three heroes first entered a dungeon.</summary>
    public double? PartyOfThree { get; private set; }

    /// <summary>Called with each run as soon as it is won or lost.</summary>
    public Action<Run>? Decided { get; set; }

    /// <summary>
    /// Money that was earned and spent, by stage of the game, currency and
    /// activity. Spent amounts are negative, and their activity begins with "-".
    /// </summary>
    public Dictionary<(Stage stage, CurrencyType currency, string what), double> Flows { get; } = [];

    /// <summary>The party's state in each stage of the game, when it last tried to win a new dungeon there.</summary>
    public Dictionary<Stage, Standing> Standings { get; } = [];

    /// <summary>Number of improvements on each day: new dungeons won, items put on, levels, skills and upgrades.</summary>
    public Dictionary<int, int> Gains { get; } = [];

    /// <summary>The day on which all dungeons of an island were won at a tier.</summary>
    public Dictionary<Stage, int> Cleared { get; } = [];

    public Dictionary<string, int> Deeds { get; } = [];

    /// <summary>A part of the game: an island at a tier. At higher tiers, all islands after the first one together are one stage.</summary>
    public readonly record struct Stage(int Tier, int Island);

    public Stage Now { get; private set; } = new(1, 0);

    static GlobalVariables State => GlobalVariables.Instance;

    static List<Character_Data> Party => [.. State.selectedCharacterGroup.OfType<Character_Data>()];

    double Minute => (_playedBefore + Clock.RealTime) / 60;

    public void NoteConsent() => _consent = Clock.RealTime;

    /// <summary>Records one visit of the player, until the result is disposed.</summary>
    public IDisposable Watch(int day)
    {
        _day = day;
        Gains.TryAdd(day, 0);
        foreach (var currency in Enum.GetValues<CurrencyType>())
            _wallet[currency] = EventManager.GetCurrency(currency).amount;
        Listen(true);
        World.Draw = Look;
        return new Ending(this);
    }

    void Listen(bool listens)
    {
        Listen(ref EventManager.OnStartDungeonGameplay, Begin, listens);
        Listen(ref EventManager.OnDungeonCompleted, End, listens);
        Listen(ref EventManager.OnCurrencyAmountChanged, Count, listens);
        Listen(ref EventManager.OnItemCrafted, Forged, listens);
        Listen(ref EventManager.OnItemUpgraded, Enhanced, listens);
        Listen(ref EventManager.OnHeroLeveledUp, LevelGained, listens);
        Listen(ref EventManager.OnUpgradeSkill, Learnt, listens);
        Listen(ref EventManager.OnCharacterEquippedItemsChanged, Dressed, listens);
        Listen(ref EventManager.OnUltimateUsed, UltimateFired, listens);
        Listen(ref EventManager.OnPurchase, Paid, listens);
        Listen(ref EventManager.OnShowRewardedAd, Watched, listens);
        if (listens)
            Log.Written += NoteError;
        else
            Log.Written -= NoteError;
    }

    static void Listen<T>(ref T? handlers, T handler, bool listens) where T : Delegate =>
        handlers = (T?)(listens ? Delegate.Combine(handlers, handler) : Delegate.Remove(handlers, handler));

    /// <summary>Measures how long the opening and the fights against bosses take. Called in every frame, in place of the drawing.</summary>
    void Look()
    {
        if (Opening is null && _consent is not null && Scenes.FindAll<Timeline>().Exists(static scene => scene.IsPlaying))
            Opening = Clock.RealTime - _consent;
        if (_running is not null && _boss.OrNull() is { isDead: false, TargetFighter: not null })
            _bossSeconds += Clock.Delta;
    }

    void Begin()
    {
        var dungeon = State.currentDungeon_SO!;
        if (dungeon == State.firstGameStartDungeon)
            return;
        int tier = EventManager.GetInvasionTier();
        bool isNew = !IsWon(dungeon, tier);
        var party = Party;
        if (party.Count == 3)
            PartyOfThree ??= Minute;
        (_boss, _bossSeconds) = (EventManager.GetBossObject()?.Get<Enemy_Base>(), 0);
        _running = new(_day, 0, dungeon.id, dungeon.isCampaignMap ? dungeon.islandIndex : -1, tier, isNew, State.GetPartyRating(),
            dungeon.GetVisualDifficulty(), string.Join(' ', party.Select(Describe)))
        {
            Classes = [.. party.Select(static hero => hero.characterClass)],
        };
        if (_running.IsProgress)
        {
            Now = new(tier, tier == 1 ? dungeon.islandIndex : Math.Min(dungeon.islandIndex, 1));
            Standings[Now] = StandingOf(party);
        }
        _stages.Add(Now);

        static string Describe(Character_Data hero) => $"{$"{hero.characterRarity}"[0]}{$"{hero.characterClass}"[0]}{hero.levelData.currentLevel}"
            + $"/{hero.upgrades[0].upgradeLevel}+{hero.equippedItems.slotsAndItems.Average(static slot => slot.item?.Get<int>("Upgrade")):0}";
    }

    Standing StandingOf(List<Character_Data> party)
    {
        var worn = party.SelectMany(static hero => hero.equippedItems.slotsAndItems)
            .Select(static slot => slot.item).OfType<Item>().Distinct().ToList();
        return new([.. Enum.GetValues<Rarity>().Select(rarity => worn.Count(item => item.Rarity() == rarity))],
            worn.Count(item => _forged.Contains(item.Id)), 1 - RatingWithoutLegacy(party) / State.GetPartyRating());
    }

    /// <summary>
    /// Returns the party's rating without the flat bonuses of the legacy upgrades. Their bonuses in per cent are still included.
    /// </summary>
    static double RatingWithoutLegacy(List<Character_Data> party) => party.Sum(static hero =>
    {
        double damage = RetireBonus.Get(hero.characterClass == CharacterClass.Mage ? RetireBonus.MageDamage : RetireBonus.FighterDamage);
        return hero.GetHeroPower(stat => stat.value - stat.statType switch
        {
            StatType.Damage => damage,
            StatType.Defence => RetireBonus.Get(RetireBonus.Defence),
            StatType.Health => RetireBonus.Get(RetireBonus.Health),
            _ => 0,
        });
    });

    void End(bool isWon, int dungeonId)
    {
        if (_running is null)
            return;
        var stats = InGameStats.Instance!;
        string story = $"{State.currentDungeon_SO!.biome}, {stats.KilledEnemyCount} kills, {stats.HeroesDied} fallen, {_boss?.enemySO.Name}"
            + (_boss is Enemy_Boss { isEnraged: true } ? ", enraged" : "") + (Scenes.Find<SurpriseBossManager>()!.dropStarted ? ", surprise" : "");
        var run = _running with { Minute = Minute, IsWon = isWon, Seconds = stats.DungeonFinishTime, BossSeconds = _bossSeconds, Story = story };
        _running = null;
        Runs.Add(run);
        Note("items found", Scenes.Find<DropManager>()!.DroppedItems.Count);
        Note("chests opened", stats.ChestOpenedAmount);
        if (run is { IsNew: true, IsWon: true })
            Gains[_day]++;
        // At higher tiers, the dungeons can be won in any order, so this checks all dungeons of the island.
        if (run is { IsProgress: true, IsWon: true }
            && State.allDungeons.TrueForAll(dungeon => dungeon.islandIndex != run.Island || dungeon.id == run.Dungeon || IsWon(dungeon, run.Tier)))
        {
            Cleared[new(run.Tier, run.Island)] = _day;
        }
        Decided?.Invoke(run);
    }

    static bool IsWon(DungeonData_SO dungeon, int tier) =>
        tier == 1 || !dungeon.isCampaignMap ? dungeon.isCompleted : dungeon.InvasionModeData.highestCompletedTier >= tier;

    void Count(CurrencyType currency)
    {
        double amount = EventManager.GetCurrency(currency).amount, change = amount - _wallet[currency];
        _wallet[currency] = amount;
        var key = (Now, currency, (change < 0 ? "-" : "") + Doing);
        Flows[key] = Flows.GetValueOrDefault(key) + change;
        if (change < 0 && Doing is "Training" or "Enhancing" or "Legacy")
            Gains[_day]++;
        if (change < 0 && Doing == "Forging")
            Note(currency == CurrencyType.Gold ? "Legendary limits raised" : "Mythic limits raised");
        if (change < 0 && Doing == "Reforging" && currency == CurrencyType.Gold)
            Note("affixes rolled");
        if (change > 0 && currency == CurrencyType.Medal)
            Note("heroes retired");
        if (change > 0 && Doing == "Mines")
            Note("mines emptied");
    }

    void Forged(Item item)
    {
        _forged.Add(item.Id);
        Note("items forged");
    }

    void Enhanced(Item item)
    {
        if (item.Get<int>("Upgrade") > GameConstants.Instance.itemMaxLevels.Find(row => row.rarity == item.Rarity()).maxLevel)
            Note("steps enhanced beyond the first limit");
    }

    void LevelGained(Character_Data hero) => Gains[_day]++;

    void Learnt(Character_Data hero, Skill_Data skill)
    {
        Gains[_day]++;
        Note("skill points spent");
    }

    void Dressed(Character_Data hero, EquipmentSlotType slot)
    {
        if (hero.equippedItems.GetItemBySlot(slot) is not { } item)
            return;
        Gains[_day]++;
        if (_forged.Contains(item.Id))
            Note("forged items put on");
    }

    void UltimateFired(Character_Data hero, Skill_Data skill) => Note("ultimates fired");

    void Paid(string product, Action done) => NoteError(LogLevel.Error, $"He has reached for his money: {product}");

    void Watched(Action done, string video) => NoteError(LogLevel.Error, $"He has asked for a video: {video}");

    void Note(string deed, int times = 1) => Deeds[deed] = Deeds.GetValueOrDefault(deed) + times;

    void NoteError(LogLevel level, string text)
    {
        if (level != LogLevel.Error)
            return;
        lock (Faults)
            Faults.Add($"Day {_day}, {Doing}: {text}");
    }

    sealed class Ending(Chronicle chronicle) : IDisposable
    {
        public void Dispose()
        {
            chronicle.Listen(false);
            chronicle._playedBefore += Clock.RealTime;
        }
    }
}
