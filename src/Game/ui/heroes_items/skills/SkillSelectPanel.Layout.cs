/*
 * Builds the screen on which the player picks a skill for a slot: header, skill points, a row of
 * slot icons, a scrolling list and a notice for an empty list. The list starts empty, and
 * SetSkillInfoUIs fills it from the two card templates each time Init runs. The icons stay, and
 * SetSmallSkillIcons updates them through the references that SmallIcon collects.
 */
namespace Game;

partial class SkillSelectPanel
{
    public static SkillSelectPanel Build(Ui ui) => ui.Screen<SkillSelectPanel>("Skill Select Panel", choice =>
    {
        (choice.basicSkillButton, choice.ultimateSkillButton) =
            (SkillSelectPanelSkillSelectButtonUI.Basic, SkillSelectPanelSkillSelectButtonUI.Ultimate);
        ui.WideBackdrop();
        ui.BackButton(choice);
        choice.headerText = ui.Localized(Text.Title.Sized(26)).Named("Title").Top(41, down: ScreenParts.HeadTop, aside: 80);
        ui.Box("Points", () => choice.skillPointsText = Skills.LayPoints(ui, 19))
            .At(Anchor.UpperRight, Theme.Margin, ScreenParts.HeadTop + 6, 62, 28);
        ui.Row(() =>
        {
            // The bound is inclusive: with UltimateSlot at 3, this makes icons 0 to 3. Their place
            // in the list must equal the slot number, because SetSmallSkillIcons uses it as the
            // index into selectedSkills.
            for (int slot = 0; slot <= Skills.UltimateSlot; slot++)
                choice.skillSelectPanelSmallSkillIcons.Add(SmallIcon(ui, slot));
        }, gap: 14, name: "Slots").Top(60, down: ScreenParts.BelowHead + 4);

        const float ListTop = ScreenParts.BelowHead + 84;
        choice.contentParent = ui.Scroll(static () => { }, gap: 8, new(Theme.Margin, Theme.Margin, 4, 12))
            .Fill(new(0, 0, ListTop, 0)).Content;
        choice.noSkillAvailablePanel = ui.Column(() =>
        {
            ui.Picture(Signs.Book, 64, Theme.Edge);
            ui.Label("No skill for this slot yet", Text.Heading);
            choice.whereToLearnText = ui.Localized(Text.Sentence);
        }, gap: 10, name: "No Skills").Top(200, down: ListTop + 100, aside: 50).Hidden();
    }, hidden: true);

    static SkillSelectPanelSmallSkillIcons SmallIcon(Ui ui, int slot)
    {
        var icon = new SkillSelectPanelSmallSkillIcons();
        icon.obj = ui.Part<SkillSelectPanelSkillSlotButton>($"Slot {slot + 1}", button =>
        {
            // Set only here. The button's Init replaces the skill and the panel, but relies on
            // this number to open the right slot.
            button.skillSlotId = slot;
            Ui.Pressable(button, button.OnClick);
            icon.dot = ui.Box("Dot", () =>
            {
                ui.Layer(Pieces.Halo, "Halo");
                ui.Picture(Signs.Pointer, colour: Theme.Gold, outline: 1.2f).At(Anchor.LowerCenter, 0, -19, 14, 14);
            }).Fill().Object;
            ui.Shade(slot == Skills.UltimateSlot ? Pieces.GoldPanel : Pieces.Panel);
            icon.plusIcon = ui.Picture(Signs.Plus, colour: Theme.Better, outline: 1.2f).Fill(new(17)).Object;
            // The picture needs a box of its own, because Set shows or hides the picture's parent.
            // Without the box, an empty slot would hide more than its picture.
            ui.Box("Skill", () => icon.skillImg = ui.Layer(null, "Picture")).Fill(new(2));
        }).Wide(58).Tall(58).Object;
        return icon;
    }
}
