namespace Game;

/// <summary>The card of a chest in the store. Shows what the chest holds, and the buttons to open it.</summary>
public sealed partial class InAppStoreChest : Component
{
    /// <summary>Number of chests in a bulk purchase.</summary>
    public const int Multiple = 5;

    public Pack_Random_SO pack;

    /// <summary>The pack in the tutorial's free chest. Null for all other chests.</summary>
    public Pack_Character_Random_SO? tutorialPack;
    public CustomLocalizedText packNameText;
    public CustomLocalizedText? openXmore, guaranteedText, openMultiplePrompt, buySinglePanelTextBox;

    /// <summary>Price of one chest in Diamonds, unless the remote values have another.</summary>
    public double price;
    public BuyButton? singleBuy, multiBuy;
    public SceneObject? multiBuyPanel;
    public AdButton? adButton;

    /// <summary>If true, the next purchase on this card opens the tutorial's free chest.</summary>
    public bool buyTutorialChest;

    internal static bool IsChestLesson => EventManager.GetCurrentTutorialStep()?.tutorialId is Lesson.ToTheStore or Lesson.TheFreeChest;

    public void Init()
    {
        double one = GetPrice();
        singleBuy?.Init(one, Buy);
        multiBuy?.Init(one * Multiple, BuyMultiple);
        adButton?.Init(Buy);
        SetTexts();
    }

    public double GetPrice() =>
        pack.getPriceFromRemoteConfig && RemoteConfigManager.GetRemoteValue(pack.remoteConfigName, 0.0) is > 0 and var remote ? remote : price;

    public void SetTexts()
    {
        LocalizerStringReferenceValue type = new("TYPE", pack is Pack_Character_Random_SO ? "hero" : "loot", LocalizationTable.General, true);
        var laterRarity = pack.guaranteedRarityAfterXBuys;
        packNameText.Apply(LocalizationTable.Store, pack.packNameKey);
        openXmore?.Apply(LocalizationTable.Store, "OpenXMoreToGetGuaranteedRarity", Rarity.Rare.Variables(true, Number(BuysLeft())));
        openMultiplePrompt?.Apply(LocalizationTable.Store, "OpenXXWithGuaranteedRarity", laterRarity.Variables(true, Number(Multiple)));
        buySinglePanelTextBox?.Apply(LocalizationTable.Store,
            laterRarity == Rarity.Legendary ? "GuaranteedChestLong" : "ChestAtLeastOneRarityOrBetter", laterRarity.Variables(true, type));
        guaranteedText?.Apply(LocalizationTable.Store, "GuaranteedChest", pack.guaranteedRarity.Variables(true, type));

        static LocalizerStringReferenceValue Number(int number) => new("XX", number.ToString());
    }

    public void OpenBuyMultiple() => multiBuyPanel?.SetActive(true);

    public void CloseBuyMultiple() => multiBuyPanel?.SetActive(false);

    public void Buy()
    {
        OpenPack(1);
        SetTexts();
        buyTutorialChest = false;
    }

    public void BuyMultiple()
    {
        OpenPack(Multiple);
        SetTexts();
    }

    public void OpenPack(int count)
    {
        if (buyTutorialChest)
        {
            EventManager.OpenStoreItemClaimPanel(tutorialPack, new PackOpener().OpenRandomCharacterPack(tutorialPack!, count), null, null);
            buyTutorialChest = false;
            return;
        }
        if (pack is Pack_Item_Random_SO items)
            QuietMoment.Reveal(pack, null, new PackOpener().OpenRandomItemPack(items, count));
        else if (pack is Pack_Character_Random_SO heroes)
            QuietMoment.Reveal(pack, new PackOpener().OpenRandomCharacterPack(heroes, count), null);
        AnalyticsManager.Instance.PackOpen(pack.packNameKey, count);
        EventManager.ContractRequirementIncreased(ContractKind.StoreChest, count, "");
    }

    protected override void Enabled()
    {
        CloseBuyMultiple();
        if (tutorialPack is null)
            return;
        buyTutorialChest = IsChestLesson;
        Object.SetActive(buyTutorialChest);
    }

    int BuysLeft()
    {
        int every = Math.Max(1, pack.buysRequiredForHigherRarity);
        return every - GlobalVariables.Instance.packBoughtCounts.Find(count => count.packId == pack.packId).boughtCount % every;
    }
}
