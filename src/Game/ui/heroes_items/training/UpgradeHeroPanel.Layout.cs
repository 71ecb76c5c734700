namespace Game;

partial class UpgradeHeroPanel
{
    public static UpgradeHeroPanel Build(Ui ui) => ui.Screen<UpgradeHeroPanel>("Upgrade Hero Panel", tab =>
    {
        tab.LayHead(ui);
        var stats = tab.upgradeHeroUi = tab.Object.Add<UpgradeHeroUi>();
        stats.heroRatingText = ui.PowerPill();
        ui.Sheet(() =>
        {
            ui.Column(() =>
            {
                stats.damageText = StatRow(ui, StatType.Damage);
                stats.healthText = StatRow(ui, StatType.Health);
                stats.defenceText = StatRow(ui, StatType.Defence);
            }, gap: 4, name: "Stats").Tall();
            tab.upgradeMenuButtons = UpgradeMenuButtonsAndUi.Build(ui, stats, withAssignment: false).Object;
            tab.heroDetailsMenuButton = UpgradeMenuButtonsAndUi.Build(ui, stats, withAssignment: true).Object;
        });
    }, hidden: true);

    static Label StatRow(Ui ui, StatType stat)
    {
        Label value = null!;
        ui.Box($"{stat}", () =>
        {
            ui.Layer(Pieces.Inset, "Field");
            ui.Label($"{stat}", Text.Label.Sized(17), Anchor.MiddleLeft).Fill(new(12, 270, 0, 0));
            // The values are centred, so that the arrows of the three rows are roughly below each other.
            value = ui.Label("", Text.Value.Sized(20)).Fill(new(150, 12, 0, 0)).Bounces(1.04f);
        }).Tall();
        return value;
    }
}

partial class UpgradeMenuButtonsAndUi
{
    /// <param name="withAssignment">If true, adds the button that sends the hero to the party, the expedition or a mine. Used in hero
    /// details.</param>
    public static UpgradeMenuButtonsAndUi Build(Ui ui, UpgradeHeroUi stats, bool withAssignment) =>
        ui.Part<UpgradeMenuButtonsAndUi>("Controls", row =>
        {
            row.upgradeHeroUi = stats;
            ui.Column(() =>
            {
                row.upgradeSlider = ui.Bar(Theme.Steps, 16, row.sliderText = ui.Label("", Text.Small.Of(Theme.White)));
                ui.Row(() =>
                {
                    float height = withAssignment ? 46 : 52;
                    row.retireButton = ui.Button("", stats.OnClickRetire, Theme.Danger, height: height, more: () => ui.Column(() =>
                    {
                        row.retireButtonText = ui.Label("Retire", Text.Value.Sized(19));
                        row.retireLevelText = ui.Label("", Text.Small.Of(Theme.White));
                    }, gap: 0)).Wide(104).Named("Retire").WaitsForTheTime().SaysWhy("LastHeroStays", static () => IsOnlyHero);
                    row.upgradeButton = ui.Button("", row.OnClickUpgrade, Theme.Spend, height: height, more: () =>
                    {
                        row.upgradeTextObj = ui.Row(() =>
                        {
                            ui.Picture(Signs.Up, 22, outline: 1.2f);
                            ui.Label("Train", Text.Value.Sized(23));
                        }).Object;
                        row.upgradePriceText = ui.Localized(Text.Price.Sized(21)).Named("Price");
                        row.upgradeButtonText = ui.Localized(Text.Value.Sized(19));
                    }).Named("Train Button");
                    // If the hero can't be trained further, the text on the button already says why.
                    row.upgradeButton.SaysWhy(() => row.upgradeTextObj.ActiveSelf
                        ? new LocalizedString(LocalizationTable.UI, "NotEnoughGold")
                        : null);
                    row.upgradeButton.Object.Add<ButtonHoldPress>();
                });
                if (withAssignment)
                    CharacterEquipUnequipButtons.Build(ui);
            }, gap: 7).Fill();
        }, hidden: true).Tall(withAssignment ? 122 : 75);
}
