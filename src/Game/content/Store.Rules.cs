/*
 * Checks what the store sells and what daily rewards give, before players can meet a mistake. The
 * catalogue compares its own lists with the bundles, calendars and reminders found through Assets,
 * and with the ids and prices that the code and the service settings know. Bundles, calendars and
 * gifts each check their own fields. Every Check gathers its problems in a Rules object and must
 * finish with End, which throws them together; without that call they would be lost.
 */
namespace Game;

// Checks of the store's products and of the calendar of daily rewards.

partial class StoreCatalogue
{
    protected override void Check()
    {
        var rules = new Rules(this).Must(tutorialPack.Exists(), "it needs a tutorialPack.");
        CheckProducts(rules);
        foreach (var chest in chests)
            CheckChest(rules, chest);
        // OfType drops nulls and packs of other kinds, so a chest without a pack causes no
        // exception here; CheckChest has already reported it.
        foreach (var pack in chests.Select(static chest => chest.pack).Append(tutorialPack).OfType<Pack_Random_SO>())
        {
            // The promise holds in two ways: the pack guarantees a rarity and drops at least 2, or
            // no row lies below the promised rarity. A pack with a dropAmount of 1 thus depends on
            // its rows alone. A row counts whatever its chance, since only its rarity is read.
            rules.Must(pack.guaranteeRarity && pack.dropAmount >= 2
                || pack.rarityDropChances.TrueForAll(row => row.rarity >= pack.guaranteedRarity),
                $"the card of {pack.Name} promises {pack.guaranteedRarity}, which it doesn't always give; lower its guaranteedRarity.");
            MustHavePicture(rules, pack.Name);
        }
        // Comparing the distinct count with the full count finds duplicates. Reminders need the
        // ids 0 to 5, one fewer than the 7 days of a calendar; a gap, a duplicate or an extra id
        // breaks the rule, but their order is free. Changing Days changes the number of reminders
        // needed.
        rules.Must(offerDatas.DistinctBy(static offer => offer.id).Count() == offerDatas.Count, "two offers have the same id; give each its own.")
            .Must(offerDatas.TrueForAll(static offer => offer.bundle.Exists()), "every offer needs a bundle.")
            .Must(offerDatas.DistinctBy(static offer => offer.bundle).Count() == offerDatas.Count,
                "two offers have the same bundle; give each its own.")
            .Must(Assets.All<DailyReward_List>().Any(static list => list.id == DailyRewardManager.FirstCalendar),
                $"new players need a calendar with the id {DailyRewardManager.FirstCalendar}.")
            .Must(reminderTexts.Count > 0, "reminderTexts needs at least one pair of texts.")
            .OneForEach("the list of reminders", Assets.All<MobileNotificationData_SO>(), static one => one.notificationID,
                Enumerable.Range(0, DailyReward_List.Days - 1))
            .End();
    }

    void CheckProducts(Rules rules)
    {
        // Without Distinct, two bundles with the same inAppId would demand two rows for one
        // product. The bundle's own Check reports that clash.
        var bundles = Assets.All<InAppStoreBundle_SO>().Select(static bundle => bundle.inAppId).Distinct();
        // The match is exact in both directions: a new bundle needs a row here, and a row whose id
        // belongs to no Diamonds, NoAds or bundle is a problem as well.
        rules.OneForEach("productDatas", productDatas, static product => product.id, [.. InAppManager.Diamonds.Keys, InAppManager.NoAds, .. bundles]);
        foreach (var product in productDatas)
        {
            var type = product.id == InAppManager.NoAds ? ProductType.NonConsumable : ProductType.Consumable;
            rules.Must(product.productType == type, $"{product.id} must be {type}: only what players buy once and for ever is NonConsumable.")
                .Must(ServiceSettings.Instance.productPrices.ContainsKey(product.id),
                    $"{product.id} has no price; add it to the productPrices in services.json.");
            MustHavePicture(rules, product.id);
        }
        foreach (var pack in diamondPacks)
            rules.Must(InAppManager.Diamonds.ContainsKey(pack.inAppId), $"{pack.inAppId} grants no Diamonds; take it out of diamondPacks.");
    }

