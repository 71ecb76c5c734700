namespace Game;

// Events of the sound of a place.
public static partial class EventManager
{
    /// <summary>Switches to another place's background sound.</summary>
    public static void ChangeAmbianceManually(int id) => Required(OnChangeAmbianceManually)(id);
    public static ChangeAmbianceManuallyAction? OnChangeAmbianceManually;
    public delegate void ChangeAmbianceManuallyAction(int id);
}
