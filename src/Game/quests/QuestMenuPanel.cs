namespace Game;

/// <summary>The screen of quests and contracts.</summary>
public sealed class QuestMenuPanel : Component
{
    public void Init() { }
}
