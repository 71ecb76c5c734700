/*
 * Builds the header with the hero's class, name, rarity, level and experience. The pictures and
 * texts start empty or with a placeholder, and CharacterInfoPanel.Init fills them for each hero,
 * so the header can be built once and reused.
 */
namespace Game;

partial class CharacterInfoPanel
{
    public const float Height = 68;

    /// <summary>Builds the header below the wallet. Its texts leave room for the back button.</summary>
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

        // The label is created and stored while the arguments of Bar are evaluated, so xpText is
        // already set when the slider is made.
        head.xpPanel = ui.Part<XpPanel>("Experience", bar =>
            bar.slider = ui.Bar(Theme.Travel.Shade(.7f), 18, bar.xpText = ui.Label("", Text.Label.Of(Theme.White))).Fill())
                .At(Anchor.UpperCenter, -12, 46, 160, 18);
        ui.Box("Level", () =>
        {
            head.characterRarityLevelBadge = ui.Layer(null, "Badge");
            head.characterLevelText = ui.Label("", Text.Value.Sized(16)).Fill(new(6, 6, 0, 3));
        }).At(Anchor.UpperCenter, -103, 38, 34, 34);
        // Init picks a background with (int)rarity as the index, so this list must follow the
        // numeric order of the rarities. HasLightField also decides the text colour there; both
        // must use the same test to keep dark text on light fields.
        head.rarityMaxLevelBackgrounds = Rarities.Each<Sprite>(static rarity =>
            Pieces.Tag(HasLightField(rarity) ? Theme.RarityText[(int)rarity] : Theme.Rarity[(int)rarity].Shade(.42f)));
        ui.Box("Highest Level", () =>
        {
            head.maxLevelBackground = ui.Layer(null, "Field");
            head.characterMaxLevelText = ui.Localized(Text.Small).Fill(new(2, 2, 0, 0));
            head.characterMaxLevelText.tmpUi!.WithoutOutline();
        }).At(Anchor.UpperCenter, 98, 47, 53, 16);
    }).Top(Height, down: TopPanel.Height - 2);
}
