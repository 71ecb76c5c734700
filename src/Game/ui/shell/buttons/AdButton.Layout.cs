namespace Game;

partial class AdButton
{
    /// <summary>The icon of videos: a screen with a play sign.</summary>
    internal static readonly Sign Film = new("Video",
        "M4 3.5 L20 3.5 Q23 3.5 23 6.5 L23 17.5 Q23 20.5 20 20.5 L4 20.5 Q1 20.5 1 17.5 L1 6.5 Q1 3.5 4 3.5 Z")
    {
        Holes = "M9 7 L17.4 12 L9 17 Z",
    };

    /// <summary>Contains the icon and all texts of the button, including the one that is shown while no video is available.</summary>
    internal RectTransform Face { get; private set; }

    /// <summary>
    /// Builds the button, which should be at least 140 units wide: while no video is available, it shows a whole sentence.
    /// </summary>
    /// <param name="text">English text of the button, or an empty text if code sets <see cref="buttonText"/>.</param>
    public static AdButton Build(Ui ui, string text, string watchedName, float height = 48, Colour? colour = null)
    {
        var plate = ui.Button("", null, colour ?? Theme.Video, height: height).Named(watchedName);
        var ad = plate.Object.Add<AdButton>(made => made.watchedName = watchedName);
        float size = Math.Clamp(height * .4f, 15, 21);
        ui.Within(plate.Transform, () => ad.Face = ui.Box("Face", () =>
        {
            ui.Row(() =>
            {
                ad.adIcon = ui.Picture(Film, size * 1.1f, outline: 1.2f).Object;
                ad.buttonText = ui.Label(text, Text.Value.Sized(size));
            }).Fill(new(7, 7, 0, 3)).Object.Get<LineGroup>()!.FillsAcross = false;
            ad.adAvailableText = ad.buttonText.Object;
            ad.adUnavailableText = ui.Localized(Text.Sentence.Sized(13).Of(Theme.White), "NoVideoNow").Fill(new(6, 6, 4, 4)).Object;
            ad.adUnavailableText.SetActive(false);
        }).Fill());
        return ad;
    }
}
