namespace Game;

/// <summary>The pieces of layout that the store's sections share.</summary>
static class StoreParts
{
    /// <summary>A section of the page: a column with a component of its own.</summary>
    public static T Shelf<T>(this Ui ui, string name, Action<T> build) where T : Component, new() => ui.Part<T>(name, shelf =>
    {
        shelf.Object.Add<LineGroup>(static column => (column.IsVertical, column.Spacing, column.ChildAlignment) = (true, 9, Anchor.UpperCenter));
        build(shelf);
    });

    /// <summary>The name of a section, between two ornaments.</summary>
    /// <param name="key">Entry of the Store table.</param>
    public static void ShelfSign(this Ui ui, string key) => ui.Row(() =>
    {
        Line();
        ui.Picture(Emblems.Stud(Theme.Gold), 13);
        ui.Localized(Text.Title.Sized(25).Of(Theme.Gold)).Apply(LocalizationTable.Store, key);
        ui.Picture(Emblems.Stud(Theme.Gold), 13);
        Line();

        void Line() => ui.Box("Line", () => ui.Rule().Fill(new(0, 0, 15, 15))).Wide();
    }, gap: 8, name: "Sign").Tall(32);

    /// <summary>A clock and a time on a dark pill, as wide as its words.</summary>
    public static CustomLocalizedText TimePill(this Ui ui)
    {
        CustomLocalizedText time = null!;
        ui.Row(() =>
        {
            ui.Picture(Signs.Clock, 14, Theme.Gold);
            time = ui.Localized(Text.Label.Sized(14).Of(Theme.Cream)).Named("Time");
        }, gap: 5, padding: new(9, 12, 4, 4), name: "Pill")
            .Object.Add<Image>(static pill => (pill.Sprite, pill.CatchesPointer) = (Pieces.Pill, false));
        return time;
    }

    /// <summary>Frame, field and sunbeams of a card, behind all that follows.</summary>
    /// <param name="lightAt">From the upper left corner.</param>
    public static (Image frame, Image field, Rays light) Showcase(this Ui ui, Colour colour, Vector2 lightAt, float lightSize)
    {
        var (frame, field) = (ui.Shade(Emblems.TallFrame(colour)), ui.Layer(Emblems.TallField(colour), "Field"));
        Rays light = null!;
        var corner = lightAt - new Vector2(lightSize / 2 + 5);
        ui.Masked("Light", new(5), () =>
            light = ui.Rays(colour.Lighter(.3f), count: 14, glow: .45f).At(corner.X, corner.Y, lightSize, lightSize));
        return (frame, field, light);
    }

    /// <summary>COLOR and RARITY, as the store's texts want them, and whatever else they name.</summary>
    public static List<LocalizerStringReferenceValue> Variables(
        this Rarity rarity, bool inCapitals, params LocalizerStringReferenceValue[] more) =>
    [
        new("COLOR", rarity.ColourCode()),
        new("RARITY", LocalizationKeys.GetLocalizationKey(rarity), LocalizationTable.General, true, inCapitals),
        .. more,
    ];
}
