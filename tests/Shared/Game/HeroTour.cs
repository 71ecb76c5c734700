using Game;

namespace Tests;

/// <summary>
/// The taps that lead from the camp to each screen about heroes and items, and the heroes, items and money that these screens need.
/// </summary>
static class HeroTour
{
    const string Leader = "Hadrun Stonebrow";

    static readonly string[] Party = ["Heroes"], Roster = [.. Party, "All heroes"], Details = [.. Roster, Leader];
    static readonly string[] Equipment = [.. Party, "Tabs/Equipment"], Training = [.. Party, "Tabs/Training"],
        Skills = [.. Party, "Tabs/Skills"];
    static readonly string[] Stash = [.. Equipment, "Stash"], Tree = [.. Skills, "Skill tree"], Retire = [.. Training, "Row/Retire"],
        Legacy = ["Legacy"];

    /// <summary>
    /// The taps that lead to each screen. Each step is the name or the path of an object, so the taps work in every language.
    /// </summary>
    public static readonly Dictionary<string, string[]> Ways = new()
    {
        ["Party"] = Party,
        ["Roster"] = Roster,
        ["Details"] = Details,
        ["DetailsTraining"] = [.. Details, "Tabs/Training"],
        ["DetailsSkills"] = [.. Details, "Tabs/Skills"],
        ["Equipment"] = Equipment,
        ["Stats"] = [.. Equipment, "All stats"],
        ["Stash"] = Stash,
        ["SlotList"] = [.. Equipment, "Weapon Slot"],
        ["WornItem"] = [.. Equipment, "Weapon Slot", "Buttons/Details"],
        ["OtherItem"] = [.. Stash, "Item Card(Clone)"],
        ["Training"] = Training,
        ["Skills"] = Skills,
        ["SkillChoice"] = [.. Skills, "Skill Slot 1"],
        ["SkillReset"] = [.. Skills, "Reset skills"],
        ["SkillTree"] = Tree,
        ["BasicSkill"] = [.. Tree, "Tree/Shield Bash"],
        ["PassiveSkill"] = [.. Tree, "Tree/Weapon Master"],
        ["UltimateSkill"] = [.. Tree, "Tree/Whirlwind"],
        ["Retire"] = Retire,
        ["RetireQuestion"] = [.. Retire, "Retire with a video"],
        ["Legacy"] = Legacy,
        ["LegacyUpgrade"] = [.. Legacy, $"Upgrade {RetireBonus.FighterDamage}"],
    };

    static GlobalVariables State => GlobalVariables.Instance;

    /// <summary>Takes these steps. Throws an exception if a player couldn't reach one of them.</summary>
    public static void Walk(params string[] steps)
    {
        foreach (string step in steps)
        {
            Hand.Press(step);
            World.Advance(seconds: .05);
        }
    }

    /// <summary>
    /// Marks all main quests as completed, without paying their rewards. This unlocks all buttons of the camp and all world tiers.
    /// </summary>
    public static void FinishQuests()
    {
        foreach (var quest in Scenes.Find<QuestManager>()!.mainQuestDatas)
            (quest.isCompleted, quest.isClaimed, quest.isActive) = (true, true, false);
        // The home screen only updates its locks when it opens.
        EventManager.CloseMainMenu();
        EventManager.OpenMainMenu();
    }

    /// <summary>Creates a hero with simple equipment, as from a chest, and adds him to the player's heroes.</summary>
    public static Character_Data Hire(CharacterClass characterClass, Rarity rarity, int level = 1)
    {
        var hero = new CharacterCreator().CreateCharacter(characterClass, rarity, -1);
        EventManager.InitCharacterAfterGameStarted(hero, null);
        while (hero.levelData.currentLevel < Math.Min(level, hero.levelData.maxLevel))
            EventManager.AddXp(hero, hero.levelData.requiredXpAmountToLevelUp);
        EventManager.CalculateCharacterStats(hero);
        return hero;
    }

