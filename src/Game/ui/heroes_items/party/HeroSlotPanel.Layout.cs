namespace Game;

partial class HeroSlotPanel
{
    /// <summary>Size of a slot. Three slots fill a row of the screen.</summary>
    public const float Width = 122, Height = 156;

    public static HeroSlotPanel Build(Ui ui, bool canBeEmptied = false) => ui.Part<HeroSlotPanel>("Hero Slot", slot =>
    {
        const float Edge = 2.6f, Band = 54;
        var plain = GameConstants.Instance.characterSlotRarityOutlineAndAccentsNormal;
        (slot.defaultOutline, slot.defaultBackground, slot.defaultAccent) = (plain.outline, Pieces.CardField(Theme.Inset), plain.accent);
        slot.button = Ui.Pressable(slot, slot.OnClick);
        slot.selectionOverlay = ui.Layer(Pieces.Halo, "Focus").Hidden();
        slot.outlineImg = ui.Shade(slot.defaultOutline).Named("Outline");
        slot.backgroundImg = ui.Layer(slot.defaultBackground, "Background");
        // The portrait is square. If it were taller, the band below would cover the hero's chin.
        ui.Box("Hero", () =>
        {
            slot.characterAddressableImage = ui.LoadedPicture("Portrait").Fill();
            ui.Layer(Pieces.CardBand, "Class Field").At(-7.5f, 11, 21, 21);
        }).Fill(new(13, 13, 4, Band + 2));
        slot.characterImg = slot.characterAddressableImage.image;
        slot.gradient = ui.Layer(Pieces.CardFoot, "Band").Bottom(Band, up: Edge, aside: Edge).Object;
        slot.plusIcon = ui.Picture(Signs.Plus, colour: Theme.Better, outline: 1.6f).At(Anchor.MiddleCenter, 0, -22, 40, 40).Object;
        slot.accentLImg = ui.Picture(slot.defaultAccent).At(Anchor.LowerLeft, -4, Band - 4, 12, 12);
        slot.accentRImg = ui.Picture(slot.defaultAccent).At(Anchor.LowerRight, -4, Band - 4, 12, 12);
        // The class icon is placed below the upper left corner, which is reserved for badges.
        slot.classIcon = ui.Picture(Signs.Sword).Named("Class").At(8, 17.5f, 16, 16);
        slot.heroInfoCustomLocalizedText = ui.Localized(Text.Label.Of(Theme.White).Sized(14)).Named("Kind").Bottom(30, up: 24, aside: 6);
        slot.heroPowerText = ui.Label("", Text.Gold).Named("Power").Bottom(18, up: 6, aside: 6);

        slot.notificationUI_Inventory = NotificationUI_Inventory.Build(ui, BadgeCorner(ui, "New Items"), EquipmentPanel.Slots);
        slot.notificationUI_Inventory.notificationTypes.Add(InGameNotificationType.SkillPointAvailable);
        slot.notificationNewCharacter = NotificationUI.Build(ui, BadgeCorner(ui, "New Heroes"), InGameNotificationType.NewCharacter);
        if (canBeEmptied)
            slot.removeButton = ui.SignButton(Signs.Minus, slot.OnClickRemove, size: 27)
                .SaysWhy("Heroes can't leave the party yet").Named("Remove").At(Anchor.UpperRight, 4, 5, 27, 27).Object;
    }).Wide(Width).Tall(Height);

    /// <summary>Builds an object for one badge in the upper left corner. The two badges are hidden separately.</summary>
    static CanvasGroup BadgeCorner(Ui ui, string name) => ui.Part<CanvasGroup>(name, static _ => { }, hidden: true).At(0, 0, 14, 14);
}
