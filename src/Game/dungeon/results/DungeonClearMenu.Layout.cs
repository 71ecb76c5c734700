/*
 * Builds the result screen once and hidden, and fills the fields that the rest of the class works
 * with. Build stacks the tinted sheets, the banner, the first page with the heroes, the summary,
 * the loot and the end page, with later parts in front of earlier ones. The pages share the lower
 * edge, where their button rows fit into the height of Buttons.
 */
namespace Game;

partial class DungeonClearMenu
{
    /// <summary>Height of the space for the buttons at the lower edge, in units.</summary>
    const float Buttons = 76;

    /// <summary>Height of the fade behind the first page, in units.</summary>
    const float FirstPage = 250;

    /// <summary>Height of the summary and of the panel with the loot, in units.</summary>
    const float TallPage = 346;

    /// <summary>White fields, which are tinted in the colours of a victory or a defeat.</summary>
    static readonly Piece Sheet = new("Sheet", new Field(new(-600, -600, 0, 0), 0, Colour.White)),
        FadeUp = new("Fade", new Field(new(-600, -600, 0, 0), 0, Colour.White.Cover(0), Colour.White)),
        FadeDown = new("Fade", new Field(new(-600, -600, 0, 0), 0, Colour.White, Colour.White.Cover(0))),
        Shine = new("Shine", new Field(default, 0, Colour.White) { IsGlow = true });

    static readonly Piece DarkPill = new("Dark Pill", new Field(default, 99, Theme.Ink.Shade(.6f)));

    /// <summary>
    /// The first field shows as an edge of 1.5 units along the top, because the second starts that
    /// much lower. Both reach 600 units past the sides, so that a wide window is covered too.
    /// </summary>
    internal static readonly Piece TallSheet = new("Tall Sheet",
        new(new(-600, -600, 0, 0), 0, Theme.Ink), new(new(-600, -600, 1.5f, 0), 0, Colour.Hex(0x2f2650), Colour.Hex(0x1a1430)));

    public static DungeonClearMenu Build(Ui ui, DungeonManager run, CameraInGame camera) => ui.Screen<DungeonClearMenu>("Dungeon Clear Menu", menu =>
    {
        (menu.dungeonManager, menu.mainCamera, menu.mainVcam) = (run, camera.Object, camera.vcam.Object);
        (menu.stage, menu.character) = (ResultStage.Build(), PlayableCharacter_InHeroDetailsPanel.Template);
        menu.heroDetailsMaskA = ui.Layer(Sheet, "Sheet").Bottom(Buttons / 2);
        // The solid sheet covers 0 to 38 units above the lower edge. The fade starts there and has
        // vanished at 288.
        menu.heroDetailsMaskB = ui.Layer(FadeUp, "Fade").Bottom(FirstPage, up: Buttons / 2);
        menu.LayBanner(ui);
        menu.LayFirstPage(ui);
        menu.statsPanel = ui.Box("Summary Page", () =>
        {
            ui.Shade(TallSheet);
            SideWalls.BuildLow(ui, hasTorches: true);
            // Of the page's 346 units, 12 at the top and 76 for the buttons stay free, which
            // leaves 258 for the summary.
            DungeonSummaryUi.Build(ui).Fill(new(Theme.Margin, Theme.Margin, 12, Buttons));
            ButtonRow(ui, () =>
            {
                ui.Button("Back", () => menu.ShowSummary(false), sign: Signs.Back, height: 52);
                menu.ClaimButton(ui);
            });
        }).Bottom(TallPage).Hidden();
        menu.dungeonClearLootMenu = ShowAcquiredLootsUi.Build(ui, TallSheet).Bottom(TallPage);
        menu.LayEndPage(ui);
    }, hidden: true);

