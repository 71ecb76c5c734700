namespace Game;

/// <summary>Brings one bought bundle to the player, as soon as he stands in the camp with nothing else to look at.</summary>
public sealed class BundleRewardGranter
{
    /// <summary>The look of every hero of a bundle, and how many levels its items are ahead of what the player finds.</summary>
    const int Look = 5, LevelsAhead = 4;

    public Character_Data character;
    public InAppStoreBundle_SO offer;

    public BundleRewardGranter(InAppStoreBundle_SO offer) => CreateAndPurchase(offer);

    /// <summary>As the store shows it, and as it arrives. It belongs to nobody yet.</summary>
    public static Character_Data CreateHero(InAppStoreBundle_SO bundle)
    {
        // The bundle's visual id is no look: it says from how many dungeons earlier the hero is, if it is below 0.
        var hero = new CharacterCreator()
            .CreateCharacterForPurchase(bundle.characterClass, bundle.characterRarity, Look, bundle.characterVisualId, "");
        EventManager.InitCharacterForPurchase(hero, null);
        return hero;
    }

    public static List<Item> CreateItems(InAppStoreBundle_SO bundle)
    {
        var dungeons = GlobalVariables.Instance.allDungeons;
        int level = (int)(dungeons.FindLast(static dungeon => dungeon.isCompleted) ?? dungeons[0]).ItemLevelToDrop + LevelsAhead;
        return [.. bundle.itemsToGiveWithCharacter.Select(id => new ItemCreator().CreateItem(id, level, true)).OfType<Item>()];
    }

    public void CreateAndPurchase(InAppStoreBundle_SO offer)
    {
        (this.offer, character) = (offer, CreateHero(offer));
        Scenes.Find<InAppManager>()!.StartRoutine(WaitForMainMenu());
    }

    public IEnumerator<Wait> WaitForMainMenu() => QuietMoment.Await(PurchaseComplete);

    public void PurchaseComplete()
    {
        InAppManager.BundleArrived(offer.inAppId);
        // Before the pack is opened, so that the lifetime totals count the hero.
        GlobalVariables.Instance.allCharacters.Add(character);
        var heroes = new PackOpener().OpenCharacterPack(character);
        var loot = new PackOpener().OpenItemPackWithCreatedItem(CreateItems(offer), false);
        character.equippedItems.EquipAll(loot.selectedItems);
        EventManager.CalculateCharacterStats(character);
        foreach (var money in offer.currencyToGive)
        {
            loot.currencyDroppedAmounts.Add(money);
            EventManager.IncreaseCurrency(money.currencyType, money.amount);
            AnalyticsManager.Instance.ResourceFlow(money.currencyType, money.amount, "Store", "Bundle");
        }
        // The card that sold it may have gone with its scene or its launch.
        Scenes.Find<OffersContrainer>(inactive: true)?.BundleArrived(offer);
        EventManager.SaveGame(SaveType.SaveCharacters);
        EventManager.SaveGame(SaveType.SaveInventory);
        EventManager.OpenStoreItemClaimPanel(null, heroes, loot, null);
    }
}
