using System.Globalization;

namespace Game.Tests;

/// <summary>
/// Describes as text what the player has, as the running game sees it. Each section has a heading in capitals, and
/// then lines of the form "thing: fact, fact". Text in round brackets is only for the reader and isn't compared,
/// because names may change. A number after "~" may differ a little, because it changes while the game runs.
/// </summary>
sealed class Belongings
{
    /// <summary>Heading of the last section, which lists what isn't part of the cloud save.</summary>
    public const string DeviceOnly = "ON THIS DEVICE ONLY";

    /// <summary>
    /// The attributes of an item that can change while the player owns it, and
    /// the words for them. Everything else follows from the item's definition.
    /// </summary>
    static readonly (string attribute, string words)[] ItemFacts =
    [
        ("Level", "level"), ("Upgrade", "enhanced"), ("StageMultiplier", "strength"), ("ForgeLevelUpgradeLevel", "forged"),
        ("ElementType", "element"), ("ElementalMultiplier", "elemental strength"), ("LockedForSalvage", "locked"),
        ("IsDroppedBefore", "found before"), ("AffixRerollCount", "rerolls"), ("RerolledAffixIndex", "rerolled affix"),
    ];

    readonly List<string> _lines = [];

    static GlobalVariables State => GlobalVariables.Instance;

