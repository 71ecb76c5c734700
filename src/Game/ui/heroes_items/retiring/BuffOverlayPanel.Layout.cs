namespace Game;

partial class BuffOverlayPanel
{
    public static BuffOverlayPanel Build(Ui ui) => ui.Popup<BuffOverlayPanel>("Buff Overlay Panel", overlay =>
    {
        overlay.skillImg = TreeLook.Showpiece(ui, Theme.Progress.Lighter(.2f));
        overlay.levelText = ui.Label("", Text.Label.Of(Theme.White), Anchor.MiddleLeft).Named("Level").At(20, 16, 100, 24);
        overlay.buffName = ui.Localized(Text.Title.Sized(27)).Named("Name");
        overlay.flavorText = ui.Localized(Text.Sentence.Sized(14)).Named("Flavour");
        ui.Panel(() =>
        {
            overlay.currentLevelExplanationText = ui.Localized(Text.Sentence.Of(Theme.White).Sized(16)).Named("Now");
            overlay.NextLevelExplanationText = ui.Localized(Text.Sentence.Of(Theme.Better)).Named("Next");
        }, Pieces.Inset);
        overlay.lockedText = (overlay.lockedLocelizedText = ui.Localized(Text.Gold.Sized(19)).Named("Locked").Tall(32)).Object;
        overlay.buyButton = ui.LightButton("Buy", overlay.Buy, () =>
        {
            overlay.spendPointText = ui.Label("Upgrade", Text.Value.Sized(23)).Inked();
            overlay.pointsToSpendText = ui.Label("", Text.Value.Sized(23)).Inked();
        }, height: 50).SaysWhy(() =>
            EventManager.IsRetireUpgradeUpgradable(overlay.id) ? null : new LocalizedString(LocalizationTable.UI, "NotEnoughMedal"));
        overlay.objsToDisableIfButtonDeactive.Add(overlay.buyButton.Object);
        ui.WindowCloser(overlay.Object);
    }, hidden: true);
}
