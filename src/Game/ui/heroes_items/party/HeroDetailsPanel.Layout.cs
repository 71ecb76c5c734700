namespace Game;

partial class HeroDetailsPanel
{
    /// <summary>Degrees by which the hero is turned, so that his weapon doesn't cover his face.</summary>
    const float Angle = -10;

    public static HeroDetailsPanel Build(Ui ui, MainCanvas_OpenPanelsByEvent router) => ui.Screen<HeroDetailsPanel>("Hero Details Panel", details =>
    {
        (details.characterObj, details.inspectPlayerPanel) = (PlayableCharacter_InHeroDetailsPanel.Template, router.inspectPlayerPanel);
        details.spawnLocation =
            new SceneObject("Hero Details Spot") { Transform = { Position = HeroStage.DetailsSpot, Rotation = Euler(0, Angle, 0) } }.Transform;

        // An invisible image over the whole screen. It catches taps that would otherwise reach the screens behind.
        details.Object.Add<Image>(static image => image.Colour = Colour.Clear);
        details.heroDetailsPanelTabsPanel = HeroDetailsPanelTabsPanel.Build(ui, details);
        details.closePanelButton = ui.BackButton(details);
        details.closePanelButton.Get<Button>()!.Clicked.Bind(router.CloseHeroDetailsPanel);
        ui.Box("Own Buttons", () =>
        {
            details.equipButton = ui.Button("", details.OnClickEquip, Theme.Confirm, more: () =>
                details.equipButtonText = ui.Localized(Text.Value)).Object;
            details.unequipButton = ui.Button("RemoveHero", details.OnClickUnequip).SaysWhy("Heroes can't leave the party yet").Object;
        }).Hidden();
    }, hidden: true);
}
