namespace Game;

partial class CardContainer
{
    public const float Width = 112, Height = 160;

    public static readonly Template ItemTemplate = Ui.Template<CardContainer>("Item Reward", static (ui, card) =>
        card.Lay(ui, picture: null));

    /// <summary>
    /// A reward card with whatever <paramref name="picture"/> builds in the place of the item's card, such as a heap of coins.
    /// </summary>
    public static Template TemplateWith(string name, Action<Ui> picture) =>
        Ui.Template<CardContainer>(name, (ui, card) => card.Lay(ui, () => picture(ui)));

    /// <summary>Its face is its first child, hidden until somebody reveals it; the container keeps its place in a row meanwhile.</summary>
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
                // On the left, where it hides no element.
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
