using System.Text;

namespace Game;

/// <summary>
/// A file with the data of a simulated service, which a real service would keep on its server. The file is in
/// <see cref="World.OutsideFolder"/>.
/// </summary>
public sealed class OutsideFile<T>(string name) where T : class
{
    readonly SafeFile _file = new(Path.Combine(World.OutsideFolder, name), static content => Parse(content) is not null);

    /// <summary>
    /// Returns the saved record, or null if there is none or no copy is intact. Throws an <see cref="UnreadableFileException"/> if the file
    /// can't be read at the moment.
    /// </summary>
    public T? Read() => _file.Read().Content is { } content ? Parse(content) : null;

    /// <summary>Saves the record. Returns false if the disk refuses it, and then keeps the old record.</summary>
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
