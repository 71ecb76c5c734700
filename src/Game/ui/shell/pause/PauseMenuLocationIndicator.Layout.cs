namespace Game;

partial class PauseMenuLocationIndicator
{
    public static PauseMenuLocationIndicator Build(Ui ui) => ui.Part<PauseMenuLocationIndicator>("Location", card =>
    {
        (card.stageBgNormal, card.stageBgMainQuest, card.stageBgOfflineEarnings) = (Field(0x4a6884), Field(0x96681c), Field(0x5a30a8));
        (card.stageBgInvasion, card.stageBgNotCompleted) = (Field(0x9c2830), Field(0x504c58));
        card.stageBg = ui.Shade(card.stageBgNormal);
        card.accent = ui.Shade(Pieces.Bar(Theme.White)).Bottom(6, up: 4, aside: 8).Object;
        card.normalIcon = Icon(ui, "Sword");
        card.mainQuestIcon = Icon(ui, "Scroll");
        card.offlineIcon = Icon(ui, "Coins");
        card.invasionIcon = Icon(ui, "Skulls");
        card.dungeonName = ui.Localized(Text.Heading, alignment: Anchor.MiddleLeft).Fill(new(76, 10, 6, 42));
        card.BuildTiers(ui);
    }).Tall(100);

    void BuildTiers(Ui ui)
    {
        (mapDetailsTierIndicatorLocked, mapDetailsTierIndicatorUnlocked) =
            (Pieces.Medallion(Theme.Edge, Theme.Inset), Pieces.Medallion(Theme.Quiet, Theme.Panel));
        (mapDetailsTierIndicatorCompleted, mapDetailsTierIndicatorInvaded) =
            (Pieces.Medallion(Theme.Cream, Theme.Gold), Pieces.Medallion(Theme.Worse, Theme.Danger));
        var row = ui.Row(() =>
        {
            foreach (string numeral in (string[])["I", "II", "III"])
            {
                var mark = ui.Picture(mapDetailsTierIndicatorLocked, 25).Named("Tier " + numeral);
                ui.Within(mark.Transform, () =>
                {
                    ui.Picture(Signs.Lock, colour: Theme.Edge.Lighter(.3f)).Fill(new(6));
                    ui.Label(numeral, Text.Small).Fill().WithoutOutline();
                });
                tierIndicators.Add(mark.Object);
            }
        }, name: "Tiers").At(76, 59, 87, 25);
        uiToCloseForOfflineEarnings = [row.Object];
    }

    static SceneObject Icon(Ui ui, string model) => ui.Picture(new ModelSprite(model), outline: 1.5f).At(8, 15, 62, 62).Object;

    static Piece Field(uint colour) => new("Field",
        new(new(-1.5f), 11, Theme.Ink),
        new(default, 10, Colour.Hex(colour).Lighter(.25f)),
        new(new(1.5f), 8.5f, Colour.Hex(colour), Colour.Hex(colour).Shade(.5f)));
}
