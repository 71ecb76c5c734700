namespace Game;

/// <summary>What lies in front of the screens of a scene, from back to front.</summary>
public static class CanvasOrder
{
    public const int LessonTarget = 1, LessonHand = 2;

    /// <summary>A question that must be answered: it covers the top bar too.</summary>
    public const int Decision = 3;

    public const int Loading = 200, CloudSave = 205, Splash = 210, Connection = 230, Outside = 250, Alarm = 260;

    /// <summary>The developers' own, which stay when they hide the interface.</summary>
    public const int Readouts = 270, DebugPanel = 280;
}
