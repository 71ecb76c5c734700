namespace Game;

/// <summary>Shows a question mark on the card for the result of a craft, if the result isn't known in advance.</summary>
public sealed class ItemCardCombineUi : Component
{
    public SceneObject questionMark, itemImg, statObj;
    public Sprite outlineBasic, bgBasic;
    public Image bg, outline;
    public SceneObject levelObj;

    public void Init(bool isLegendary)
    {
        foreach (var part in (ReadOnlySpan<SceneObject>)[questionMark, statObj, levelObj])
            part.SetActive(!isLegendary);
        itemImg.SetActive(isLegendary);
        if (!isLegendary)
            (bg.Sprite, outline.Sprite) = (bgBasic, outlineBasic);
    }

    internal static void Lay(Ui ui, ItemCardUi card)
    {
        var plain = GameConstants.Instance.characterSlotRarityOutlineAndAccentsNormal;
        var outcome = card.Object.Add<ItemCardCombineUi>();
        (outcome.outlineBasic, outcome.bgBasic, outcome.bg, outcome.outline) =
            (plain.cardOutline, plain.cardBG, card.background, card.outline);
        // The marks for element and affixes move into the same parent as the item's picture, so that all of them are hidden together.
        var known = ui.Box("Item", static () => { }).Fill();
        known.SiblingIndex = card.addressableImage.Transform.SiblingIndex;
        foreach (var part in (Transform[])[card.addressableImage.Transform, card.elementImgs[0].Transform.Parent!,
            .. card.affixImages.Select(static mark => mark.Transform)])
            part.SetParent(known, keepWorldPlace: false);
        outcome.itemImg = known.Object;
        outcome.questionMark = ui.Label("?", Text.Title.Of(Theme.Gold).Sized(54)).Fill(new(0, 0, 8, 18)).Object;
        outcome.statObj = ui.Label("? ? ?", Text.Small).Bottom(19, up: 3).Object;
        outcome.levelObj = ui.Label("Lv ?", Text.Small, Anchor.MiddleLeft).Top(16, down: 4, aside: 8).Object;
    }
}
