namespace Game;

/// <summary>
/// Pauses fights while its screen is open. For screens that can open at any time. The camp isn't paused, so that it can finish loading.
/// </summary>
public sealed class StopsFights : Component
{
    protected override void Enabled() => HoldIfFighting();

    /// <summary>Checks in every frame, because a dungeon may finish loading behind the screen.</summary>
    protected override void Frame() => HoldIfFighting();

    void HoldIfFighting()
    {
        if (InGameStats.Instance is not null)
            Clock.Hold(this);
        else
            Clock.LetGo(this);
    }
}
