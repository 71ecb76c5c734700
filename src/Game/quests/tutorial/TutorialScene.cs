namespace Game;

/// <summary>Finds out for the tutorials which screens are open, and where things are on the screen.</summary>
public static class TutorialScene
{
    static readonly List<SceneObject> Hits = [];

    public static bool IsCamp => GlobalVariables.Instance.gameState == GameState.InMainScene;

    public static bool IsDungeon => GlobalVariables.Instance.gameState == GameState.InGameScene;

    /// <summary>Whether the main menu is open and nothing covers the middle of its map button.</summary>
    public static bool IsMainMenuOpen =>
        Open("Main Menu")?.Get<MainMenuPanel>() is { } menu && IsInFront<MainMenuPanel>(menu.mapButton.Object);

    public static bool IsMapOpen => Open("Map Camera") is not null;

    public static bool IsOverviewOpen => Scenes.Find<OverviewMapIslandIndicatorUi>() is not null;

    public static SceneObject? Roster => Open("Main Canvas/Hero Select Panel");

    /// <summary>
    /// Returns an active object of the main scene by its name or path. Null if there is none, or if the main scene isn't open.
    /// </summary>
    public static SceneObject? Open(string name) => IsCamp ? SceneObject.Find(name) : null;

    /// <summary>Returns the active rows or cards in the list of a screen. Empty if the screen isn't open.</summary>
    public static List<T> Cells<T>(string screen) where T : class => Open(screen + "/Scroll View/Viewport/Content")?.GetAllInChildren<T>() ?? [];

    /// <summary>
    /// Sets the first island's marker as the target of the step
    /// <see cref="Lesson.TheFirstIsland"/>. Returns false if there is no marker yet.
    /// </summary>
    public static bool PointAtFirstIsland()
    {
        bool isFound = false;
        foreach (var marker in Scenes.FindAll<OverviewMapIslandIndicatorUi>(inactive: true))
        {
            CustomDebug.Log($"Checking island indicator with index {marker.islandIndex}");
            if (marker.islandIndex != 0)
                continue;
            TutorialPanel.Current?.SetRequiredButton(marker.GetInChildren<Button>(inactive: true)!.Object, Lesson.TheFirstIsland);
            isFound = true;
        }
        return isFound;
    }

    /// <summary>Returns whether the player can see a control of this screen: no other screen may cover the middle of the control.</summary>
    internal static bool IsInFront<TScreen>(SceneObject control) where TScreen : Component
    {
        Pointer.HitAll(PixelOf(control), Hits);
        return Hits is [var top, ..] && top.GetInParents<TScreen>() is not null;
    }

    /// <summary>
    /// Returns the middle of a control or an object in the world, in pixels of the window. If the object is behind the camera, the result
    /// is far outside the window.
    /// </summary>
    public static Vector2 PixelOf(SceneObject thing) => Hand.Middle(thing) ?? new(-1e5f);

    /// <summary>Returns the middle of a control or an object in the world, in canvas units with y upwards.</summary>
    public static Vector2 PointOf(SceneObject thing) => PhoneFrame.ToCanvas(PixelOf(thing));

    /// <summary>
    /// Returns whether the middle of a control is inside the window. In a wide
    /// window, some controls are at its edges, outside the phone's column.
    /// </summary>
    public static bool IsInWindow(SceneObject control) => new Area(0, 0, Input.ScreenSize.X, Input.ScreenSize.Y).Contains(PixelOf(control));

    /// <summary>
    /// Returns whether the middle of a control or an object in the world is inside the <see cref="PhoneFrame"/>, at least <paramref
    /// name="margin"/> away from its edges.
    /// </summary>
    public static bool IsOnScreen(SceneObject thing, Padding margin = default) =>
        new Area(margin.Left, margin.Bottom, PhoneFrame.Size.X - margin.Across, PhoneFrame.Size.Y - margin.Down).Contains(PointOf(thing));
}
