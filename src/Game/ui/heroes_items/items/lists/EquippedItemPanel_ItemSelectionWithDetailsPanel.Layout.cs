/*
 * Lays out the details of the selected item: its picture and texts, the affixes, the upgrade
 * controls and a row of buttons. Build creates the component and calls Lay, which uses LayItem for
 * the top part. These methods only create the parts and keep them in fields; Init later fills in
 * what depends on the item.
 */
namespace Game;

partial class EquippedItemPanel_ItemSelectionWithDetailsPanel
{
    /// <summary>Builds the details of the selected item. They are as high as their content, and hidden while no row is selected.</summary>
    internal static EquippedItemPanel_ItemSelectionWithDetailsPanel Build(Ui ui, LockedButton? forgeEntry) =>
        ui.Part<EquippedItemPanel_ItemSelectionWithDetailsPanel>("Selection Details", details =>
        {
            (details.craftingPanelLockedButton, details.itemUpgradeUi) = (forgeEntry, details.Object.Add<ItemUpgradeUi>());
            details.Object.Add<LineGroup>(static column => column.IsVertical = true);
            // The column is a child of the component's object. Hiding it leaves the component
            // enabled, so it still receives the selection that shows the column again.
            details.panel = ui.Column(() => details.Lay(ui), padding: new(Theme.Margin, Theme.Margin, 12, 11), name: "Panel").Hidden();
        });

    void Lay(Ui ui)
    {
        ui.Shade(Pieces.Sheet);
        accentGradient = ui.Layer(Pieces.Wash, "Wash").Top(110, down: 1.5f, aside: -8.5f);
        ui.Box("Item", () => LayItem(ui)).Tall(88);
        // Keeps the object of the column around the text, so that SetBonusText can swap the whole
        // section for the placeholder.
        bonusText = ui.Column(() =>
            bonusLocalizedText = ui.Localized(Text.Sentence.Of(Theme.White), alignment: Anchor.UpperLeft), name: "Affixes").Object;
        placeholderText = ui.Label("No affixes. Rarer items have them.", Text.Sentence.Sized(14)).Object;
        itemUpgradeUi.Lay(ui);
        ui.Row(() =>
        {
            // The objects of "Equip" and "Forge" are kept because UpdateUi and Init hide them
            // separately. "Details" shows whenever the panel does.
            equipButton = ui.Button("Equip", OnClickEquip, Theme.Confirm, height: 40).Object;
            ui.Button("Details", OnClickItemDetails, Theme.Travel, Signs.Search, 40);
            forgeButton = ui.Button("Forge", GoToForge, Theme.Spend, Signs.Hammer, 40).Object;
        }, name: "Buttons");
    }

    /// <summary>
    /// SetImages indexes both rarity lists with (int)rarity, so their order must match the values
    /// of the enum.
    /// </summary>
    void LayItem(Ui ui)
    {
        // Left edge of the texts, 9 to the right of the picture, which is 88 wide. From the top,
        // the name takes 0 to 23, the kind 23 to 40 and the stats 41 to 65.
        const float Words = 97;
        (rarityBgs, rarityAccents) =
            (Rarities.Each(static rarity => rarity.Frames().background), Rarities.Each(static rarity => rarity.Frames().outline));
        ui.Box("Picture", () =>
        {
            accent = ui.Layer(null, "Frame");
            background = ui.Layer(null, "Background");
            uiShing = background.Object.Add<ShineEffect>(static shine => shine.Pause = -1);
            addressableImage = ui.LoadedPicture().Fill(new(4)).Bounces(1.3f);
            // PlayItemEffects restarts this tween without a null check, so the picture's object
            // must have one.
            itemImageTween = addressableImage.Get<TweenComponent>()!;
            elementImg = ui.Picture(null).Named("Element").At(Anchor.LowerRight, 2, 2, 24, 24);
            salvageLockedIndicator = ui.Picture(Signs.Lock, outline: 1.2f).At(6, 6, 16, 16).Object;
        }).At(0, 0, 88, 86);
        nameText = ui.Localized(Text.Heading, alignment: Anchor.MiddleLeft).Named("Name").Fill(new(Words, 58, 0, 65));
        levelText = ui.Label("", Text.Label.Of(Theme.White), Anchor.MiddleRight).Named("Level").At(Anchor.UpperRight, 0, 0, 58, 23);
        customLocalizedText = ui.Localized(Text.Label, alignment: Anchor.MiddleLeft).Named("Kind").Fill(new(Words, 0, 23, 48));
        statsText = ui.Label("", Text.Heading, Anchor.MiddleLeft).Named("Stats").Fill(new(Words, 0, 41, 23));
        upgrateText = ui.Label("", Text.Gold.Sized(14), Anchor.MiddleLeft).Named("Enhancement").At(Anchor.LowerLeft, Words - 3, 0, 110, 25);
        ui.Box("Wearer", () => selectedText = LayWornMarks(ui)).At(Anchor.LowerRight, 0, 4, 100, 17);
    }
}
