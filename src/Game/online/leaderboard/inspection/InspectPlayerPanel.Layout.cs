/*
 * Builds the screen for another player's party: a stage in the world with its own camera, and the
 * texts and hero slots that lie over it. Build creates the screen hidden, sets its links to the
 * cameras, the main menu and the ranking, and calls BuildStage and BuildHead. TakePlaceOf must
 * follow once the top bar exists, because only it assigns the fields for the bar and the name
 * shown there. HallOfFame.Stands sets both the number of hero slots and the places on the stage.
 */
namespace Game;

partial class InspectPlayerPanel
{
    /// <summary>Position of the stage, far away from all other stages, so that its camera doesn't show them.</summary>
    static readonly Vector3 Spot = At(-160, 0, 0);

    static readonly Piece
        Line = new("Line", new Field(default, 1, Colour.White)),
        FootShade = new("Foot Shade", new Field(new(-2000, -2000, 0, 0), 0, Colour.Hex(0x0e0818, 0), Colour.Hex(0x0e0818, .92f)));

    public static InspectPlayerPanel Build(Ui ui, MenuCameraController cameras, MainMenuPanel home, LeaderboardPanel ranking) =>
        ui.Screen<InspectPlayerPanel>("Inspect Player Panel", panel =>
        {
            (panel.mainCam, panel.heroDetailsCam) = (cameras.mainCamera, cameras.secondCamera);
            (panel.mainMenu, panel.leaderboardPanel) = (home.Object, ranking.Object);
            panel.BuildStage();

            // An invisible image lets the stage show through, but keeps taps from reaching what lies behind.
            panel.Object.Add<Image>(static image => image.Colour = Colour.Clear);
            ui.Layer(Pieces.TopShade, "Shade").Top(150);
            ui.Layer(FootShade, "Shade").Bottom(250);
            panel.BuildHead(ui);
            ClosePanelButton.Build(ui, panel.Object).At(Theme.Margin, Theme.Margin, 40, 41).Get<Button>()!.Clicked.Bind(panel.OnClose);

            // The party's row ends 38 above its own height, so adding 48 leaves a gap of 10
            // between the row and this pill.
            panel.partyRatingText = ui.PowerPill("Party power", up: HeroSlotPanel.Height + 48, width: 236);
            // One slot for each stand, in the same order as spawnLocations, so that an index means
            // the same hero place in both lists.
            ui.Row(() => panel.heroSlotPanels = [.. HallOfFame.Stands.Select(_ => HeroSlotPanel.Build(ui))], gap: 7, name: "Party")
                .Bottom(HeroSlotPanel.Height, up: 38, aside: Theme.Margin);
            ui.OthersAreSimulated().Bottom(18, up: 10, aside: 24);
        }, hidden: true);

    /// <summary>
    /// Adds the field with the inspected player's name, which is shown in place of the top bar. This isn't part of Build, because the top
    /// bar is built later than this panel.
    /// </summary>
    public void TakePlaceOf(Ui ui, TopPanel bar)
    {
        topPanel = bar.Object;
        topPanelNameField = ui.Box("Inspected Player", () =>
        {
            ui.Layer(Pieces.Pill, "Field");
            flagImg = ui.Picture(GameConstants.Instance.Flags[0]).At(Anchor.MiddleLeft, 14, 0, 27, 18);
            // The flag ends at 14 + 27 = 41 and the mark takes 8 + 78 = 86 on the right, so insets
            // of 50 and 92 keep the name clear of both.
            topPanelNameText = ui.Label("", Text.Value, Anchor.MiddleLeft).Fill(new(50, 92, 0, 0));
            ui.SimulatedMark().At(Anchor.MiddleRight, 8, 0, 78, 19);
        }).Top(32, down: Theme.Margin, aside: 40).Hidden();
    }

    void BuildHead(Ui ui)
    {
        // One ribbon for each place style, in the order of PlaceStyle.All. The banner starts with
        // the first, so there must be at least one style.
        rankBannerSprites = [.. PlaceStyle.All.Select(static (style, index) => Emblems.PlaceRibbon(index, style.Light))];
        rankBannerSprite = ui.Picture(rankBannerSprites[0]).Named("Banner").At(Anchor.UpperCenter, 0, 8, 360, 108);
        // The name is moved 17 to the right to make room for the flag: it reaches from -94 to 128
        // around the centre, and the flag from -131.5 to -98.5.
        playerName = ui.Label("", Text.Title.Sized(27)).Named("Name").At(Anchor.UpperCenter, 17, 66, 222, 32);
        playerFlagSprite = ui.Picture(GameConstants.Instance.Flags[0]).Named("Flag").At(Anchor.UpperCenter, -115, 72, 33, 22);
        ui.Picture(Pieces.CardBand).At(Anchor.UpperCenter, 0, 116, 256, 28);
        playerRankAndScoreText = ui.Localized(Text.Label.Of(Theme.Cream)).Named("Place").Top(22, down: 118, aside: 78);
        // The band above covers 116 to 144, so this line, 2 high at 142, runs along its lower
        // edge.
        seperatorSprite = ui.Picture(Line).At(Anchor.UpperCenter, 0, 142, 244, 2);
    }

    void BuildStage()
    {
        var hall = HallOfFame.Build(Spot);
        (inspectPlayerCameraRigObj, secondaryCam, characterObj) = (hall.Object, hall.eye, PlayableCharacter_InHeroDetailsPanel.Template);
        // Each stand is a child of the hall, so its place is relative to the hall and moves with
        // Spot. The turn is about the vertical axis only, which keeps the heroes upright.
        spawnLocations = [.. HallOfFame.Stands.Select(stand =>
            new SceneObject("Stand", hall.Transform) { Transform = { LocalPosition = stand.place, Rotation = Euler(0, stand.turn, 0) } }.Transform)];
        (firstPlaceParticle, secondPlaceParticle) = (hall.Celebration(PlaceEffects.GoldRain), hall.Celebration(PlaceEffects.SilverStars));
        (thirdPlaceParticle, otherPlacesParticle) = (hall.Celebration(PlaceEffects.Embers), hall.Celebration(PlaceEffects.Fireflies));
    }
}
