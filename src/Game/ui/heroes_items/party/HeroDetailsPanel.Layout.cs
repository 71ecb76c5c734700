namespace Game;

partial class HeroDetailsPanel
{
    /// <summary>Degrees: so far that the weapon stands beside the face.</summary>
    const float Turn = -10;

    public static HeroDetailsPanel Build(Ui ui, MainCanvas_OpenPanelsByEvent router) => ui.Screen<HeroDetailsPanel>("Hero Details Panel", details =>
    {
        (details.characterObj, details.inspectPlayerPanel) = (PlayableCharacter_InHeroDetailsPanel.Template, router.inspectPlayerPanel);
        details.spawnLocation =
            new SceneObject("Hero Details Spot") { Transform = { Position = HeroStage.DetailsSpot, Rotation = Euler(0, Turn, 0) } }.Transform;

        // The stage shows through, but no tap reaches what lies behind.
        details.Object.Add<Image>(static image => image.Colour = Colour.Clear);
        details.heroDetailsPanelTabsPanel = HeroDetailsPanelTabsPanel.Build(ui, details);
        details.closePanelButton = ui.BackButton(details);
        details.closePanelButton.Get<Button>()!.Clicked.Bind(router.CloseHeroDetailsPanel);
        ui.Box("Own Buttons", () =>
        {
            details.equipButton = ui.Button("", details.OnClickEquip, Theme.Confirm, more: () =>
                details.equipButtonText = ui.Localized(Text.Value)).Object;
            details.unequipButton = ui.Button("RemoveHero", details.OnClickUnequip).SaysWhy("The party stays together for now").Object;
        }).Hidden();
    }, hidden: true);
}