    void LayBanner(Ui ui) => banner = ui.Box("Banner", () =>
    {
        // Must come before the ribbon, which takes bannerImgs[0] as its first picture. SetUi
        // relies on the order of the two.
        bannerImgs = [Assets.Get<Sprite>("banners/Victory"), Assets.Get<Sprite>("banners/Defeat")];
        (mapDetailsTierIndicatorUnlocked, mapDetailsTierIndicatorCompleted, mapDetailsTierIndicatorInvaded) =
            (Pieces.Medallion(Theme.Edge, Theme.Inset), Pieces.Medallion(Theme.Gold, Theme.Gold),
                Pieces.Medallion(Theme.Danger, Theme.Danger.Shade(.5f)));
        bannerBg = ui.Layer(FadeDown, "Shade");
        bannerAccent = ui.Layer(Shine, "Accent").Top(56, down: -12, aside: 70);
        bannerSeperator = ui.Layer(null, "Line").Top(2, down: 25, aside: 120);
        // The words have a dark field, because the red of a defeat can't be read on the red glow.
        Pill(ui, "Kind", new(14, 14, 0, 0), () => firstHeaderText = ui.Localized(Text.Value), DarkPill).Top(22, down: 4);
        var ribbon = ui.Box("Ribbon", () =>
        {
            bannerGraphic = ui.Layer(bannerImgs[0], "Graphic");
            // Both outcome texts fill the same place. SetUi shows one and hides the other.
            secondHeaderTextNormal = ui.Localized(Text.Title.Sized(37)).Named("Outcome").Fill(new(46, 46, 2, 8));
            secondHeaderTextInvasion = ui.Localized(Text.Title).Named("Invasion Outcome").Fill(new(46, 46, 2, 8));
        }).Top(65, down: 26, aside: 12);
        // The pivot moves to the middle, so that the ribbon pops from its centre. The position
        // then refers to the middle, too: 26 down plus half of 65 gives about 58.
        ribbon.Pivot = new(.5f);
        ribbon.AnchoredPosition = new(0, -58);
        ribbon.Object.Pops(from: .2f, seconds: .4f);
        Pill(ui, "Place", new(1, 12, 1, 1), () =>
        {
            tierIndicator = ui.Picture(mapDetailsTierIndicatorUnlocked, 22).Named("Tier");
            // The numeral goes inside the medallion to lie on top of it. As a part of the row, it
            // would stand beside it.
            ui.Within(tierIndicator.Transform, () => tierIndicatorText = ui.Label("", Text.Small).Fill().WithoutOutline());
            dungeonNameText = ui.Localized(Text.Label.Of(Theme.Cream)).Named("Name");
        }, Pieces.Pill).Top(24, down: 80);
        FadesIn(ui.Here.Object);
    }).Top(130).Hidden();

    /// <summary>Builds a centred row on a field that is as wide as the row's content.</summary>
    static RectTransform Pill(Ui ui, string name, Padding padding, Action build, Piece field) =>
        ui.Row(() => ui.Row(build, padding: padding, name: name).Object.Add<Image>(image => image.Sprite = field));

    void LayFirstPage(Ui ui)
    {
        heroesPanel = ui.Box("Heroes", () =>
        {
            // Places -1, 0 and 1 centre three cards with gaps of 6 units, and put heroPanels in
            // order from left to right.
            for (int place = -1; place <= 1; place++)
            {
                heroPanels.Add(HeroEndGamePanel.Build(ui, SkipAllXp)
                    .At(Anchor.LowerCenter, place * (HeroEndGamePanel.Width + 6), 0, HeroEndGamePanel.Width, HeroEndGamePanel.Height));
            }
            // Starts after the banner's fade of .25 seconds, if both are shown at once.
            FadesIn(ui.Here.Object, delay: .3f);
        }).Bottom(HeroEndGamePanel.Height, up: Buttons + 6).Object;
        firstPanel = ButtonRow(ui, () =>
        {
            nextButton = ui.Button("Summary", () => ShowSummary(true), sign: Signs.Bars, height: 52).Object;
            // Holds the first page's button alone. The summary's button isn't kept in a field, so
            // hiding this one leaves that one as it is. The texts of both are in claimTexts.
            claimButton = ClaimButton(ui).Object;
        }).Named("First Page").Hidden();
        FadesIn(firstPanel);
    }

    void LayEndPage(Ui ui) => endPanel = ui.Box("End Page", () =>
    {
        endGameGoldMultiplierButton = EndGameGoldMultiplierButton.Build(ui);
        ButtonRow(ui, () =>
        {
            enterDungeonButtonUi = EnterDungeonButtonUi.Build(ui, "Again", OnClickRestart).Wide(204);
            restartButton = enterDungeonButtonUi.normalGoButton.SaysWhy("Go back to the camp first");
            campButton = ui.Button("BaseCamp", OnClickCamp, Theme.Travel, height: 52).Object;
        });
    }).Fill().Hidden();

    /// <summary>Keeps the cards above the buttons and the offer.</summary>
    void MakeRoomForOffer()
    {
        // The offer's position is taken as its middle, so half its height is added to get the
        // upper edge: at 110 with a height of 40, the cards stay above 130. Without an offer, they
        // stay above the 76 units of the buttons.
        var offer = endGameGoldMultiplierButton.button;
        dungeonClearLootMenu.KeepFree(offer.ActiveSelf ? offer.Rect.AnchoredPosition.Y + offer.Rect.Height / 2 : Buttons);
    }

    /// <summary>Builds a button to claim the loot. The first page and the summary have one each.</summary>
    Button ClaimButton(Ui ui) => ui.Button("", OnClickClaimLoot, Theme.Confirm, height: 52, more: () =>
        claimTexts.Add(ui.Localized(Text.Value.Sized(23)))).Named("Claim loot").Wide(226);

    /// <summary>
    /// Starting 15 units up and 52 high, the row ends at 67 and so stays within Buttons.
    /// </summary>
    static RectTransform ButtonRow(Ui ui, Action build) => ui.Row(build, gap: 8, name: "Buttons").Bottom(52, up: 15, aside: 12);

    static void FadesIn(SceneObject part, float delay = 0)
    {
        // The group lets a single opacity fade the part together with its children.
        part.Add<CanvasGroup>();
        part.Add<TweenComponent>(fade => (fade.target, fade.from, fade.to, fade.delay, fade.duration) = (TweenTarget.Fade, 0, 1, delay, .25f));
    }
}
