namespace Game;

/// <summary>The expedition's screen, with the list of its stages. The state of the expedition is shown below the list.</summary>
public sealed partial class OfflineEarningsMenu : Component
{
    /// <summary>Distance from one row to the next, in canvas units.</summary>
    const float Step = 114;

    /// <summary>Number of rows at the top of the list to which the menu doesn't scroll, because they are visible anyway.</summary>
    const int FirstRows = 3;

    /// <summary>How far below the top of the view the menu scrolls the last won stage, in canvas units.</summary>
    const int SnapDistance = 200;

    public Template dungeonPanelUi;
    public ScrollView scrollRect;
    public Transform scrollViewParent;
    public Polyline lineRendererBg, lineRendererProgress;
    public ClosePanelButton closeBtn;

    readonly List<OfflineEarningsDungeonPanel> instantiatedObjs = [];

    public void Init()
    {
        var ladder = OfflineEarningsManager.Instance.Dungeons;
        foreach (var (place, step) in ladder.Index())
        {
            if (place == instantiatedObjs.Count)
                instantiatedObjs.Add(Instantiate<OfflineEarningsDungeonPanel>(dungeonPanelUi, scrollViewParent).Named($"Stage {place + 1}"));
            instantiatedObjs[place].Init(step, this);
        }
        SetLength(lineRendererBg, ladder.Count);
        SetLength(lineRendererProgress, ladder.Count(static step => step.dungeonSO.isUnlocked));
        EventManager.DisableMapCameraMove(true);
        Object.SetActive(true);
        if (ladder.FindLastIndex(static step => step.dungeonSO.isCompleted) is >= FirstRows and var last)
            scrollRect.SnapTo(instantiatedObjs[last].Object.Rect, 0, SnapDistance);
    }

    public void ClosePanel()
    {
        EventManager.DeactivateMapIndicatorCamera(Islands.Expedition);
        Object.SetActive(false);
    }

    public void DisableCanvas(bool disable) => Get<Canvas>()!.IsEnabled = !disable;

    protected override void Enabled() => closeBtn.SetCloseAction(ClosePanel);

    protected override void Disabled() => EventManager.DisableMapCameraMove(false);

    static void SetLength(Polyline line, int rows) => line.Points[1] = line.Points[1] with { Y = Step - Step * rows };
}
