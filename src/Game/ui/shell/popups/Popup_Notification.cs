/*
 * Puts a yes-or-no question about reminders to the player and, if it can, names the gift that
 * waits. InitPopup replaces the text only when it receives a reward that Words can describe;
 * otherwise it leaves the text alone. Both click handlers pass the answer to EventManager before
 * they close the popup.
 */
namespace Game;

/// <summary>Asks whether the player wants reminders. Describes the next gift if possible.</summary>
public sealed partial class Popup_Notification : Popup_Base
{
    public CustomLocalizedText text;

    public override void InitPopup(object? obj)
    {
        // Words runs here as a test and again inside the function given to Apply, so the reward
        // must still have a description whenever that function is called.
        if (obj is DailyReward_RewardSO reward && Words(reward) is not null)
            text.Apply(LocalizationTable.UI, "NotificationPopUpExplanation", ("XX", () => Words(reward)!));
    }

    public void OnClickYes()
    {
        // This only starts the request, whereas OnClickNo reports a refusal directly.
        EventManager.RequestPermission();
        ClosePopup();
    }

    public void OnClickNo()
    {
        EventManager.PermissionGranted(false);
        ClosePopup();
    }

    /// <summary>Returns a short description of a gift. Null if there is none, for example because the gift is random.</summary>
    static string? Words(DailyReward_RewardSO reward) => reward.rewardType switch
    {
        DailyRewardType.Currency => $"<size=20><voffset=0.17em><sprite index={Writing.SpriteOf(reward.currencyType)}></voffset></size>"
            + reward.currencyType switch { CurrencyType.Gold => "<color=#FFB82D>", CurrencyType.Diamonds => "<color=#A8C5D6>", _ => "" }
            + Writing.Short(reward.currencyAmount) + "</color>",
        DailyRewardType.ItemSpecific when Assets.Find<ItemDefinition>(reward.itemName) is { } item =>
            InRarity(item.Get<Rarity>("Rarity"), LocalizationTable.Items, LocalizationKeys.GetLocalizationKey(item.category)),
        DailyRewardType.HeroSpecific =>
            InRarity(reward.heroRarity, LocalizationTable.Heroes, LocalizationKeys.GetLocalizationKey(reward.heroClass)) + " ",
        _ => null,
    };

    /// <summary>
    /// The rarity's number is the index of its colour, so textRarityColorCodes needs an entry for
    /// each rarity passed here, in the order of the enum.
    /// </summary>
    static string InRarity(Rarity rarity, LocalizationTable table, string key) =>
        $"<color=#{GameConstants.Instance.textRarityColorCodes[(int)rarity]}>"
        + $"{Localizer.GetLocalizedString(LocalizationTable.General, LocalizationKeys.GetLocalizationKey(rarity))} "
        + $"{Localizer.GetLocalizedString(table, key)}</color>";
}
