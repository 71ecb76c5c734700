namespace Game;

/// <summary>
/// Belongs to a screen that covers the whole game and may come at any time: no fight goes on behind it, and none begins.
/// The camp is made ready meanwhile.
/// </summary>
public sealed class StopsFights : Component
{
    protected override void Enabled() => Look();

    /// <summary>The way into a dungeon may end behind it.</summary>
    protected override void Frame() => Look();

    void Look()
    {
        if (InGameStats.Instance is not null)
            Clock.Hold(this);
        else
            Clock.LetGo(this);
    }
}
