namespace Game;

/// <summary>What the tutorials want to know of the scene that the player is in.</summary>
public static class TutorialScene
{
    static readonly List<SceneObject> Hits = [];

    public static bool IsCamp => GlobalVariables.Instance.gameState == GameState.InMainScene;

    public static bool IsDungeon => GlobalVariables.Instance.gameState == GameState.InGameScene;

    /// <summary>Open, and nothing lies over it: no splash, no popup, no clouds.</summary>
    public static bool IsMainMenuOpen =>
        Open("Main Menu")?.Get<MainMenuPanel>() is { } menu && IsInFront<MainMenuPanel>(menu.mapButton.Object);

    public static bool IsMapOpen => Open("Map Camera") is not null;

    public static bool IsOverviewOpen => Scenes.Find<OverviewMapIslandIndicatorUi>() is not null;

    public static SceneObject? Roster => Open("Main Canvas/Hero Select Panel");

    /// <summary>An active object of the main scene, by its name or path.</summary>
    public static SceneObject? Open(string name) => IsCamp ? SceneObject.Find(name) : null;

    /// <summary>What the list of an open screen shows.</summary>
    public static List<T> Cells<T>(string screen) where T : class => Open(screen + "/Scroll View/Viewport/Content")?.GetAllInChildren<T>() ?? [];

    /// <summary>False while that island has no marker.</summary>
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

    /// <summary>Nothing of another screen lies over the middle of this one's control.</summary>
    internal static bool IsInFront<TScreen>(SceneObject control) where TScreen : Component
    {
        Pointer.HitAll(PixelOf(control), Hits);
        return Hits is [var top, ..] && top.GetInParents<TScreen>() is not null;
    }

    /// <summary>The middle of a control or of a thing in the world, in the window. Far outside when the camera can't see it.</summary>
    public static Vector2 PixelOf(SceneObject thing) => Hand.Middle(thing) ?? new(-1e5f);

    /// <summary>The same on the canvas, y up.</summary>
    public static Vector2 PointOf(SceneObject thing) => PhoneFrame.ToCanvas(PixelOf(thing));

    /// <summary>Its middle does. Some controls keep to the edges of a wide window.</summary>
    public static bool IsInWindow(SceneObject control) => new Area(0, 0, Input.ScreenSize.X, Input.ScreenSize.Y).Contains(PixelOf(control));

    /// <summary>Its middle lies in the phone's column, at least so far from the edges.</summary>
    public static bool IsOnScreen(SceneObject thing, Padding margin = default) =>
        new Area(margin.Left, margin.Bottom, PhoneFrame.Size.X - margin.Across, PhoneFrame.Size.Y - margin.Down).Contains(PointOf(thing));
}
