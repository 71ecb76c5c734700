namespace Game;

partial class EquipmentSlotButton
{
    static readonly Colour EmptyInk = Theme.Edge.Lighter(.12f);

    /// <summary>
    /// Builds the button. For a hero's slot, it has a badge for new items. Without a slot, the button is for the forge, or only shows an
    /// item.
    /// </summary>
    public static EquipmentSlotButton Build(Ui ui, EquipmentSlotType slot = EquipmentSlotType.NA, float size = 64) =>
        ui.Part<EquipmentSlotButton>(slot == EquipmentSlotType.NA ? "Item Slot" : $"{slot} Slot", it =>
        {
            (it.itemType, it.lockIcon, it.plusIcon, it.images) = (slot, Signs.Lock, Signs.Plus, [Signs.Shield, Signs.Sword, Signs.Sparkle]);
            (it.outlineDefault, it.backgroundDefault) = (Pieces.CardFrame(Theme.Edge), Pieces.CardField(Theme.Inset));
            it.outline = ui.Shade(it.outlineDefault);
            it.background = ui.Shade(it.backgroundDefault);
            it.accentL = ui.Picture(null).At(Anchor.MiddleLeft, -3.5f, 0, 10, 10);
            it.accentR = ui.Picture(null).At(Anchor.MiddleRight, -3.5f, 0, 10, 10);
            it.accentL.IsEnabled = it.accentR.IsEnabled = false;
            it.emptyIcon = ui.Picture(EmptySign(slot), colour: EmptyInk).Fill(new(size * .27f));
            ui.Box("Item", () => it.itemAddressableImage = ui.LoadedPicture().Fill()).Fill(new(5, 5, 3, 8)).Hidden();
            it.levelText = ui.LevelTag(0, 0).At(Anchor.LowerLeft, 3, 3, 38, 15);
            it.levelText.Size = 12;
            it.levelText.Hidden();
            ui.Box("Element", () => it.elementImgs = ui.ElementMarks()).At(Anchor.LowerRight, 1, 1, 19, 19);
            Ui.Pressable(it, null);

            // The badge shows and hides itself, so it is placed in a parent that can hide it permanently.
            it.notification = ui.Box("News", static () => { }).Fill().Object;
            if (slot != EquipmentSlotType.NA)
                NotificationUI_Inventory.Build(ui, it, [slot]).notificationObj.Transform
                    .SetParent(it.notification.Transform, keepWorldPlace: false);
        }).Wide(size).Tall(size + 2);

    static Sign EmptySign(EquipmentSlotType slot) => slot switch
    {
        EquipmentSlotType.Helm => Signs.Helm,
        EquipmentSlotType.Gloves => Signs.Glove,
        EquipmentSlotType.Chest => Signs.Armour,
        EquipmentSlotType.Boots => Signs.Boots,
        EquipmentSlotType.Weapon or EquipmentSlotType.OffhandWeapon => Signs.Sword,
        EquipmentSlotType.Shield or EquipmentSlotType.Offhand => Signs.Shield,
        EquipmentSlotType.Misc => Signs.Cape,
        _ => Signs.Plus,
    };
}
