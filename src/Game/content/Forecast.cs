using static System.FormattableString;

namespace Game;

/// <summary>
/// Plays the campaign on paper: a party of three that wins every dungeon a few times, wears the best it finds and spends its gold.
/// The table tells whether heroes, items and prices keep step with the dungeons.
/// </summary>
public sealed class Forecast
{
    const int RunsOfADungeon = 3;

    /// <summary>Steps that the first Warrior gets for nothing, before his first dungeon.</summary>
    const int TrainingOfTheGuide = 3;

    // What a run brings, on average.
    const int Minions = 30, Vases = 10, Chests = 2, TriesOfTheBoss = 3;

    /// <summary>Skills, criticals and the ultimate, compared with plain attacks: at first, and for each level.</summary>
    const double Skill = 1.35, SkillPerLevel = .025;

    /// <summary>Completed dungeons at which a normal player owns heroes of the next rarity. They come with two thirds of the level.</summary>
    static readonly (int dungeon, Rarity rarity)[] NewHeroes = [(8, Rarity.Rare), (30, Rarity.Epic), (60, Rarity.Legendary)];

    readonly GlobalVariables _state = GlobalVariables.Instance;
    readonly ItemCreator _creator = new();
    List<Character_Data> _heroes = [];
    double _gold;

    /// <summary>How the party stands before a dungeon. Numbers of hits are those of a normal hero and a normal minion.</summary>
    public readonly record struct Moment(
        DungeonData_SO Dungeon, IReadOnlyList<Character_Data> Party, int Level, int Training, double Power, double ItemPower, double Damage, double Health,
        double HitsToAMinion, double HitsToTheBoss, double HitsTillOneFalls, double Gold, double PriceOfTraining, double PriceOfEnhancing);

    /// <summary>Plays the whole campaign. The content must be loaded, in a world where nobody plays.</summary>
    public static IEnumerable<Moment> Play()
    {
        var tools = new SceneObject("Forecast");
        tools.Add<MyTools>();
        tools.Add<InGameNotificationManager>();
        tools.Add<CharacterStatCalculator>();
        tools.Add<UpgradeManager>();
        tools.Add<SkillsManager>();
        tools.Add<CharacterLevelManager>();
        tools.Add<ItemUpgradeManager>();
        tools.Add<Character_Initer>();
        tools.Add<RetireManager>().Load([]);
        GlobalVariables.Instance.ClearGlobalVariablesAtStart();
        return PlayInRunningGame();
    }

    /// <summary>The same where the game's own managers answer. The heroes of a moment go on growing when the next one is asked for.</summary>
    public static IEnumerable<Moment> PlayInRunningGame() => new Forecast().PlayAll();

    /// <summary>The same as a table with a line for every few dungeons.</summary>
    public static IEnumerable<string> Table(int step) =>
    [
        " id  dungeon                  shown  item  hero  train-   party   item  damage  health   hits to   hits to  hits till  gold   price of  price of",
        "                                     level level  ing     power  power                  a minion  the boss  one falls  a run  training  enhancing",
        .. Play().Where(moment => moment.Dungeon.id % step == 0).Select(Describe),
    ];

    static string Describe(Moment moment) =>
        Invariant($"{moment.Dungeon.id,3}  {moment.Dungeon.Name,-22} {moment.Dungeon.GetVisualDifficulty(),7} {moment.Dungeon.itemLevelToDrop,5} ")
        + Invariant($"{moment.Level,5} {moment.Training,6} {moment.Power,9:0} {moment.ItemPower,6:0} {moment.Damage,7:0} {moment.Health,8:0} {moment.HitsToAMinion,8:0.0} ")
        + Invariant($"{moment.HitsToTheBoss,9:0} {moment.HitsTillOneFalls,10:0} {moment.Gold,8:0} ")
        + Invariant($"{moment.PriceOfTraining,8:0} {moment.PriceOfEnhancing,9:0}");

