namespace Game;

partial class CardContainer
{
    public const float Width = 112, Height = 160;

    public static readonly Template ItemTemplate = Ui.Template<CardContainer>("Item Reward", static (ui, card) =>
        card.Lay(ui, picture: null));

    /// <summary>
    /// Returns a template for the card of a reward that isn't an item. <paramref name="picture"/> builds the card's picture, such as a heap
    /// of coins.
    /// </summary>
    public static Template TemplateWith(string name, Action<Ui> picture) =>
        Ui.Template<CardContainer>(name, (ui, card) => card.Lay(ui, () => picture(ui)));

    /// <summary>
    /// Builds everything visible into a hidden child. The card's own object stays active, so that it keeps its place in a row until the
    /// child is shown.
    /// </summary>
    void Lay(Ui ui, Action? picture)
    {
        this.Wide(Width).Tall(Height);
        ui.Box("Card", () =>
        {
            legendaryGlare = Glare(ui, Rarity.Legendary);
            mythicGlare = Glare(ui, Rarity.Mythic);
            ui.Box("Picture", () =>
            {
                if (picture is null)
                    itemCardUi = ItemCardUi.Build(ui).Fill();
                picture?.Invoke();
                // This mark is on the left, because the mark for the item's element is on the right.
                newItemNotification = ui.NewMark().At(-3, -6, 34, 16);
            }).At(Anchor.UpperCenter, 0, 6, ItemCardUi.Width, ItemCardUi.Height);
            nameText = ui.Localized(Text.Label.Of(Theme.White)).Named("Name").Bottom(30, up: 16);
            nameText.tmpUi!.Wraps = true;
            typeText = ui.Localized(Text.Small).Named("Kind").Bottom(14, up: 1);
        }).Fill().Hidden();
    }

    static SceneObject Glare(Ui ui, Rarity rarity) =>
        ui.Rays(Theme.Rarity[(int)rarity].Lighter(.2f), count: 12).Named($"{rarity} Glare").At(Anchor.UpperCenter, 0, -42, 200, 200).Hidden();
}