    /// <summary>
    /// Free chests skip the last rule. For the others, buysRequiredForHigherRarity may not exceed
    /// Multiple, so that one purchase of Multiple reaches the guarantee: if Multiple were 10, then
    /// 10 would pass and 11 fail. The texts are built even when a rule holds, so they need ?. for a
    /// chest without a pack.
    /// </summary>
    static void CheckChest(Rules rules, ChestForSale chest) => rules
        .Must(chest.pack is Pack_Item_Random_SO or Pack_Character_Random_SO, "every chest needs a pack of items or of heroes.")
        .Must(chest.price >= 0, $"the price of {chest.pack?.Name} is below 0.")
        .Must(chest.price == 0
            || chest.pack is { guaranteeHigherRarityAfterXBuys: true, buysRequiredForHigherRarity: > 0 and <= InAppStoreChest.Multiple },
            $"the store also sells {InAppStoreChest.Multiple} of {chest.pack?.Name} at once, with its guaranteedRarityAfterXBuys. So it needs "
            + $"guaranteeHigherRarityAfterXBuys, and a buysRequiredForHigherRarity from 1 to {InAppStoreChest.Multiple}.");

    static void MustHavePicture(Rules rules, string ware) =>
        rules.Must(StorePictures.Of(ware) is not null,
            $"{ware} has no picture; add the model {StorePictures.ModelOf(ware)} to models/props/store.model.");
}

partial class InAppStoreBundle_SO
{
    protected override void Check()
    {
        // Unknown ids are dropped here, and the comparison of counts below reveals them: three ids
        // of which one is unknown leave two items, and 2 differs from 3.
        var items = itemsToGiveWithCharacter.Select(ItemDatabase.Find).OfType<ItemDefinition>().ToList();
        var rules = new Rules(this)
            .Must(Assets.All<InAppStoreBundle_SO>().First(other => other.inAppId == inAppId) == this,
                $"the inAppId {inAppId} is taken; give it another.")
            .Must(packTimeInSeconds > 0, "it would never end; give it a packTimeInSeconds above 0.")
            .Must(GearRules.Classes.Contains(characterClass), "its hero needs a characterClass.")
            .Must(Gives(CurrencyType.Gold) && Gives(CurrencyType.Diamonds), "its card names Gold and Diamonds; currencyToGive needs both.")
            .Must(items.Count == itemsToGiveWithCharacter.Count, "itemsToGiveWithCharacter contains an id that no item has.")
            .Must(items.Count >= StoreInApp_Bundle.Slots,
                $"its card shows {StoreInApp_Bundle.Slots} items; itemsToGiveWithCharacter needs at least as many.")
            .Must(items.Count(static item => GearRules.TypeOf(item) == ItemType.Weapon) <= (characterClass == CharacterClass.Rogue ? 2 : 1),
                "it has too many weapons: a Rogue can hold two, all others one.");
        foreach (var item in items)
        {
            // The pattern with var always matches and only names the value. Items of the class NA,
            // such as capes, suit every hero.
            rules.Must(item.Get<CharacterClass>("CharacterClass") is var wearer && (wearer == characterClass || wearer == CharacterClass.NA),
                $"a {characterClass} can't wear {item.Name}; choose another item.");
        }
        rules.End();

        // An entry with an amount of 0 doesn't count as giving the currency.
        bool Gives(CurrencyType currency) => currencyToGive.Exists(money => money.currencyType == currency && money.amount > 0);
    }
}

partial class DailyReward_List
{
    /// <summary>Days in a calendar of daily rewards. The calendar's popup has as many tiles.</summary>
    public const int Days = 7;

    protected override void Check() => new Rules(this).Must(dailyRewardSOs.Count == Days, $"a calendar needs {Days} days.").End();
}

partial class DailyReward_RewardSO
{
    /// <summary>
    /// Each rule after the first has the form "another type, or the condition", so a gift has to
    /// meet only the condition of its own type. A Currency gift may leave itemName and heroClass
    /// unset.
    /// </summary>
    protected override void Check() => new Rules(this)
        .Must(rewardType is DailyRewardType.Currency or DailyRewardType.ItemSpecific or DailyRewardType.HeroSpecific,
            $"a gift of the type {rewardType} grants nothing; choose Currency, ItemSpecific or HeroSpecific.")
        .Must(rewardType != DailyRewardType.Currency || currencyAmount > 0, "it needs a currencyAmount above 0.")
        .Must(rewardType != DailyRewardType.ItemSpecific || Assets.Find<ItemDefinition>(itemName ?? "") is not null, "no item has its itemName.")
        .Must(rewardType != DailyRewardType.HeroSpecific || GearRules.Classes.Contains(heroClass), "its hero needs a heroClass.")
        .End();
}
