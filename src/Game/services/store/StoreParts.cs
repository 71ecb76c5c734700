namespace Game;

/// <summary>Parts of the layout that several sections of the store use.</summary>
static class StoreParts
{
    /// <summary>Builds a section of the store: a column with a component of its own.</summary>
    public static T Shelf<T>(this Ui ui, string name, Action<T> build) where T : Component, new() => ui.Part<T>(name, shelf =>
    {
        shelf.Object.Add<LineGroup>(static column => (column.IsVertical, column.Spacing, column.ChildAlignment) = (true, 9, Anchor.UpperCenter));
        build(shelf);
    });

    /// <summary>Adds the title of a section, between two ornaments.</summary>
    /// <param name="key">Key of the title in the Store table.</param>
    public static void ShelfSign(this Ui ui, string key) => ui.Row(() =>
    {
        Line();
        ui.Picture(Emblems.Stud(Theme.Gold), 13);
        ui.Localized(Text.Title.Sized(25).Of(Theme.Gold)).Apply(LocalizationTable.Store, key);
        ui.Picture(Emblems.Stud(Theme.Gold), 13);
        Line();

        void Line() => ui.Box("Line", () => ui.Rule().Fill(new(0, 0, 15, 15))).Wide();
    }, gap: 8, name: "Sign").Tall(32);

    /// <summary>
    /// Adds a dark field with a clock and a time, and returns the text for the time. The field is as wide as its content.
    /// </summary>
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

    /// <summary>
    /// Adds the frame, the background and the rays of light of a card. Everything that is added later lies in front of them.
    /// </summary>
    /// <param name="lightAt">Middle of the rays, counted from the upper left corner.</param>
    public static (Image frame, Image field, Rays light) Showcase(this Ui ui, Colour colour, Vector2 lightAt, float lightSize)
    {
        var (frame, field) = (ui.Shade(Emblems.TallFrame(colour)), ui.Layer(Emblems.TallField(colour), "Field"));
        Rays light = null!;
        var corner = lightAt - new Vector2(lightSize / 2 + 5);
        ui.Masked("Light", new(5), () =>
            light = ui.Rays(colour.Lighter(.3f), count: 14, glow: .45f).At(corner.X, corner.Y, lightSize, lightSize));
        return (frame, field, light);
    }

    /// <summary>
    /// Returns the variables COLOR and RARITY, which the store's texts use, followed by the variables in <paramref name="more"/>.
    /// </summary>
    public static List<LocalizerStringReferenceValue> Variables(
        this Rarity rarity, bool inCapitals, params LocalizerStringReferenceValue[] more) =>
    [
        new("COLOR", rarity.ColourCode()),
        new("RARITY", LocalizationKeys.GetLocalizationKey(rarity), LocalizationTable.General, true, inCapitals),
        .. more,
    ];
}