    /// <summary>Adds a random item of this type to the inventory.</summary>
    public static Item Find(CharacterClass characterClass, ItemType type, Rarity rarity, float stage = 20)
    {
        var wanted = new InventoryFilterClass();
        wanted.SetClassFilter(characterClass);
        wanted.SetItemTypeFilter(type);
        wanted.SetRarityFilter(rarity);
        return new ItemCreator().CreateAndAddItemToInventory(Dice.Pick(MyTools.Instance.GetItemsFromAllItemsWithFilter(wanted)).Name, stage)!;
    }

    /// <summary>
    /// Gives the player a strong warrior with skills and good equipment, more heroes, items of several rarities, and money.
    /// </summary>
    public static void BecomeVeteran()
    {
        FinishQuests();
        var warrior = Hire(CharacterClass.Warrior, Rarity.Epic, 24);
        warrior.characterName = Leader;
        EventManager.AddXp(warrior, 7000);
        EventManager.CharacterInSelectedGroupChanged(warrior, 0);
        EventManager.CharacterInSelectedGroupChanged(Hire(CharacterClass.Mage, Rarity.Legendary, 17), 2);
        for (int i = 0; i < 9; i++)
            Hire((CharacterClass)(1 + i % 3), (Rarity)(i * 2 % 5), 3 + i);
        OfflineEarningsManager.Instance.AddCharacterToOfflineEarnings(State.allCharacters[^2], 0);

        foreach (var type in (ReadOnlySpan<ItemType>)[ItemType.Helm, ItemType.Chest, ItemType.Gloves, ItemType.Boots, ItemType.Shield,
            ItemType.Misc, ItemType.Weapon])
        {
            var worn = Find(CharacterClass.Warrior, type, type == ItemType.Weapon ? Rarity.Mythic
                : type == ItemType.Misc ? Rarity.Legendary : Rarity.Epic);
            warrior.PutOn(worn, GameConstants.Instance.GetItemSlotTypeByItem(worn));
            foreach (var rarity in (ReadOnlySpan<Rarity>)[Rarity.Rare, Rarity.Epic, Rarity.Legendary])
                Find(CharacterClass.Warrior, type, rarity, 12 + 8 * (int)rarity);
        }
        foreach (int place in (ReadOnlySpan<int>)[0, 0, 0, 1, 1, 2, 3, 4])
            EventManager.UpgradeSkill(warrior, warrior.skillDatas[place]);
        foreach (int id in (ReadOnlySpan<int>)[RetireBonus.FighterDamage, RetireBonus.FighterDamage, RetireBonus.Health,
            RetireBonus.SkillDamage])
            EventManager.IncreaseRetireUpgradeLevel(id);
        EventManager.CalculateCharacterStats(warrior);
        foreach (var (currency, amount) in (ReadOnlySpan<(CurrencyType, double)>)[(CurrencyType.Gold, 124_000), (CurrencyType.Diamonds, 350),
            (CurrencyType.Medal, 48)])
            EventManager.IncreaseCurrency(currency, amount);
        // Waits until no achievement is shown any more, and the displayed amounts of money have stopped changing.
        World.Advance(seconds: 20, frame: .25);
    }

    /// <summary>
    /// Marks all daily gifts as claimed, so that their popup doesn't cover the camp. Must be
    /// called before the game starts. If a calendar is already saved, it stays as it is.
    /// </summary>
    public static void SkipDailyGifts()
    {
        if (Preferences.Has(DailyRewardManager.SAVE_KEY))
            return;
        Preferences.Set(DailyRewardManager.SAVE_KEY, Json.Records.Write(new DailyRewardSaveData
        {
            activeRewardID = DailyRewardManager.FirstCalendar,
            EventStartTimestamp = 1,
            ClaimedDays = [.. Enumerable.Range(0, DailyReward_List.Days)],
            Day3ClaimFixGranted = true,
            Day5ClaimFixGranted = true,
        }));
    }
}
