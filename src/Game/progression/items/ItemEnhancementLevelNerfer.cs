namespace Game;

/// <summary>
/// Lowers items from older versions to enhancement level 200 if they are above it and above today's limit, and refunds the Gold. This is
/// done once for each player.
/// </summary>
public sealed class ItemEnhancementLevelNerfer : Component
{
    const string DoneKey = "IsItemEnhancementLevelNerfedTo200";
    internal const int HighestLevel = 200;

    /// <summary>Items above enhancement level 200 that also exceed the highest level allowed today.</summary>
    static List<Item> TooHigh => MyTools.Instance.GetItemsFromInventoryWithFilter()
        .FindAll(static item => item.Get<int>("Upgrade") > Math.Max(HighestLevel, GameConstants.Instance.GetItemMaxEnhanceLevel(item)));

    /// <summary>
    /// Offers the refund if there is any. Must be called after everything is loaded. Nothing changes
    /// until the player claims the refund, so it is offered again at the next start if he doesn't.
    /// </summary>
    public void Init()
    {
        if (Preferences.Has(DoneKey))
            return;
        var items = TooHigh;
        if (items.Count == 0)
        {
            Preferences.Set(DoneKey, 1);
            return;
        }
        EventManager.AddPopupToShowList(PopupId.Reward, new PopUpRewardData
        {
            currencyType = CurrencyType.Gold,
            header1Text = Words("A refund"),
            header2Text = Words("The forge has changed"),
            footerText = Words("Items enhanced beyond level 200 are back at level 200."),
            infoText = Words("You get back the Gold for those levels:"),
            rewardText = "<sprite=0>" + Writing.Short(items.Sum(EventManager.CalculateGoldSpentUpgradingItemAbove200)),
            buttonText = Words("Claim"),
            onClickClaim = Refund,
        });

        static string Words(string key) => StringTables.Resolve(LocalizationTable.UI, key);
    }

    static void Refund()
    {
        foreach (var item in TooHigh)
        {
            EventManager.IncreaseCurrency(CurrencyType.Gold, EventManager.CalculateGoldSpentUpgradingItemAbove200(item));
            item.Set("Upgrade", HighestLevel);
            EventManager.RecalculateItemStats(item);
            item.TellWearer();
        }
        Preferences.Set(DoneKey, 1);
        EventManager.SaveGame(SaveType.SaveAll);
    }
}
