namespace Game;

/// <summary>
/// A row that shows one affix. When the screen around it closes, the row stays hidden until <see cref="Init"/> is called again.
/// </summary>
public sealed class ReforgePanelAffixMenuAffixUi : Component
{
    const float Height = 45;
    const string Perfect = "#FFB82D";

    /// <summary>Index of the shown affix in the <see cref="ItemBonusStats"/> that <see cref="Init"/> got.</summary>
    public int affixIndex;

    public CustomLocalizedText affixText;
    public Image affixImg;
    public Sprite normalAffixSprite = Signs.Diamond, perfectAffixSprite = Signs.Star, rerolledAffixSprite = Signs.Hammer;
    public string perfectAffixString = $"<color={Perfect}>XX</color>", affixString = "XX";

    internal static ReforgePanelAffixMenuAffixUi Build(Ui ui, string name) => ui.Part<ReforgePanelAffixMenuAffixUi>(name, row =>
    {
        ui.Layer(Pieces.Inset, "Field");
        row.Lay(ui, right: 8);
    }).Tall(Height + 11);

    /// <summary>Builds a row that the player can select.</summary>
    internal static ReforgePanelAffixMenuAffixUi BuildChoice(Ui ui, string name, ToggleGroup group, Action<Toggle> changed)
    {
        Toggle toggle = null!;
        toggle = ui.Tick(name, _ => changed(toggle), Theme.Travel.Shade(.5f), () =>
        {
            ui.Here.Object.Add<ReforgePanelAffixMenuAffixUi>().Lay(ui, right: 34);
            ui.Picture(Pieces.Medallion(Theme.Edge, Theme.Inset)).At(Anchor.MiddleRight, 10, -1, 20, 20);
        });
        toggle.Group = group;
        // Moves the empty circle behind the row's highlighted background. Otherwise,
        // it would hide the check mark, which belongs to that background.
        toggle.Transform.GetChild(toggle.Transform.ChildCount - 1).SiblingIndex = 0;
        ui.Within(toggle.Mark!.Transform, () => ui.Picture(Signs.Check, outline: 1.2f).At(Anchor.MiddleRight, 9, -1, 22, 22));
        // Lets the rows shrink, so that four of them fit.
        toggle.Tall(Height).Get<LayoutElement>()!.MinHeight = 32;
        return toggle.Get<ReforgePanelAffixMenuAffixUi>()!;
    }

    public void Init(int rerolledBonusStatIndex, ItemBonusStats bonusStats, int bonusStatIndex, Rarity rarity)
    {
        affixIndex = bonusStatIndex;
        bool isPerfect = bonusStats.IsPerfectStat(rarity, affixIndex);
        affixImg.Sprite = rerolledBonusStatIndex == affixIndex ? rerolledAffixSprite : isPerfect ? perfectAffixSprite : normalAffixSprite;
        affixImg.Colour = Colour.FromHtml(isPerfect ? Perfect : Writing.Light);
        affixText.Apply((isPerfect ? perfectAffixString : affixString).Replace("XX", $"{{{affixIndex}}}"),
            [AffixLines.Explanation(bonusStats, affixIndex)]);
        Object.SetActive(true);
    }

    protected override void Disabled() => Object.SetActive(false);

    void Lay(Ui ui, float right)
    {
        affixImg = ui.Picture(normalAffixSprite, outline: 1).At(Anchor.MiddleLeft, 10, -1, 18, 18);
        affixText = ui.Localized(Text.Sentence.Of(Theme.White).Sized(17), alignment: Anchor.MiddleLeft).Fill(new(36, right, 2, 4));
    }
}
