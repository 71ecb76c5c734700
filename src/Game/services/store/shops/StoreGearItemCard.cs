/*
 * Builds the card for one item on sale and handles its purchase. Template lays out the parts once
 * and stores them in the card's fields, then Init binds the card to a shop entry and fills those
 * parts from it. A purchase arrives through the callback given to the button, and OnBuy passes it
 * on to the reveal screen, the contracts, the shop and the save. The sold state is kept in the
 * entry's data, not in the card.
 */
namespace Game;

/// <summary>The card of an item on sale, with its picture, name, stats and price in Gold.</summary>
public sealed class StoreGearItemCard : Component
{
    /// <summary>Lowest price of an item, in Gold.</summary>
    const double LeastPrice = 1000;

    /// <summary>
    /// Price of an item as a multiple of the Gold for salvaging it. Keeps players from earning Gold by buying items and salvaging them.
    /// </summary>
    const double SalvageFactor = 2;

    public static readonly Template Template = Ui.Template<StoreGearItemCard>("Item for Sale", static (ui, card) =>
    {
        card.Tall(72);
        ui.Shade(Pieces.Panel);
        ui.Box("Picture", () =>
        {
            ui.Layer(Rarity.Common.Frames().cardOutline, "Outline");
            card.background = ui.Layer(null, "Background");
            card.itemAddressableImage = ui.LoadedPicture().Fill(new(7));
            card.accent = ui.Picture(null).At(Anchor.MiddleRight, -5, 0, 11, 11);
        }).At(Anchor.MiddleLeft, 6, -1, 60, 58);
        // The left inset of 76 clears the picture, which ends at 6 + 60 = 66.
        ui.Box("Words", () =>
        {
            card.nameText = ui.Localized(Text.Value, alignment: Anchor.MiddleLeft).Named("Name").Top(20);
            card.classIcon = ui.Picture(null, outline: 1).Named("Class").At(0, 22, 14, 14);
            card.descriptionText = ui.Localized(Text.Small, alignment: Anchor.MiddleLeft).Named("Kind").Fill(new(18, 0, 21, 21));
            card.statsText = ui.Label("", Text.Label.Of(Theme.White), Anchor.MiddleLeft).Named("Values").Bottom(18);
        }).Fill(new(76, 116, 7, 7));
        card.buyButton = BuyButton.Build(ui).At(Anchor.MiddleRight, 9, 0, 102, 44);
    });

    public AddressableImage itemAddressableImage;
    public Image background, accent, classIcon;
    public Label statsText;
    public CustomLocalizedText nameText, descriptionText;
    public BuyButton buyButton;
    public StoreItemData itemData;
    public StoreItemsUi? storeItemsUi;

    /// <summary>
    /// Reads through itemData, so it can only be used once Init has set that field.
    /// </summary>
    Item Item => itemData.item;

    /// <summary>
    /// The entry must be stored first, because every later step reads it. ShowWhetherBought comes
    /// after the button's Init, since it replaces the price on an entry that is already sold.
    /// </summary>
    public void Init(StoreItemsUi shop, StoreItemData entry)
    {
        (storeItemsUi, itemData) = (shop, entry);
        SetTexts();
        SetImages();
        SetStats();
        buyButton.Init(PriceOf(Item), OnBuy);
        ShowWhetherBought();
    }

    public void SetTexts()
    {
        nameText.Apply(LocalizationTable.Items, Item.Name);
        descriptionText.ShowKind(Item, withElement: false);
    }

    public void SetImages()
    {
        var frames = Item.Rarity().Frames();
        itemAddressableImage.ShowIcon(Item);
        (background.Sprite, accent.Sprite) = (frames.cardBG, frames.accent);
        // Capes have no class, so they get an icon of their own.
        var wearer = Item.Get<CharacterClass>("CharacterClass");
        classIcon.Sprite = GameConstants.Instance.IconOf(wearer) ?? Signs.Cape;
        classIcon.Colour = Item.Rarity().Tint();
    }

    public void SetStats() => SetStatsText(Item.LeadingStats());

    /// <summary>
    /// Stats with a value of 0 are left out. The text is built inside the lambda, which reads Item
    /// when it runs.
    /// </summary>
    public void SetStatsText((StatType stat, int value)[] values) => statsText.Say(() => string.Concat(values
        .Where(static one => one.value != 0)
        .Select(one => $"<sprite={Writing.SpriteOf(one.stat)} color=#{Item.Rarity().ColourCode()}> {Writing.Short(one.value)}  ")));

    /// <summary>Gives the player the item. The button has already taken the price.</summary>
    public void OnBuy()
    {
        EventManager.OpenStoreItemClaimPanel(null, null, new PackOpener().OpenItemPackWithCreatedItem([Item], true), null);
        EventManager.ContractRequirementIncreased(ContractKind.NewItem, (int)Item.Rarity(), "");
        // Must come before ShowWhetherBought, which reads the flag from the entry's data.
        storeItemsUi!.SetItemAsBought(itemData);
        ShowWhetherBought();
        EventManager.SaveGame(SaveType.SaveInventory);
    }

    /// <summary>
    /// Rounds up to whole Gold, then applies the minimum: a salvage value of 300 gives 600 and so
    /// costs 1000, while 612.3 gives 1224.6 and costs 1225.
    /// </summary>
    static double PriceOf(Item item) => Math.Max(LeastPrice, Math.Ceiling(SalvageFactor * SalvagePanel.GoldFor(item)));

    /// <summary>
    /// Doesn't put a price back on an unsold entry; that is left to Init.
    /// </summary>
    void ShowWhetherBought()
    {
        buyButton.OverrideInteractableFalse(itemData.data.isBought);
        if (itemData.data.isBought)
            buyButton.SetPriceTextFromOutside(LocalizationTable.UI, "Purchased", caps: false);
    }
}
