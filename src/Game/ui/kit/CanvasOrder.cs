namespace Game;

/// <summary>Sorting orders of the canvases in front of a scene's screens, from back to front.</summary>
public static class CanvasOrder
{
    public const int LessonTarget = 1, LessonHand = 2;

    /// <summary>Sorting order of a question that the player must answer. The question also covers the top bar.</summary>
    public const int Decision = 3;

    public const int Loading = 200, CloudSave = 205, Splash = 210, Connection = 230, Outside = 250, Alarm = 260;

    /// <summary>Sorting orders of the debug tools, which stay visible when developers hide the interface.</summary>
    public const int Readouts = 270, DebugPanel = 280;
}
