using System.Text;

namespace Game;

/// <summary>A record that a stand-in keeps in <see cref="World.OutsideFolder"/>, as a real service would on its server.</summary>
public sealed class OutsideFile<T>(string name) where T : class
{
    readonly SafeFile _file = new(Path.Combine(World.OutsideFolder, name), static content => Parse(content) is not null);

    /// <summary>None when there has never been one, or no copy is whole. Throws an <see cref="UnreadableFileException"/>.</summary>
    public T? Read() => _file.Read().Content is { } content ? Parse(content) : null;

    /// <summary>False when the disk refused. The old record stands then.</summary>
    public bool Write(T record)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(_file.Path)!);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Save Failed: {_file.Path}: {error.Message}");
            return false;
        }
        return _file.Write(Encoding.UTF8.GetBytes(Json.General.Write(record)));
    }

    static T? Parse(byte[] content) => Json.General.TryRead(Encoding.UTF8.GetString(content), out T? record) ? record : null;
}
