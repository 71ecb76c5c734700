/*
 * Builds the popup that explains one skill and offers to spend points on it. It holds three forms,
 * for basic, passive and ultimate skills, which differ in name, colour and hint. The layout
 * callbacks only create the controls and store them in fields; the texts that depend on a skill
 * are written by the Init methods of the two classes. Popup and forms start hidden: SetAll
 * activates the form that fits the skill, and Init then activates the popup.
 */
namespace Game;

partial class SkillOverlayPanel
{
    public static SkillOverlayPanel Build(Ui ui) => ui.Popup<SkillOverlayPanel>("Skill Overlay Panel", overlay =>
    {
        overlay.basicSkillPanel = SkillOverlayInfoPanel.Build(ui, "Basic Skill", Theme.Travel, hint: null);
        overlay.passiveSkillPanel = SkillOverlayInfoPanel.Build(ui, "Passive Skill", Theme.Confirm, "Always active");
        overlay.UltimateSkillPanel = SkillOverlayInfoPanel.Build(ui, "Ultimate Skill", Theme.Progress, "Charges up as you fight");
        overlay.availablePointsPanel = ui.Row(() =>
        {
            ui.Label("Skill points", Text.Label);
            overlay.availableSkillPointsText = ui.Label("", Text.Gold.Sized(20));
        }, name: "Points").Object;
        // OnClick and WhatIsLacking are handed over as methods, not called here, because both read
        // skillData, which is null until Init sets it.
        overlay.spendPointButton = ui.LightButton("Spend", overlay.OnClick, () =>
        {
            overlay.spendButtonCustomLocalizedText = ui.Localized(Text.Value.Sized(23));
            // Keeps the label inside the localized text, so that SetTexts can give it the same ink
            // as the price beside it.
            overlay.upgradeText = overlay.spendButtonCustomLocalizedText.tmpUi!.Inked();
            overlay.requiredPointsToUpgrade = ui.Label("", Text.Value.Sized(23)).Inked();
        }, height: 50).SaysWhy(overlay.WhatIsLacking);
        overlay.closeButton = ui.WindowCloser(overlay.Object);
    }, hidden: true);
}

partial class SkillOverlayInfoPanel
{
    /// <param name="hint">Text in the place of the cooldown, for skills without one. If null, the cooldown is shown.</param>
    internal static SkillOverlayInfoPanel Build(Ui ui, string name, Colour colour, string? hint) => ui.Part<SkillOverlayInfoPanel>(name, form =>
    {
        form.Object.Add<LineGroup>(static column => (column.IsVertical, column.Spacing) = (true, 8));
        form.skillImg = TreeLook.Showpiece(ui, colour.Lighter(.3f));
        form.skillLevelText = ui.Label("", Text.Label.Of(Theme.White), Anchor.MiddleLeft).Named("Level").At(0, -4, 80, 24);
        form.skillNameCustomLocalizedText = ui.Localized(Text.Title.Sized(28)).Named("Name");
        ui.Row(() =>
        {
            ui.Panel(() => form.skillTypeCustomLocalizedText = ui.Localized(Text.Label.Of(Theme.White)).Fill(new(4, 4, 0, 0)),
                Pieces.Tag(colour.Shade(.8f)), name: "Kind").Wide(100).Tall(21);
            ui.Picture(hint is null ? Signs.Clock : Signs.Sparkle, 14, Theme.Quiet);
            form.skillCooldownCustomLocalizedText = ui.Localized(Text.Label).Named("Cooldown");
            if (hint is null)
                return;
            // The cooldown text is created even where a hint replaces it, because Init passes it
            // to Describe for every kind of skill.
            form.skillCooldownCustomLocalizedText.Hidden();
            ui.Label(hint, Text.Label);
        });
        ui.Panel(() =>
            form.skillDescription1CustomLocalizedText = ui.Localized(Text.Sentence.Of(Theme.White).Sized(16)), Pieces.Inset, name: "Now");
        form.skillDescription2CustomLocalizedText = ui.Localized(Text.Sentence.Of(Theme.Better)).Named("Next");
    }, hidden: true);
}
