namespace Game;

// Events for background sounds.
public static partial class EventManager
{
    /// <summary>Changes the background sound: 0 is the camp, 1 the map.</summary>
    public static void ChangeAmbianceManually(int id) => Required(OnChangeAmbianceManually)(id);
    public static ChangeAmbianceManuallyAction? OnChangeAmbianceManually;
    public delegate void ChangeAmbianceManuallyAction(int id);
}