    /// <summary>
    /// Describes the running game. The player must be in the camp and signed in, and the server's time must be known. Opens the store.
    /// </summary>
    public static string[] Describe()
    {
        var culture = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        try
        {
            var all = new Belongings();
            all.DescribePlayer();
            all.DescribeHeroes();
            all.DescribeItems();
            all.DescribeWorld();
            all.DescribeQuests();
            all.DescribeStore();
            all.DescribeDevice();
            return [.. all._lines.Skip(1)];
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
    }

    void DescribePlayer()
    {
        Head("Player");
        var settings = State.gameSettingsData;
        string quality = settings.isPerformanceMode ? "low" : settings.isQualityMode ? "middle" : settings.isHighEndMode ? "high" : "unset";
        Tell("Settings", $"language {settings.languageIndex}", $"quality {quality}", $"music {settings.musicSlider}",
            $"sounds {settings.soundEffectsSlider}", $"ambiance {settings.ambianceSlider}", $"battery saver {settings.isBatterySaveModeOn}",
            $"shaking {settings.isScreenShakeOn}");
        Tell("Purse", Each(Enum.GetValues<CurrencyType>(), static kind => $"{kind} {EventManager.GetCurrency(kind).amount:0.##}"));
        Tell("Play", $"~{State.totalPlayTimeFloat} seconds", $"last dungeon {State.lastEnteredDungeonId}");
        Tell("Lessons", Each(Scenes.Find<TutorialManager>()!.tutorialDatas, static one => $"{one.tutorialId} up to step {one.currentStep}"));
        foreach (var countdown in TimerManager.Instance.GetTimersToSave().Where(static one => one.remainingTime > 0))
            Tell($"Countdown {countdown.timerName}", $"~{countdown.remainingTime} seconds left", $"of {countdown.totalTime}");

        var total = GlobalStatsTracker.Instance!.Stats;
        Tell("Deeds", $"{total.TotalMonstersKilled} monsters", $"{total.TotalBossesKilled} bosses", $"{total.TotalContractsCompleted} contracts",
            $"{total.TotalGoldCollected} Gold", $"{total.TotalDungeonsEntered} runs", $"{total.TotalTimesDied} deaths",
            $"{total.totalChestsOpened} chests");
        TellCounts("Items found", total.ItemsCollected);
        TellCounts("Heroes found", total.HeroesCollected);
        TellCounts("Items forged", total.ItemsCrafted);
    }

    void TellCounts(string what, RarityStats counts) => Tell(what, $"{counts.Common} common", $"{counts.Rare} rare", $"{counts.Epic} epic",
        $"{counts.Legendary} legendary", $"{counts.Mythic} mythic");

    void DescribeHeroes()
    {
        Head("Heroes");
        Tell("All heroes", $"{State.allCharacters.Count}");
        Tell("Party", Each(State.selectedCharacterGroup.Index(), static place => $"{Name(place.Item)} in place {place.Index + 1}"));
        Tell("Legacy", Each(Scenes.Find<RetireManager>()!.retireUpgrades.Where(static one => one.level > 0),
            static one => $"bonus {one.id} at level {one.level}"));
        foreach (var hero in State.allCharacters)
        {
            string name = Name(hero);
            Tell(name, $"{hero.characterRarity} {hero.characterClass}", $"level {hero.levelData.currentLevel}",
                $"{hero.levelData.currentXpAmount} experience", $"{hero.skillPoints} skill points", $"{hero.skillResetUsedAmount} resets",
                $"look {hero.modularCharacterId}", $"found at stage {hero.stageCharacterCreatedAt}");
            Tell(name + " has trained", Each(hero.upgrades, static one => $"{one.upgradeType} {one.upgradeLevel}"));
            Tell(name + " has learned", Each(hero.skillDatas.Where(static skill => skill.skillLevel > 0),
                static skill => $"skill {skill.skillId} ({skill.skill_SO.Name}) to level {skill.skillLevel}"));
            Tell(name + " fights with", Each(hero.selectedSkills.Index().Where(static one => one.Item is not null),
                static one => $"skill {one.Item!.skillId} in slot {one.Index + 1}"));
            Tell(name + " wears", Each(hero.equippedItems.slotsAndItems.Where(static slot => slot.item is not null),
                static slot => $"item {slot.item!.Id} ({slot.item.Name}) as {slot.slotType}"));
        }
    }

    void DescribeItems()
    {
        Head("Items");
        Tell("All items", $"{PlayerInventory.Items.Count}");
        foreach (var item in PlayerInventory.Items.Stacks.Select(static stack => stack.Item))
        {
            var facts =
                from fact in ItemFacts
                from attribute in item.Attributes
                where attribute.Name == fact.attribute
                select $"{fact.words} {attribute.Value}";
            var affixes = ItemBonusStats.Of(item);
            var rolls = affixes.statids.Zip(affixes.statValues, static (id, roll) => $"affix {id} rolled {roll}");
            Tell($"{item.Id} ({item.Name})", [$"kind {item.Definition.id}", .. facts, .. rolls]);
        }
    }

    void DescribeWorld()
    {
        Head("World");
        var invasions = Scenes.Find<InvasionManager>()!.invasionGeneralData;
        Tell("Invasions", $"world tier {invasions.tier}", $"last attempt {Date(invasions.lastInvasionTime)}");
        foreach (var island in invasions.islandDatas.Where(static island => island.isInInvasionMode))
        {
            Tell($"Island {island.islandIndex}", $"invaded {island.isInvasionActive}", $"since {Date(island.firstInvadedTime)}",
                $"~{island.darizavareAmount} Darizavare mined", $"miners {string.Join(" and ", island.mineAssignedCharacterIds.Select(Name))}");
        }
        var expedition = OfflineEarningsManager.Instance.expeditionData;
        Tell("Expedition", $"~{expedition.accumulatedGold} Gold waiting", $"for ~{expedition.accumulatedSeconds} seconds",
            $"heroes {string.Join(" and ", expedition.selectedCharacterIDs.Select(Name))}");
        foreach (var tickets in Scenes.Find<TicketManager>()!.ticketDatas)
        {
            Tell($"{tickets.ticketType} tickets", $"{tickets.currentTicketCount} left", $"next on its way {tickets.isTimerActive}",
                $"since {Date(tickets.timerStartTime)}");
        }
        foreach (var dungeon in State.allDungeons.Concat(OfflineEarningsManager.Instance.dungeons.Select(static step => step.dungeonSO)))
        {
            string name = $"Dungeon {dungeon.id} ({dungeon.Name})";
            if (dungeon.isUnlocked || dungeon.isBeforeDungeonUnlocked)
                Tell(name, $"open {dungeon.isUnlocked}", $"won {dungeon.isCompleted}");
            if (dungeon.InvasionModeData is not { isInInvasionMode: true } invasion)
                continue;
            Tell(name + " in invasions", invasion.isInvaded ? $"invaded since it was won at tier {invasion.lastCompletedTier}" : "at peace",
                $"once won at tier {invasion.highestCompletedTier}", $"seed {invasion.seed}",
                $"measured by {invasion.highestCompletedDungeonIdAtTheTimeOfInvasionTier1} and "
                + $"{invasion.highestCompletedDungeonIdAtTheTimeOfInvasionTier2} and {invasion.highestCompletedDungeonIdAtTheTimeOfInvasionTier3}");
            if (invasion.dungeonResistanceData is { dungeonResistanceElementType: not ElementType.NA } resistance)
                Tell(name + " resists", $"{resistance.dungeonResistanceElementType} by {resistance.customResistanceAmountForDungeon}");
        }
    }

    void DescribeQuests()
    {
        Head("Quests");
        foreach (var quest in Scenes.Find<QuestManager>()!.mainQuestDatas)
            Tell($"Quest {quest.questId}", $"done {quest.isCompleted}", $"claimed {quest.isClaimed}", $"current {quest.isActive}");
        var side = Scenes.Find<SideQuestManager>()!;
        foreach (var quest in side.questHistory.Append(side.activeQuestData).OfType<SideQuestData>().Where(static quest => quest.questID != ""))
            Tell(quest.questID, $"done {quest.isCompleted}", $"claimed {quest.isClaimed}", $"progress {quest.currentProgress}");

        var contracts = Scenes.Find<ContractManager>()!;
        Tell("Contracts", $"drawn {Date(contracts.contractCreationTime)}");
        foreach (var (place, contract) in contracts.contracts.Index())
        {
            Tell($"Contract {place + 1}", $"kind {contract.id}", $"accepted {contract.isActive}", $"done {contract.isCompleted}",
                $"claimed {contract.isClaimed}", $"fulfilled {contract.completedCount} times before", Goal(contract));
        }
        Tell("Fulfilled contracts", Each(contracts.contractTypeCompletionCounts, static one => $"{one.completedCount} of kind {one.contractId}"));
        var gifts = Scenes.Find<DailyRewardManager>()!;
        Tell("Daily gifts", [$"calendar {gifts.activeRewardID}", $"{gifts.GetUnlockedDaysCount()} days open",
            .. Each(Enumerable.Range(0, DailyReward_List.Days).Where(gifts.IsDayClaimed), static day => $"day {day + 1} claimed")]);
    }

    /// <summary>Describes what a contract asks for, without the words of its text, because the content may change them.</summary>
    static string Goal(Contract_Data_Base contract) => contract switch
    {
        Contract_FinishDungeon_Timed_Data timed => $"dungeon {timed.ShouldShowGoToMapButton()} within {timed.requirededFinishTimeInSeconds} seconds",
        Contract_KillBoss_Data boss => $"the boss of dungeon {boss.dungeonId} at tier {boss.tier}",
        Contract_FinishDungeon_Data one => $"dungeon {one.ShouldShowGoToMapButton()}",
        Contract_Rarity_Data things => $"{Progress(things)} {things.rarity}",
        _ => Progress(contract),
    };

    static string Progress(Contract_Data_Base contract) => $"{contract.GetProgressTextLocalizerStringValue(isActive: false)[^1].value}";

    void DescribeStore()
    {
        Head("Store and community");
        EventManager.OpenInAppStorePanel(default);
        var store = Scenes.Find<InAppStorePanel>()!;
        foreach (var (place, (_, sold)) in store.storeHeroesUi.charactersOnSaleData.Index())
        {
            Tell($"Hero for sale {place + 1}", $"{sold.characterName.Replace("<br>", " ")}", $"{sold.rarity} {sold.characterClass}",
                $"look {sold.visualId}", $"sold {sold.isBought}");
        }
        Tell("Wares", $"drawn {Date(store.storeHeroesUi.creationTime)}");
        foreach (var offer in store.offersContrainer.offerSaveDatas)
            Tell($"Offer {offer.id}", $"bought {offer.isBought}", $"running {offer.isActive}", $"over {offer.isShown}");
        Tell("Bought packs", Each(State.packBoughtCounts, static one => $"{one.boughtCount} of {one.packId}"));
        Tell("Advertisements", $"gone {State.isNoAdsBought}");
        foreach (var videos in Scenes.FindAll<AdLimiter>(inactive: true).DistinctBy(static one => one.timerId))
            Tell($"Videos for {videos.timerId}", $"{videos.CurrentWatchCount} seen", $"since {Date(videos.adResetStartTime)}");

        var part = CommunityEventManager.Instance!.communityEventSaveData;
        Tell("Event", $"version {part.currentEventLeaderboardVersion}", $"contributed {part.contributionAmount}",
            $"ends {Date(PackedDate.ReadUtc(part.thisEventEndDateString))}");
        Tell("Event to be paid", $"version {part.leaderboardVersionToClaimReward}",
            $"ends {Date(PackedDate.ReadUtc(part.claimableEventEndDateString))}");
        Tell("Event before", $"version {part.lastJoinedEventLeaderboardVersion}", $"contributed {part.lastJoinedEventContributionAmount}",
            $"ended {Date(PackedDate.ReadUtc(part.beforeEventEndDateString))}");
        var reward = Scenes.Find<CommunityEventRewardManager>()!.activeReward;
        Tell("Event's reward", $"reward {reward.id}", $"claimed {reward.isClaimed}", $"running {reward.isActive}",
            $"version {reward.leaderboardVersion}", $"until {Date(PackedDate.ReadUtc(reward.rewardEndTimeBinary))}");
    }

    void DescribeDevice()
    {
        _lines.AddRange("", DeviceOnly);
        foreach (var badge in Scenes.Find<InGameNotificationManager>()!.notificationDatas.Where(static one => one.amount > 0))
            Tell($"Badge {badge.notificationType} {badge.id}", $"{badge.amount} times");
        foreach (var (place, (item, sold)) in Scenes.Find<StoreItemsUi>()!.itemDatas.Index())
            Tell($"Item for sale {place + 1}", $"kind {item.Definition.id} ({sold.itemName})", $"sold {sold.isBought}");
        Tell("Paid orders", [.. Scenes.Find<InAppManager>()!.GetGrantedTransactions()]);
        var achievements = Scenes.Find<SimulatedAchievements>()!;
        Tell("Achievements", Each(AchievmentsManager.All, one => $"{achievements.Progress(one.GoogleId)} for {one.GoogleId}"));
    }

    static string Date(DateTime moment) => moment == default ? "never" : $"{moment:yyyy-MM-dd HH:mm:ss}";

    static string Name(Character_Data? hero) => hero is null ? "nobody" : $"{hero.characterName.Replace("<br>", " ")} {hero.characterId}";

    static string Name(int heroId) => Name(State.allCharacters.Find(hero => hero.characterId == heroId));

    static string[] Each<T>(IEnumerable<T> things, Func<T, string> tell) => [.. things.Select(tell)];

    void Head(string text) => _lines.AddRange("", text.ToUpperInvariant());

    void Tell(string thing, params string[] facts)
    {
        if (facts.Length > 0)
            _lines.Add($"{thing}: {string.Join(", ", facts)}");
    }
}
