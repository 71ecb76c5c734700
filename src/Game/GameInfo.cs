namespace Game;

/// <summary>What the game is called, wherever a name is needed.</summary>
public static class GameInfo
{
    public const string Title = "Gloomkeep Delvers";

    /// <summary>Name of the player's data folder.</summary>
    public const string Folder = "GloomkeepDelvers";
}
