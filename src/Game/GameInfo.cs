namespace Game;

/// <summary>The names of the game.</summary>
public static class GameInfo
{
    public const string Title = "Gloomkeep Delvers";

    /// <summary>Name of the player's data folder.</summary>
    public const string Folder = "GloomkeepDelvers";
}
