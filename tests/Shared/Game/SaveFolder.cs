namespace Game.Tests;

/// <summary>A data folder for several launches of one test. It is gone afterwards.</summary>
sealed class SaveFolder : IDisposable
{
    readonly string _path = Directory.CreateTempSubdirectory("gloomkeep-").FullName;

    public static implicit operator string(SaveFolder folder) => folder._path;

    /// <summary>What the running game would leave behind if it were killed now.</summary>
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
