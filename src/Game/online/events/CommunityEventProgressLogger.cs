namespace Game;

/// <summary>Counts what the player does towards the running event.</summary>
public sealed class CommunityEventProgressLogger : Component
{
    /// <summary>None as long as no scene has one.</summary>
    public static CommunityEventProgressLogger? Instance => Scenes.Find<CommunityEventProgressLogger>();

    public void HeroLeveledUp(int levelCount) { }
}