    IEnumerable<Moment> PlayAll()
    {
        _heroes = [.. GearRules.Classes.Select(characterClass => Recruit(characterClass, Rarity.Common))];
        for (int i = 0; i < TrainingOfTheGuide; i++)
            EventManager.Upgrade(_heroes[0]);
        List<DungeonData_SO> owed = [];
        foreach (var dungeon in _state.allDungeons)
        {
            yield return LookAhead(dungeon);
            // The gentle first dungeons fall at one go. A player only comes back to them when the first hard one holds him up.
            Win(dungeon);
            owed.AddRange(Enumerable.Repeat(dungeon, RunsOfADungeon - 1));
            if (dungeon.nextDungeons is not [{ customDungeon: true }])
            {
                owed.ForEach(Win);
                owed.Clear();
            }
            foreach (var (when, rarity) in NewHeroes)
            {
                if (dungeon.id == when)
                    _heroes = _heroes.ConvertAll(hero => Replace(hero, rarity));
            }
        }
    }

    Moment LookAhead(DungeonData_SO dungeon)
    {
        _heroes.ForEach(EventManager.CalculateCharacterStats);
        var minions = dungeon.enemies.FindAll(enemy => enemy.enemyType == EnemyType.Minion);
        var hero = _heroes[0];
        var worn = _heroes.SelectMany(one => one.equippedItems.slotsAndItems).Select(slot => slot.item).OfType<Item>();
        double damage = Average(StatType.Damage), health = Average(StatType.Health), armour = Average(StatType.Defence);
        double blow = damage * Average(StatType.AttackSpeed) * (Skill + SkillPerLevel * hero.levelData.currentLevel);
        double HealthOf(Enemy_SO enemy) => GetStrength(dungeon, enemy).health;
        double hit = minions.Average(enemy => GetStrength(dungeon, enemy).damage);
        double withstood = Math.Min(.8, Math.Max(1 - hit / (armour / 5 + hit), .7 * armour / (armour + 225 * hit * Math.Pow(hit, .35))));
        return new(
            dungeon, _heroes, hero.levelData.currentLevel, hero.upgrades[0].upgradeLevel, _heroes.Sum(one => one.GetHeroPower()),
            worn.Average(MyTools.Instance.CalculateItemPower), damage, health,
            minions.Average(HealthOf) / blow, HealthOf(dungeon.bosses[0]) / blow, health / ((1 - withstood) * hit), GoldOf(dungeon),
            EventManager.GetCharacterUpgradePrice(hero.upgrades[0], hero),
            EventManager.GetUpgradeItemLevelPrice(hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!));
    }

    /// <summary>As in fights: health grows with the difficulty; damage does so too, but by the root of what the enemy begins with.</summary>
    static (double health, double damage) GetStrength(DungeonData_SO dungeon, Enemy_SO enemy)
    {
        float own = enemy.IsBoss ? dungeon.bossDifficulty : dungeon.normalMonsterDifficulty, difficulty = dungeon.dungeonDifficulty;
        return dungeon.customDungeon
            ? (own * enemy.baseHp, own * enemy.baseDmg)
            : (difficulty * enemy.baseHp * 1.8, enemy.baseDmg + difficulty * Math.Sqrt(enemy.baseDmg * 1.8));
    }

    double Average(StatType stat) => _heroes.Average(hero => hero.GetStatValue(stat));

    void Win(DungeonData_SO dungeon)
    {
        _gold += GoldOf(dungeon);
        foreach (var hero in _heroes)
            EventManager.AddXp(hero, dungeon.GetEarnedXpAmount());
        foreach (var (source, tries) in new[] { (DropFrom.Enemy_Normal, Minions), (DropFrom.Chest, Chests), (DropFrom.Enemy_Boss, TriesOfTheBoss) })
        {
            float chance = dungeon.dropPercentageSO.itemDropFromAndDropPercentages.Find(row => row.itemDropFrom == source).dropPercentage;
            for (int i = 0; i < tries; i++)
            {
                if (Dice.Range(0f, 100f) < chance)
                    Find(dungeon);
            }
        }
        Spend();
    }

