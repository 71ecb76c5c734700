namespace Game;

/// <summary>
/// Unused: a simple card of a dungeon, with its number, its difficulty and a button to enter it. The map shows a
/// <see cref="ChapterInfoPanel"/> instead.
/// </summary>
public sealed class MapDungeonSelectUi : Component
{
    public DungeonData_SO dungeonData;
    public SceneObject panel;
    public Label dungeonName, dungeonLevel;
    public ClosePanelButton closeButton;

    public static MapDungeonSelectUi Build(Ui ui) => ui.Part<MapDungeonSelectUi>("Dungeon Select", card => card.panel = ui.Panel(() =>
    {
        card.dungeonName = ui.Label("", Text.Heading);
        card.dungeonLevel = ui.Label("", Text.Label);
        ui.Button("ENTER", card.OnClickEnterDungeon, Theme.Confirm);
        card.closeButton = ClosePanelButton.Build(ui, ui.Here.Object, Signs.Close, 36).At(Anchor.UpperRight, 6, -30, 36, 36);
    }).Bottom(124, up: Theme.Margin, aside: 60).Hidden()).Fill();

    public void Open(DungeonData_SO dungeonData)
    {
        this.dungeonData = dungeonData;
        SetTexts();
        closeButton.Object.SetActive(true);
        closeButton.SetCloseAction(OnClickClose);
        panel.SetActive(true);
    }

    public void SetTexts() =>
        (dungeonName.Text, dungeonLevel.Text) = ($"Dungeon {dungeonData.id + 1}", $"Chapter {Writing.Number(dungeonData.DungeonDifficulty)}");

    public void OnClickEnterDungeon()
    {
        if (Stages.PartyHasHero)
            EventManager.StartDungeon(dungeonData);
    }

    public void OnClickClose()
    {
        EventManager.MapDungeonSelectUiClosed();
        EventManager.DeactivateMapIndicatorCamera(Vector3.Zero);
        closeButton.Object.SetActive(false);
    }

    protected override void Enabled() => EventManager.OnOpenMapDungeonSelectUi += Open;

    protected override void Disabled()
    {
        EventManager.OnOpenMapDungeonSelectUi -= Open;
        closeButton.Object.SetActive(false);
    }
}
