/*
 * Builds the controls of the item details and stores them in the fields that the rest of the class
 * writes to, so the layout must be finished before the first Init. Build and BuildForResults both
 * go through Lay, which stacks the rows from top to bottom and returns the close button. Controls
 * that are built later lie in front of earlier ones in the same box. Slides and Tween only attach
 * animations under text ids; Move starts them by the same ids when the hero puts the item on or
 * takes it off.
 */
namespace Game;

partial class ItemDetailsPanel
{
    /// <summary>
    /// PictureHeight also sets the size of the square that holds the item's picture: 184 - 2 = 182
    /// on each side.
    /// </summary>
    const float WindowWidth = 372, PictureHeight = 184;

    /// <param name="closed">Called when the player closes the details.</param>
    public static ItemDetailsPanel Build(Ui ui, Action closed, LockedButton? forgeEntry) => ui.Popup<ItemDetailsPanel>("Item Details Panel", view =>
    {
        // SetButtons reads this through LeadsToForge to decide whether the forge buttons are
        // shown.
        view.craftingPanelLockedButton = forgeEntry;
        view.Lay(ui).Get<Button>()!.Clicked.Bind(closed);
    }, WindowWidth, hidden: true);

    /// <summary>
    /// Builds details without buttons, to show a result of the forge. Fill them with <see cref="Init(Item, ItemDetailsPanelOpenState)"/>.
    /// </summary>
    /// <param name="more">Builds more controls below the item, such as a text about the result.</param>
    public static ItemDetailsPanel BuildForResults(Ui ui, string name, Action? more = null) => ui.Popup<ItemDetailsPanel>(name, view =>
    {
        // The close button that Lay returns isn't bound here, since this variant has no callback
        // for closing.
        view.Lay(ui);
        // These rows are built and then hidden, not left out, because the shared methods still
        // write to controls in them: SetImage sets lockToggle, which lies in the button row. The
        // Init for results never activates them again.
        foreach (var part in (ReadOnlySpan<SceneObject>)[view.itemUpgradeUi.Object, view.heroBlock, view.buttonBlock])
            part.SetActive(false);
        // Runs after Lay, so that the extra controls come below the rows of the item.
        more?.Invoke();
    }, WindowWidth, hidden: true);

    ClosePanelButton Lay(Ui ui)
    {
        // The window must already have a LineGroup at this point, because its padding and spacing
        // are set without a null check.
        var window = ui.Here.Object.Get<LineGroup>()!;
        (window.Padding, window.Spacing) = (new(14, 14, 5, 16), Theme.Gap);
        // Puts the window slightly below the middle of the screen, so that the wallet stays visible.
        ui.Here.AnchoredPosition = new(0, -TopPanel.Height / 2);

        ui.Box("Picture", () => LayPicture(ui)).Tall(PictureHeight);
        ui.Column(() =>
        {
            itemNameText = ui.Localized(Text.Title.Sized(28)).Named("Name");
            itemTypeText = ui.Localized(Text.Label.Sized(16)).Named("Kind");
        }, gap: 1);
        ui.Row(() =>
        {
            rarityBgColor = ui.Layer(null, "Tint");
            (stats1, statImage1, stat1NameText, stat1ValueText) = StatField(ui, "First Stat");
            (stats2, statImage2, stat2NameText, stat2ValueText) = StatField(ui, "Second Stat");
        }, name: "Stats").Tall(34);
        // bonusText is the whole column and bonusLocalizedText the text inside it. SetTexts hides
        // the column when there are no affixes to show, so that its padding takes no space either.
        bonusText = ui.Column(() => bonusLocalizedText = ui.Localized(Text.Sentence.Of(Theme.White), alignment: Anchor.UpperLeft),
            padding: new(4, 4, 0, 4), name: "Affixes").Object;
        itemUpgradeUi = ui.Part<ItemUpgradeUi>("Enhancement", widget => widget.Lay(ui).Fill()).Tall(76);
        heroBlock = ui.Box("Hero", () => LayHeroStats(ui)).Tall(46).Object;
        buttonBlock = ui.Row(() => LayButtons(ui), name: "Buttons").Tall(48).Object;
        return ui.WindowCloser(Object);
    }