    /// <summary>Piles of minions, vases, chests and the boss, as often as each of them has one.</summary>
    static double GoldOf(DungeonData_SO dungeon) => dungeon.goldDropAmount * 2 * (Minions * .2 + Vases * .2 + Chests * .7 + 1);

    void Find(DungeonData_SO dungeon)
    {
        float roll = Dice.Range(0f, 100f), sum = 0;
        var rarities = dungeon.dropPercentageSO.dropRateDict;
        int rolled = rarities.FindIndex(row => (sum += row.dropPercentage) >= roll);
        var rarity = rarities[rolled < 0 ? ^1 : rolled].rarity;
        var type = Dice.Pick(dungeon.itemCategoriesToDropInDungeons.Find(row => row.rarity == rarity)!.itemTypes);
        var owner = Dice.Pick(_heroes);
        var kinds = dungeon.dropListData.GetDefaultList().FindAll(item => GearRules.Fits(item, type, owner.characterClass, rarity));
        var item = _creator.CreateItem(Dice.Pick(kinds).id, (float)dungeon.itemLevelToDrop, true)!;
        var slot = GameConstants.Instance.GetItemSlotTypeByItem(item);
        Wear(owner, slot, item);
        if (slot == EquipmentSlotType.Weapon && owner.characterClass == CharacterClass.Rogue)
            Wear(owner, EquipmentSlotType.OffhandWeapon, item);
    }

    static void Wear(Character_Data hero, EquipmentSlotType slot, Item item)
    {
        var worn = hero.equippedItems.GetItemBySlot(slot);
        if (worn is null || MyTools.Instance.CalculateItemPower(item) > MyTools.Instance.CalculateItemPower(worn))
            hero.equippedItems.EquipItem(slot, item);
    }

    /// <summary>Training comes first; what it can't take for now goes into the weapons.</summary>
    void Spend()
    {
        while (true)
        {
            var hero = _heroes.MinBy(hero => hero.upgrades[0].upgradeLevel)!;
            double price = EventManager.GetCharacterUpgradePrice(hero.upgrades[0], hero);
            bool canTrain = hero.upgrades[0].upgradeLevel < MostTraining(hero);
            if (canTrain && price <= _gold)
            {
                _gold -= price;
                EventManager.Upgrade(hero);
                continue;
            }
            var weapon = _heroes.Select(one => one.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!).MinBy(item => item.Get<int>("Upgrade"))!;
            price = EventManager.GetUpgradeItemLevelPrice(weapon);
            if (canTrain || price > _gold || weapon.Get<int>("Upgrade") >= GameConstants.Instance.GetItemMaxEnhanceLevel(weapon))
                return;
            _gold -= price;
            EventManager.UpgradeItemLevel(weapon);
        }
    }

    static int MostTraining(Character_Data hero) => hero.levelData.currentLevel
        * GameConstants.Instance.upgradeLevelIncreaseForCharacterLevels.Find(row => row.rarity == hero.characterRarity).levelIncrease;

    static Character_Data Replace(Character_Data old, Rarity rarity)
    {
        var hero = Recruit(old.characterClass, rarity);
        hero.levelData.currentLevel = Math.Max(old.levelData.currentLevel * 2 / 3, 1);
        EventManager.SetRequiredXpForNextLevelAtStart(hero);
        foreach (var slot in old.equippedItems.slotsAndItems)
            hero.equippedItems.EquipItem(slot.slotType, slot.item);
        return hero;
    }

    static Character_Data Recruit(CharacterClass characterClass, Rarity rarity)
    {
        var hero = new CharacterCreator().CreateCharacterForPurchase(characterClass, rarity, 1, 0, characterClass.ToString());
        EventManager.InitCharacterForPurchase(hero, null);
        return hero;
    }
}
