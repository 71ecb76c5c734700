namespace Game;

/// <summary>The ranking of the running event. It fills itself when it is shown.</summary>
public sealed class LeaderboardPanel : Component
{
    public void Open() => Object.SetActive(true);
}
