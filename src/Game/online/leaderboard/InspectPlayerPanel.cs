/*
 * Declares the screen component that Build creates and connects to its stage.
 */
namespace Game;

/// <summary>Another player's party.</summary>
public sealed class InspectPlayerPanel : Component
{
    public void Init(List<CharacterSaveDataWithItems?> characterSaveDataWithItems, LeaderboardEntry _leaderboardEntry) { }
}
