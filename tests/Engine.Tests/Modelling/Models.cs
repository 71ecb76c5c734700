namespace Engine.Tests;

/// <summary>Reads the models of the game, so that the engine can be tested with real figures.</summary>
static class Models
{
    static bool _read;

    public static string Folder
    {
        get
        {
            var at = new DirectoryInfo(AppContext.BaseDirectory);
            while (!Directory.Exists(Path.Combine(at.FullName, "content", "models")))
                at = at.Parent ?? throw new DirectoryNotFoundException("content/models lies nowhere above the tests.");
            return Path.Combine(at.FullName, "content", "models");
        }
    }

    public static void Read()
    {
        if (!_read)
            Model.ReadAll(Folder);
        _read = true;
    }
}
