namespace Game;

partial class ChapterInfoPanel
{
    /// <summary>Width of the card's content, in canvas units.</summary>
    internal const float Inner = 364;

    const float Up = 7;

    /// <summary>Border of the card. It is white, because it is tinted in a colour that depends on the dungeon.</summary>
    static readonly Piece Rim = new("Rim", new(new(-1.5f), 16, Theme.Ink), new(default, 15, Colour.White));

    /// <summary>Background of the card. It is white, because it is tinted in a colour that depends on the dungeon.</summary>
    static readonly Piece Field = new("Field", new Field(new(2.2f), 13, Colour.White, Colour.White.Shade(.72f)));

    /// <summary>Background of a sunken field, which fits a card of any colour.</summary>
    internal static readonly Piece Well = new("Well", new Field(default, 9, Theme.Ink.Cover(.55f)));

    public static ChapterInfoPanel Build(Ui ui, MapHeroSelectPanel heroSelect) => ui.Part<ChapterInfoPanel>("Chapter Info Panel", card =>
    {
        card.mapHeroSelectPanel = heroSelect;
        (card.accent, card.panelBg) = (ui.Shade(Rim), ui.Shade(Field));
        ui.Column(() =>
        {
            card.BuildHeading(ui);
            card.uiToCloseForOfflineEarnings.Add(ui.Row(() =>
            {
                card.BuildTiers(ui);
                card.chapterInfoPanelQuestUi = ChapterInfoPanelQuestUi.Build(ui).Wide();
            }, name: "Progress").Tall(29).Object);
            card.mapEnemiesInfoUi = MapEnemiesInfoUi.Build(ui).Tall(116);
            card.mapLootIndicatorsUi = MapLootIndicatorsUi.Build(ui).Tall(121);
            card.BuildButtons(ui);
        }, gap: 7).Fill(new(11, 11, 11, 10));
        card.invasionExtraLootImage = ui.Box("More Loot", () =>
        {
            ui.Layer(Pieces.Banner(Theme.Danger), "Field");
            ui.Picture(Signs.Skull, outline: 1).At(Anchor.MiddleLeft, 9, 0, 16, 16);
            card._invasionText = ui.Localized(Text.Label.Of(Theme.White)).Fill(new(28, 8, 0, 0));
        }).At(12, -21, 168, 26).Object;
        card.closeButton = ui.Cross(card.Object).At(Anchor.UpperRight, 6, -32, 38, 39);
        foreach (var (id, height) in (ReadOnlySpan<(string, float)>)[(NormalTween, Height), (ExpeditionTween, ExpeditionHeight)])
        {
            card.Object.Add<TweenComponent>(rise =>
            {
                (rise.id, rise.target, rise.from, rise.to) = (id, TweenTarget.Move, new Vector2(0, -height - 40), new Vector2(0, Up));
                (rise.ease, rise.playsWhenEnabled) = (Ease.OutCubic, false);
            });
        }
    }, hidden: true).At(Anchor.LowerCenter, 0, Up, Inner + 22, Height);

    void BuildHeading(Ui ui) => ui.Row(() =>
    {
        (stageBgNormal, stageBgMainQuest) = (Band(0x3c5a80), Band(0x9a6a1c));
        (stageBgOfflineEarnings, stageBgNotCompleted) = (Band(0x6234b4), Band(0x5c5866));
        ui.Box("Name", () =>
        {
            stageBg = ui.Layer(stageBgNormal, "Band");
            mainQuestIcon = Icon("Scroll");
            offlineIcon = Icon("ExpeditionPicture");
            normalIcon = Icon("Sword");
            dungeonName = ui.Localized(Text.Heading.Sized(20), alignment: Anchor.MiddleLeft).Fill(new(48, 6, 2, 2));
        }).Wide();
        ui.Box("Rating", () =>
        {
            ui.Layer(Well, "Field");
            ui.Label("Recommended", Text.Small.Sized(12)).Top(14, down: 6, aside: 3);
            requiredRating = ui.Label("", Text.Gold.Sized(23)).Bottom(26, up: 5, aside: 4);
        }).Wide(82);

        static Piece Band(uint colour) => Pieces.PanelOf(Colour.Hex(colour), Colour.Hex(colour).Lighter(.35f));

        SceneObject Icon(string model) => ui.Picture(new ModelSprite(model), outline: 1.4f).At(Anchor.MiddleLeft, 5, 0, 40, 40).Object;
    }, name: "Heading").Tall(52);

    void BuildTiers(Ui ui)
    {
        (mapDetailsTierIndicatorLocked, mapDetailsTierIndicatorUnlocked) = (Pieces.Tag(Colour.Hex(0x2a2638)), Pieces.Tag(Theme.Plain));
        (mapDetailsTierIndicatorCompleted, mapDetailsTierIndicatorInvaded) = (Pieces.Tag(Theme.Better), Pieces.Tag(Theme.Danger.Shade(.72f)));
        var caption = ui.Localized(Text.Label);
        caption.Apply(LocalizationTable.General, "Tier");
        for (int tier = 1; tier <= 3; tier++)
        {
            var plate = ui.Picture(mapDetailsTierIndicatorLocked, 25).Wide(28).Named($"Tier {tier}");
            ui.Within(plate.Transform, () =>
            {
                ui.Picture(Signs.Lock, colour: Theme.Edge.Lighter(.3f)).Fill(new(6));
                ui.Label("", Text.Value).WithoutOutline().Fill().Text = tier.ToString().ConvertToRomanNumeral();
            });
            tierIndicators.Add(plate);
            // The fields look like tabs, but only show the state of each tier. A tap on them shows a hint.
            Ui.Pressable(plate, () => Excuse.Show(plate, new(LocalizationTable.UI,
                EventManager.IsTierUnlocked(2) ? "Change the tier on the map of all islands" : "No higher tier is open yet")));
            plate.CatchesPointer = true;
        }
    }

    void BuildButtons(Ui ui) => ui.Row(() =>
    {
        partyButton = ui.Button("Party", OnClickSelectHeroes, Theme.Travel, Signs.Helm, 50).Wide(share: 1);
        enterButton = ui.Button("ENTER", OnClickEnterDungeon, Theme.Confirm, height: 50).Wide(share: 1.8f).SaysWhy("Your party needs a hero");
        uiToCloseForOfflineEarnings.Add(enterButton.Object);
    }, name: "Buttons").Tall(50);
}
