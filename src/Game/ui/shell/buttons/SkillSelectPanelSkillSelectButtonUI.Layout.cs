namespace Game;

partial class SkillSelectPanelSkillSelectButtonUI
{
    /// <summary>Template of the card for a basic skill, to be placed in a column.</summary>
    public static readonly Template Basic = Card("SkillSelectButton_Basic", Pieces.Panel);

    /// <summary>Template of the card for an ultimate skill, to be placed in a column.</summary>
    public static readonly Template Ultimate = Card("SkillSelectButton_Ultimate", Pieces.GoldPanel);

    static Template Card(string name, Piece panel) => Ui.Template<SkillSelectPanelSkillSelectButtonUI>(name, (ui, card) =>
    {
        card.Tall(104).Object.Add<Image>(image => image.Sprite = panel);
        Ui.Pressable(card, card.OnClick);
        card.skillImage = ui.Picture(null).At(8, 8, 62, 62);
        card.skillLevelText = ui.Label("", Text.Label.Of(Theme.White)).At(8, 72, 62, 24);
        card.skillNameLocalizedText = ui.Localized(Text.Value.Sized(18), alignment: Anchor.MiddleLeft).Fill(new(78, 96, 7, 76));
        card.skillTypeLocalizedText = ui.Localized(Text.Small.Of(Theme.Gold), alignment: Anchor.MiddleLeft).Fill(new(78, 130, 29, 60));
        card.skillCooldownLocalizedText = ui.Localized(Text.Small, alignment: Anchor.MiddleRight).At(Anchor.UpperRight, 10, 29, 150, 15);
        card.skillDescriptionLocalizedText = ui.Localized(Text.Sentence.Sized(14), alignment: Anchor.UpperLeft).Fill(new(78, 10, 48, 6));
        card.assignedOverlay = ui.Box("Assigned", () =>
        {
            ui.Shade(Pieces.Inset);
            card.assignedLocalizedText = ui.Localized(Text.Small).Fill(new(6, 6, 0, 0));
        }).At(Anchor.UpperRight, 8, 7, 84, 20).Object;
    });
}
