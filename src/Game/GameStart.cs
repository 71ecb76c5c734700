namespace Game;

/// <summary>The door into the game, for the program and for tests of the whole.</summary>
public static class GameStart
{
    /// <summary>Where a launch begins.</summary>
    const string FirstScene = "FirstScene";

    /// <summary>Reads the content and opens the first scene. A world must have been started.</summary>
    public static void Begin(string contentFolder)
    {
        Model.ReadAll(contentFolder);
        Assets.LoadContent(contentFolder, typeof(GameStart).Assembly);
        if (Scenes.Knows(FirstScene))
            Scenes.Load(FirstScene);
    }
}
