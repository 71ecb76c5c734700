namespace Game;

public static class GameInfo
{
    public const string Title = "Gloomkeep Delvers";

    /// <summary>Name of the folder with the player's saved games and settings.</summary>
    public const string Folder = "GloomkeepDelvers";
}
