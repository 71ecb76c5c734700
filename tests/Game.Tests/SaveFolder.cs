namespace Game.Tests;

/// <summary>A data folder for several launches of one test. It is gone afterwards.</summary>
sealed class SaveFolder : IDisposable
{
    readonly string _path = Directory.CreateTempSubdirectory("gloomkeep-").FullName;

    public static implicit operator string(SaveFolder folder) => folder._path;

    public void Dispose() => Directory.Delete(_path, recursive: true);
}
