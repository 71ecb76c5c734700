namespace Game;

partial class SkillSelectSlotButton
{
    /// <summary>Builds the button, with an icon on the left and texts on the right. Two of these buttons fit side by side.</summary>
    public static SkillSelectSlotButton Build(Ui ui, int slotId, float height = 62) =>
        ui.Part<SkillSelectSlotButton>($"Skill Slot {slotId + 1}", slot =>
        {
            float side = height - 12;
            slot.skillSlotId = slotId;
            slot.Object.Add<Image>(image => image.Sprite = slotId == Skills.UltimateSlot ? Pieces.GoldPanel : Pieces.Panel);
            // Another player's skills can't be changed, but the disabled button must stay readable.
            Ui.Pressable(slot, slot.OnClick).LooksDim = false;
            slot.plusIcon = ui.Box("Plus", () =>
            {
                ui.Shade(Pieces.Inset);
                ui.Picture(Signs.Plus, colour: Theme.Better, outline: 1.2f).Fill(new(side * .27f));
            }).At(Anchor.MiddleLeft, 6, 0, side, side).Object;
            ui.Box("Skill", () => slot.skillImg = ui.Picture(null).Fill()).At(Anchor.MiddleLeft, 5, 0, side + 2, side + 2);
            slot.skillLevel = ui.Box("Level", () =>
            {
                ui.Shade(Pieces.Medallion(Theme.Gold, Theme.Inset));
                slot.skillLevelText = ui.Label("", Text.Small.Sized(12).Of(Theme.White)).Fill();
            }).At(Anchor.LowerLeft, side - 11, 4, 21, 21).Object;
            slot.slotIndexLocalizedText =
                ui.Localized(Text.Small.Of(Theme.Gold), alignment: Anchor.LowerLeft).Fill(new(side + 14, 6, 4, height / 2 + 3));
            slot.skillNameLocalizedText = ui.Localized(Text.Value.Sized(16), alignment: Anchor.UpperLeft).Fill(new(side + 14, 6, height / 2, 4));
            slot.notification = ui.Badge(slot).Transform.Parent!.Object;
            slot.notification.SetActive(false);
        }).Wide().Tall(height);
}
