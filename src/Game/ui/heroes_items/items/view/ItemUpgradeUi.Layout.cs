/*
 * Builds the enhancing controls and fills the fields that SetButton and SetStats write to, so Lay
 * must run before Init. It has a bar with the level, three stat rows and the buy button.
 */
namespace Game;

partial class ItemUpgradeUi
{
    /// <summary>Builds the controls into the current container. The component itself can be on any object.</summary>
    internal RectTransform Lay(Ui ui) => ui.Box("Enhancing", () =>
    {
        ui.Layer(Pieces.Inset, "Field");
        upgradeSlider = ui.Bar(Theme.Steps, 14, upgradeStageText = ui.Label("", Text.Small.Of(Theme.White))).Top(14, down: 6, aside: 8);
        // The right margin of 178 leaves room for the button, which takes 164 + 8 = 172. The top
        // margin of 23 clears the bar, which ends at 6 + 14 = 20.
        ui.Column(() =>
        {
            (statDamage, currentDamageText, nextDamageText) = StatRow(ui, StatType.Damage);
            (statHealth, currentHealthText, nextHealthText) = StatRow(ui, StatType.Health);
            (statDefence, currentDefenceText, nextDefenceText) = StatRow(ui, StatType.Defence);
        }, gap: 0, name: "Stats").Fill(new(10, 178, 23, 5)).Object.Get<LineGroup>()!.ChildAlignment = Anchor.MiddleCenter;
        _buyButton = BuyButton.Build(ui, "Enhance", height: 42).At(Anchor.LowerRight, 8, 7, 164, 43);
        _buyButton.Object.Add<ButtonHoldPress>();
        // At the highest level SetButton hides what is in this list and shows upgradeMaxedOutText
        // instead.
        gameobjectsToCloseWhenItemIsMaxLevel.Add(_buyButton.Object);
        upgradeMaxedOutText = ui.Label("MaxedOut", Text.Gold.Sized(21)).Fill(new(8, 8, 22, 4)).Hidden();
    }).Tall(76);

    static (SceneObject, Label, Label) StatRow(Ui ui, StatType stat)
    {
        Label current = null!, next = null!;
        var row = ui.Row(() =>
        {
            current = ui.Label("", Text.Label.Of(Theme.White), Anchor.MiddleLeft).Wide();
            ui.Picture(Signs.Forward, 11, Theme.Better);
            next = ui.Label("", Text.Label.Of(Theme.Better), Anchor.MiddleLeft).Wide();
        }, gap: 4, name: $"{stat}").Tall(16);
        return (row.Object, current, next);
    }
}
