namespace Game;

partial class ItemListUi
{
    public const float Height = 62;

    /// <summary>Template of a row, for a <see cref="PooledList"/>.</summary>
    public static readonly Template Row = Ui.Template<PooledItemCardView>("Item Row", static (ui, cell) =>
        (cell.ItemListUI = cell.Object.Add<ItemListUi>()).Lay(ui));

    void Lay(Ui ui)
    {
        Object.Add<Image>(image => image.Colour = Colour.Clear);
        Ui.Pressable(this, OnClick);
        selectionIndicator = ui.Picture(Signs.Forward, colour: Theme.Gold, outline: 1.4f)
            .Named("Pointer").At(Anchor.MiddleLeft, PointerOut, 0, 18, 18).Rect;
        itemPanelRect = ui.Box("Item", () =>
        {
            ui.Layer(Pieces.Panel, "Panel");
            ui.Box("Picture", () =>
            {
                background = ui.Layer(Rarity.Common.Frames().cardBG, "Background");
                itemImage_Armor = ui.LoadedPicture("Armour").Fill(new(7));
                itemImage_Weapon = ui.LoadedPicture("Weapon").Fill(new(3));
                ui.Box("Element", () => elementImgs = ui.ElementMarks()).At(Anchor.LowerRight, 0, 2, 19, 19);
            }).At(0, 0, Height + 2, Height);
            accent = ui.Picture(Rarity.Common.Frames().accent).Named("Accent").At(Anchor.MiddleLeft, -4, 0, 12, 12);
            nameText = ui.Localized(Text.Value, alignment: Anchor.MiddleLeft).Named("Name").Fill(new(69, 54, 5, 38));
            levelText = ui.Label("", Text.Value.Of(Theme.Cream), Anchor.MiddleRight).Named("Level").At(Anchor.UpperRight, 9, 5, 48, 19);
            statsText = ui.Label("", Text.Label.Of(Theme.White), Anchor.MiddleLeft).Named("Stats").Fill(new(69, 8, 23, 21));
            upgrateText = ui.Label("", Text.Small.Sized(12), Anchor.MiddleLeft).Named("Enhancement").At(Anchor.LowerLeft, 66, 3, 90, 21);
            ui.Box("Wearer", () => selectionOverlayText = LayWornMarks(ui)).At(Anchor.LowerRight, 7, 6, 92, 15);
            notification = ui.NewMark().At(-3, -4, 34, 16);
        }).Fill();
    }
}
