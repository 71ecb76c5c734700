namespace Game;

/// <summary>Shows a reward: the card of an item or a currency, with its name below. Each reward needs a new container.</summary>
public sealed partial class CardContainer : Component
{
    public SceneObject newItemNotification;
    public CustomLocalizedText nameText, typeText;

    /// <summary>The card of the item. Null if the reward is a currency.</summary>
    public ItemCardUi? itemCardUi;
    public SceneObject legendaryGlare, mythicGlare;

    public void Init(Item item)
    {
        itemCardUi!.InitForInGameLootDrop(item);
        SetRarityGlare(item);
        if (!item.Get<bool>("IsDroppedBefore"))
        {
            newItemNotification.SetActive(true);
            // The flag isn't saved here, but together with the next save of the inventory.
            item.Set("IsDroppedBefore", true);
        }
        nameText.Apply(LocalizationTable.Items, item.Name);
        typeText.ShowKind(item, withElement: false);
    }

    public void Init(CurrencyDroppedAmount currencyDroppedAmount)
    {
        nameText.Apply($"<sprite index={Writing.SpriteOf(currencyDroppedAmount.currencyType)}>{{XX}}",
            ("XX", () => Writing.Short(currencyDroppedAmount.amount)));
        typeText.Apply(LocalizationTable.General, LocalizationKeys.GetLocalizationKey(currencyDroppedAmount.currencyType));
    }

    public void SetRarityGlare(Item item)
    {
        if (item.Rarity() == Rarity.Legendary)
            legendaryGlare.SetActive(true);
        else if (item.Rarity() == Rarity.Mythic)
            mythicGlare.SetActive(true);
    }
}
