/*
 * Builds the settings window and connects its controls to the handlers in the other half of the
 * class. Build creates the window hidden, and Fill adds the account card, volume sliders, picture
 * options, language list and links from top to bottom. The controls are stored in fields, because
 * SetStuffAtEnable writes the saved settings into them whenever the panel is enabled. The handlers
 * then pass changes on to GameSettingsManager.
 */
namespace Game;

partial class SettingsPanel
{
    const float LinkHeight = 33;

    /// <summary>Builds the panel, which is hidden until it is opened.</summary>
    public static SettingsPanel Build(Ui ui) => ui.Popup<SettingsPanel>("Settings Panel", panel =>
    {
        Fill(ui, panel);
        ui.WindowCloser(panel.Object);
    }, width: 372, hidden: true);

    static void Fill(Ui ui, SettingsPanel panel) => ui.Column(() =>
    {
        ui.Label("Settings", Text.Title).Tall(34);
        panel.BuildAccount(ui);
        panel.musicSlider = ui.Slider("Music", panel.MusicSliderOnChange);
        panel.soundEffectsSlider = ui.Slider("Sounds", panel.SoundEffectsSliderOnChange);
        panel.ambianceSlider = ui.Slider("Ambience", panel.AmbianceSliderOnChange);
        panel.BuildPicture(ui);
        // The names keep the order of Locales.Available, because the chosen position is saved as
        // languageIndex and later used as an index into that same list.
        string[] languages = [.. Locales.Available.Select(static locale => locale.Name)];
        Line(ui, ui.Label("Language", Text.Label, Anchor.MiddleLeft), () =>
            panel.languageDropdown = ui.Dropdown(list => panel.OnLanguageDropdownChanged(list.Value), languages));
        panel.BuildLinks(ui);
    }, gap: 5);

    /// <summary>
    /// The two boxes share the space to the right of the medal, and SettingsAccountPanel.Init
    /// activates one of them, depending on IsSignedIn. The sign-in button is a field of the
    /// settings panel rather than of the card, because SignInAnswered shows a failure at it.
    /// </summary>
    void BuildAccount(Ui ui) => acountPanel = ui.Part<SettingsAccountPanel>("Account", card =>
    {
        ui.Shade(Pieces.PanelOf(Theme.Panel.Lighter(.06f), Theme.Edge));
        ui.Picture(Emblems.Medal(Signs.Helm, Theme.Travel)).At(Anchor.MiddleLeft, 5, 0, 38, 38);
        card.signedInPanel = ui.Box("Signed In", () =>
        {
            card.playerNameText = ui.Localized(Text.Value.Sized(16), alignment: Anchor.MiddleLeft).Fill(new(0, 0, 4, 19));
            ui.Label("A simulated account on this device", Text.Sentence.Sized(13), Anchor.MiddleLeft).Fill(new(0, 0, 24, 5));
        }).Fill(new(50, 10, 0, 0)).Object;
        card.signedOutPanel = ui.Box("Signed Out", () =>
        {
            // The right margin of 108 keeps the text clear of the button, which is 104 wide, with
            // 4 to spare.
            ui.Label("Not signed in", Text.Value.Sized(16), Anchor.MiddleLeft).Fill(new(0, 108, 0, 0));
            _signInButton = ui.Button("Sign in", OnClickGooglePlay, Theme.Travel, height: LinkHeight)
                .At(Anchor.MiddleRight, 0, -1, 104, LinkHeight);
        }).Fill(new(50, 7, 0, 0)).Object;
    }).Tall(47);

    void BuildPicture(Ui ui)
    {
        Line(ui, ui.Label("Graphics", Text.Label, Anchor.MiddleLeft), () =>
        {
            // The choice's own callback is left empty because each toggle gets its own handler
            // below. Their order matches the levels 0, 1 and 2 of ChooseQuality, which ignores a
            // toggle that is switched off.
            var levels = ui.Choice(static _ => { }, "Fast", "Good", "Best");
            (performanceToggle, qualityToggle, highEndToggle) = (levels[0], levels[1], levels[2]);
            performanceToggle.Transform.Parent!.Wide();
        });
        performanceToggle.Changed.Bind(PerformanceToggled);
        qualityToggle.Changed.Bind(QualityToggled);
        highEndToggle.Changed.Bind(HighEndToggled);
        batterySaverToggle = ui.Switch("Battery saver", BatterySaverToggled);
        // Placed inside the switch's row, with 64 kept free on the right. BatterySaverToggled
        // changes the text between 30 and 60 FPS.
        ui.Within(batterySaverToggle.Transform, () =>
            fpsText = ui.Label("60 FPS", Text.Label.Of(Theme.Gold), Anchor.MiddleRight).Fill(new(12, 64, 0, 0)));
        screenShakeToggle = ui.Switch("Screen shake", ScreenShakeToggled);
    }

    void BuildLinks(Ui ui) => ui.Grid(2, 163, LinkHeight, () =>
    {
        ui.Button("Support", OnClickSupport, height: LinkHeight);
        ui.Button("Community", OnClickDiscord, height: LinkHeight);
        ui.Button("Release notes", OnClickReleaseNotes, height: LinkHeight);
        ui.Button("Privacy policy", OnClickPrivacy, height: LinkHeight);
        // Can't be pressed, and gives the reason instead.
        ui.Button("Restore purchases", OnClickRestorePurchase, height: LinkHeight)
            .SaysWhy("Purchases are restored at every start").Interactable = false;
        ui.Button("Privacy choices", OnClickConsent, height: LinkHeight);
    }, name: "Links").Object.Get<GridGroup>()!.Padding = new(0, 0, 5, 0);

    /// <summary>Adds a row with a name on the left and a control on the right.</summary>
    static void Line(Ui ui, Label name, Action control) => ui.Row(() =>
    {
        ui.Shade(Pieces.Inset);
        // The caller creates the label before this row exists, so it has to be moved into the row.
        // This comes before control() so that the name precedes the control.
        name.Wide(82).Transform.SetParent(ui.Here, keepWorldPlace: false);
        control();
    }, padding: new(12, 0, 0, 0));
}
