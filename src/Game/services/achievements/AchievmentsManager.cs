namespace Game;

/// <summary>Reports the game's achievements.</summary>
public sealed class AchievmentsManager : Component
{
    /// <summary>None in a game without one.</summary>
    public static AchievmentsManager? Instance => Scenes.Find<AchievmentsManager>();

    public void CompleteFirstTutorialStage() { }

    public void CompleteAllMainQuests() { }

    public void KillMimic() { }

    public void KillSurpriseBoss() { }

    public void DropMythicItemInDungeon() { }
}
