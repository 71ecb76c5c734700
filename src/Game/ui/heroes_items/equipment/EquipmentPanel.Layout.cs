using static Game.EquipmentSlotType;

namespace Game;

partial class EquipmentPanel
{
    /// <summary>The slots around the hero. The first four are at the left edge of the screen, the others at the right edge.</summary>
    internal static readonly EquipmentSlotType[] Slots = [Helm, Chest, Gloves, Boots, Weapon, Offhand, Misc];

    public static EquipmentPanel Build(Ui ui) => ui.Screen<EquipmentPanel>("Equipment Panel", tab =>
    {
        tab.LayHead(ui);
        for (int i = 0; i < Slots.Length; i++)
            tab.equipmentButtons.Add(Beside(EquipmentSlotButton.Build(ui, Slots[i]), i));
        tab.weaponSlot = tab.equipmentButtons[Array.IndexOf(Slots, Weapon)];
        var stash = Beside(ui.PictureButton("Stash", Signs.Armour, tab.OnClickStash, Theme.Confirm), Slots.Length);
        tab.stashBtn = NotificationUI_Inventory.Build(ui, stash, Slots, forAbsentClasses: true).Object;

        var stats = tab.statsPanel = tab.Object.Add<StatsPanel>();
        stats.totalPowerText = ui.PowerPill();
        ui.Sheet(() =>
        {
            ui.Row(() =>
            {
                stats.damageText = StatBox(ui, StatType.Damage);
                stats.healthText = StatBox(ui, StatType.Health);
                stats.defenceText = StatBox(ui, StatType.Defence);
            }, name: "Stats").Tall();
            tab.equipmentMenuButtons = ui.Label("Tap a slot to change your hero's gear.", Text.Sentence).Tall(24).Object;
            ui.Row(() =>
            {
                tab.unequipAllButton = ui.Button("Unequip all", tab.OnClickUnequipAll, height: 46).Wide(124).Object;
                ui.Button("All stats", () => tab.heroStatDetailsPopUp.Object.SetActive(true), Theme.Travel, Signs.Bars, 46);
            });
            tab.heroDetailsMenuButtons = CharacterEquipUnequipButtons.Build(ui).Object;
        });
        tab.heroStatDetailsPopUp = HeroStatDetailsPopUp.Build(ui);
    }, hidden: true);

    static T Beside<T>(T button, int place) where T : Component =>
        button.At(place < 4 ? Anchor.UpperLeft : Anchor.UpperRight, Theme.Margin, 110 + place % 4 * 70.5f, 64, 64);

    static Label StatBox(Ui ui, StatType stat)
    {
        Label value = null!;
        var (sign, colour) = StatsPanel.LookOf(stat);
        ui.Panel(() =>
        {
            ui.Picture(Emblems.Medal(sign, colour), 40);
            ui.Label($"{stat}", Text.Label);
            value = ui.Label("", Text.Heading.Sized(25));
        }, Pieces.Inset, gap: 1, name: $"{stat}").Wide();
        return value;
    }
}
