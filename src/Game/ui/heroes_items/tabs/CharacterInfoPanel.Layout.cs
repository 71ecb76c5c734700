namespace Game;

partial class CharacterInfoPanel
{
    public const float Height = 68;

    /// <summary>Below the wallet, clear of the way back.</summary>
    public static CharacterInfoPanel Build(Ui ui) => ui.Part<CharacterInfoPanel>("Hero Header", head =>
    {
        ui.Row(() =>
        {
            ui.Box("Class", () =>
            {
                ui.Layer(Pieces.Medallion(Theme.Edge.Lighter(.2f), Theme.Inset), "Field");
                head.characterClassIcon = ui.Picture(Signs.Sword).At(Anchor.MiddleCenter, 0, 0, 15, 15);
            }).Wide(26).Tall(26);
            head.characterNameText = ui.Label("", Text.Title.Sized(27)).Named("Name");
        }, name: "Title").Top(28, aside: 56);
        head.characterRarityClassCustomLocalizedText = ui.Localized(Text.Label.Sized(16)).Named("Kind").Top(16, down: 28, aside: 56);

        head.xpPanel = ui.Part<XpPanel>("Experience", bar =>
            bar.slider = ui.Bar(Theme.Travel.Shade(.85f), 15, bar.xpText = ui.Label("", Text.Small.Of(Theme.White))).Fill())
                .At(Anchor.UpperCenter, -12, 48, 160, 15);
        ui.Box("Level", () =>
        {
            head.characterRarityLevelBadge = ui.Layer(null, "Badge");
            head.characterLevelText = ui.Label("", Text.Value.Sized(16)).Fill(new(6, 6, 0, 3));
        }).At(Anchor.UpperCenter, -103, 39, 34, 34);
        head.rarityMaxLevelBackgrounds = Rarities.Each<Sprite>(static rarity =>
            Pieces.Tag(HasLightField(rarity) ? Theme.RarityText[(int)rarity] : Theme.Rarity[(int)rarity].Shade(.55f)));
        ui.Box("Highest Level", () =>
        {
            head.maxLevelBackground = ui.Layer(null, "Field");
            head.characterMaxLevelText = ui.Localized(Text.Small.Sized(12)).Fill(new(2, 2, 0, 0));
            head.characterMaxLevelText.tmpUi!.WithoutOutline();
        }).At(Anchor.UpperCenter, 96, 48, 50, 15);
    }).Top(Height, down: TopPanel.Height - 2);
}
