namespace Game;

/// <summary>Everything on the screen of a run. Its panels step aside for cut-scenes, and give way to the result.</summary>
public sealed partial class InGame_MainCanvas : Component
{
    /// <summary>Each has a canvas of its own, so that it can be hidden while it goes on listening and counting.</summary>
    public SceneObject inGameLootPanel, inGameHeroesPanel, inGameStatusPanel;
    public DungeonClearMenu dungeonClearMenu;

    /// <summary>What points at heroes and at the cage.</summary>
    public SceneObject markers;

    // What the pause menu is opened with, and repeats.
    public PauseMenu pauseMenu;
    public Button pauseButton;
    public EnemyCountDisplayer enemyCount;
    public InGameDungeonInfoPanel dungeonInfo;

    SceneObject[] Panels => [inGameLootPanel, inGameHeroesPanel, inGameStatusPanel];

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnPlayInGameTimeline, TimelineStarted, listens);
        EventManager.Listen(ref EventManager.OnInGameTimelineFinished, TimelineFinished, listens);
        EventManager.Listen(ref EventManager.OnOpenEndGameUi, OpenEndGameUi, listens);
    }

    void TimelineStarted(int index) => ShowPanels(false);

    void TimelineFinished(int index) => ShowPanels(index != InGameTimelineController.Ending);

    void ShowPanels(bool shown)
    {
        foreach (var panel in Panels)
            panel.Get<Canvas>()!.IsEnabled = shown;
    }

    void OpenEndGameUi(bool isCompleted, bool isInvaded)
    {
        dungeonClearMenu.Init(isCompleted, isInvaded);
        markers.SetActive(false);
        foreach (var panel in Panels)
            panel.SetActive(false);
    }
}