    void LayPicture(Ui ui)
    {
        // The side margins of -9 let the field reach into the window's side padding of 14, which
        // leaves 5 on each side.
        ui.Box("Field", () =>
        {
            background = ui.Layer(null, "Background");
            // The mask is on the outer box, which stays in place, while thisItemPanel moves inside
            // it. It cuts off the rays, which are 430 wide and so larger than the window.
            ui.Box("Light", () => thisItemPanel = ui.Box("This Item", () =>
            {
                rays = ui.Rays(Theme.Gold, glow: .2f).At(Anchor.MiddleCenter, 0, 0, 430, 430);
                itemAddressableImage = ui.LoadedPicture().Fill().Bounces(1.08f);
            }).At(Anchor.MiddleCenter, 0, 0, PictureHeight - 2, PictureHeight - 2).Object).Fill(new(2)).Object.Add<RectMask>();
            accentL = ui.Picture(null).At(Anchor.MiddleLeft, -11, 0, 16, 40);
            accentR = ui.Picture(null).At(Anchor.MiddleRight, -11, 0, 16, 40);
        }).Fill(new(-9, -9, 0, 0));

        // The outer box holds the position and the card inside it rests at zero. The animations
        // end at zero and PutPartsBack resets to zero, so a card placed directly at 6, 4 would
        // lose its place. The separator is nested for the same reason.
        ui.Box("Worn Item", () => compareItemPanel = ui.Box("Card", () =>
        {
            ItemCardUi.Build(ui).Fill();
            ui.Label("Equipped", Text.Small.Of(Theme.White)).Bottom(14, up: -17);
        }).Fill().Hidden()).At(Anchor.MiddleLeft, 6, 4, ItemCardUi.Width, ItemCardUi.Height);
        ui.Box("Separator", () => compareSeperator = ui.Picture(Signs.Forward, outline: 1.4f).Fill().Hidden())
            .At(Anchor.MiddleLeft, 106, 4, 24, 24);
        // In the names of these animations, "In" and "Out" refer to the viewed item: it moves in to the middle, or out to the side. The
        // card of the worn item appears with "Out" and disappears with "In".
        Slides(compareItemPanel, comes: "ItemCardMoveOut", goes: "ItemCardMoveIn", new(70, 0));
        // Moves less far than the card, 30 instead of 70, but in the same direction and at the
        // same time.
        Slides(compareSeperator, comes: "SeperatorMoveOut", goes: "SeperatorMoveIn", new(30, 0));
        // This part never fades, but PutPartsBack sets the opacity of each moving part and needs a
        // CanvasGroup on it.
        thisItemPanel.Add<CanvasGroup>();
        // Slides isn't used here, because the viewed item must stay visible in both directions. It
        // only moves between the middle and 62.9 to the right.
        Tween(thisItemPanel, "ItemPanelMoveIn", TweenTarget.Move, new Vector2(BesideWornItem, 0), Vector2.Zero);
        Tween(thisItemPanel, "ItemPanelMoveOut", TweenTarget.Move, Vector2.Zero, new Vector2(BesideWornItem, 0));

        levelText = ui.LevelTag(0, 0).At(-2, 7, 60, 26);
        levelText.Size = 16;
        // Dark fields behind the enhancement level and the class, because a wide picture can reach behind these texts.
        ui.Layer(Pieces.CardBand, "Enhancement Field").At(Anchor.LowerRight, -2, 6, 82, 28);
        ui.Layer(Pieces.CardBand, "Class Field").At(62, 7, 72, 26);
        enhanceText = ui.Label("", Text.Gold).Named("Enhancement Level").At(Anchor.LowerRight, 2, 6, 78, 32);
        ui.Box("Element", () => elementImgs = ui.ElementMarks()).At(Anchor.UpperRight, 0, 36, 32, 32);
        classText = ui.Localized(Text.Label.Of(Theme.Cream)).Named("Class").At(65, 11, 66, 18);
        (equippedSprite, onOtherHeroSprite) = (Pieces.Tag(Theme.Confirm), Pieces.Tag(Theme.Plain));
        // SetEquipIndicator swaps this sprite, depending on whether this hero or another one wears
        // the item.
        equippedIndicatorImage = ui.Picture(equippedSprite).Named("Wearer").At(Anchor.LowerCenter, 0, -3, 112, 19);
        ui.Within(equippedIndicatorImage.Transform, () => equippedText = ui.Localized(Text.Small.Of(Theme.White)).Fill(new(3, 3, 0, 0)));
        // The text lies inside the picture, so this one object shows or hides both.
        equippedIndicator = equippedIndicatorImage.Hidden();
    }

    /// <summary>
    /// Returns the whole field first, so that the caller can hide a stat together with its icon and
    /// texts. The locals are filled while Row runs its callback, and are read only after that.
    /// </summary>
    static (SceneObject, Image, CustomLocalizedText, Label) StatField(Ui ui, string name)
    {
        (Image icon, CustomLocalizedText word, Label value) = (null!, null!, null!);
        var field = ui.Row(() =>
        {
            ui.Layer(Pieces.Inset, "Field");
            icon = ui.Picture(Signs.Sword, 17, outline: 1);
            word = ui.Localized(Text.Label);
            value = ui.Label("", Text.Value.Sized(20), Anchor.MiddleRight).Wide();
        }, gap: 5, new(8, 8, 0, 0), name).Wide();
        return (field.Object, icon, word, value);
    }

