namespace Game.Tests;

/// <summary>A data folder for tests that start the game several times. It is deleted at the end.</summary>
sealed class SaveFolder : IDisposable
{
    readonly string _path = Directory.CreateTempSubdirectory("gloomkeep-").FullName;

    public static implicit operator string(SaveFolder folder) => folder._path;

    /// <summary>Copies the data folder of the running game, as it would be if the game were killed now.</summary>
    public static SaveFolder AfterAKill()
    {
        Preferences.Writing.Wait();
        return CopyOf(World.DataFolder);
    }

    public static SaveFolder CopyOf(string folder)
    {
        var copy = new SaveFolder();
        foreach (string file in Directory.GetFiles(folder))
            File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        return copy;
    }

    public void Dispose() => Directory.Delete(_path, recursive: true);
}
