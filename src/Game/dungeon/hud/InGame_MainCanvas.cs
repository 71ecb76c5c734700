namespace Game;

/// <summary>The whole interface of a run. Its panels are hidden during cut-scenes, and replaced by the result at the end.</summary>
public sealed partial class InGame_MainCanvas : Component
{
    /// <summary>Panels with a canvas of their own, so that they can be hidden and still receive events.</summary>
    public SceneObject inGameLootPanel, inGameHeroesPanel, inGameStatusPanel;
    public DungeonClearMenu dungeonClearMenu;

    /// <summary>Parent of all markers, which point at heroes and at the cage.</summary>
    public SceneObject markers;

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