    /// <summary>
    /// The comparison and the "worn" message fill the same place. SetPanels shows one of them, and
    /// the animations exchange them.
    /// </summary>
    void LayHeroStats(Ui ui)
    {
        Label Box(string caption)
        {
            Label value = null!;
            ui.Box(caption, () =>
            {
                ui.Layer(Pieces.Inset, "Field");
                ui.Label(caption, Text.Small).Top(14, down: 5, aside: 3);
                value = ui.Label("", Text.Value).Bottom(20, up: 4, aside: 3);
            }).Wide();
            return value;
        }

        // The labels are handed to the StatsItemComparePanel component, which CompareHeroStats
        // later looks up on this same object.
        statsComparePanel = ui.Part<StatsItemComparePanel>("With This Item", stats => ui.Row(() =>
        {
            stats.totalPowerText = Box("Hero's power");
            (stats.damageText, stats.healthText, stats.defenceText) = (Box("Damage"), Box("Health"), Box("Defence"));
        }, gap: 4).Fill()).Fill().Object;
        equippedPanel = ui.Row(() =>
        {
            ui.Layer(Pieces.PanelOf(Theme.Confirm.Shade(.3f), Theme.Confirm.Shade(.7f)), "Field");
            ui.Picture(Signs.Check, 20, Theme.Better, outline: 1.2f);
            ui.Label("Equipped by this hero", Text.Value.Sized(19));
        }, name: "Worn").Fill().Object;
        // The two parts leave to opposite sides, the comparison to the left and the message to the
        // right, so they seem to push each other away.
        Slides(statsComparePanel, comes: "StatsPanelMoveIn", goes: "StatsPanelMoveOut", new(-40, 0));
        Slides(equippedPanel, comes: "EquippedPanelMoveIn", goes: "EquippedPanelMoveOut", new(40, 0));
    }

    void LayButtons(Ui ui)
    {
        // "Equip" is built second to lie in front. SetButtons disables it when the item doesn't
        // fit the hero.
        ui.Box("Wearing", () =>
        {
            unequipButton = ui.Button("Unequip", OnClickUnequip, height: 48).Fill().Object;
            equipButton = ui.Button("Equip", OnClickEquip, Theme.Confirm, height: 48).SaysWhy("ForAnotherClass").Fill().Object;
        }).Wide();
        // SetButtons hides this box as the parent of forgeButton_2, so the buttons must remain its
        // direct children. The front button is built last.
        ui.Box("To the Forge", () =>
        {
            forgeButton_2 = ui.Button("Forge", OnClickGoToForge, Theme.Spend, Signs.Hammer, 42).Fill().Object;
            forgeButton_1 = ui.Button("Forge", OnClickGoToForge, Theme.Spend, Signs.Hammer, 42).Fill().Object;
        }).Wide(116);
        // SetPanels hides this box as the parent of lockToggle, so nothing may be put between the
        // two.
        ui.Box("Lock Block", () => lockToggle = ui.Tick("Lock", OnLockToggleValueChanged, Theme.Progress, () =>
            ui.Picture(Signs.Lock, outline: 1.2f).At(Anchor.MiddleCenter, 0, -1.5f, 23, 23)).Fill()).Wide(48);
        // Only the front buttons move. They sink by 16 while they fade, which uncovers the buttons
        // behind them.
        Slides(equipButton, comes: "EquipButtonMoveIn", goes: "EquipButtonMoveOut", new(0, -16));
        Slides(forgeButton_1, comes: "ForgeButtonMoveIn", goes: "ForgeButtonMoveOut", new(0, -16));
    }

    /// <summary>
    /// Adds two animations to a part: one moves it in from <paramref name="away"/> and fades it in, the other does the reverse.
    /// </summary>
    static void Slides(SceneObject part, string comes, string goes, Vector2 away)
    {
        // The fade and PutPartsBack both work on the opacity of this group.
        part.Add<CanvasGroup>();
        // The move and the fade share one id, so Move starts them together.
        Tween(part, comes, TweenTarget.Move, away, Vector2.Zero);
        Tween(part, comes, TweenTarget.Fade, 0, 1);
        // The part is deactivated once it has faded out. Move skips inactive parts, so a part must
        // be activated before it can slide in again, as ActivateAllButtons does for the buttons.
        Tween(part, goes, TweenTarget.Move, Vector2.Zero, away);
        Tween(part, goes, TweenTarget.Fade, 1, 0).hidesAtEnd = true;
    }

    /// <summary>
    /// Nothing plays when a part is merely enabled, because opening the panel enables parts without
    /// a change of wearer. The common duration keeps parts that move together in step.
    /// </summary>
    static TweenComponent Tween(SceneObject part, string id, TweenTarget target, TweenValue from, TweenValue to) => part.Add<TweenComponent>(tween =>
        (tween.id, tween.target, tween.from, tween.to, tween.duration, tween.playsWhenEnabled) = (id, target, from, to, .25f, false));
}
