namespace Engine;

/// <summary>What a file held. Without content and without damage there has never been one.</summary>
public readonly record struct FileReading(byte[]? Content, bool WasDamaged);

/// <summary>
/// A file that is always replaced as a whole, with the last good copies kept beside it.
/// Whenever the process is killed, the next reading gives the last content or the one before it.
/// One writer at a time; it may be any thread.
/// </summary>
/// <param name="isGood">Tells a whole content from a damaged one.</param>
public sealed class SafeFile(string path, Func<byte[], bool> isGood)
{
    readonly string[] _newestFirst = [path, path + ".1", path + ".2"];

    public string Path => path;

    /// <summary>False when the disk refused, for example because it is full. The old content is untouched then, and the log says why.</summary>
    public bool Write(ReadOnlySpan<byte> content)
    {
        string fresh = path + ".new";
        try
        {
            using (var stream = new FileStream(fresh, FileMode.Create, FileAccess.Write, FileShare.None))
            {
                stream.Write(content);
                stream.Flush(flushToDisk: true);
            }
            if (!File.Exists(path))
            {
                File.Move(fresh, path, overwrite: true);
                return true;
            }
            if (File.Exists(_newestFirst[1]))
                File.Move(_newestFirst[1], _newestFirst[2], overwrite: true);
            // Keeps the old content under the copy's name first, so a readable file is there at every moment.
            File.Replace(fresh, path, _newestFirst[1]);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Save Failed: {path}: {error.Message}");
            // Half a file would only take room on a full disk.
            TryTo(() => File.Delete(fresh));
            return false;
        }
    }

    /// <summary>The newest good content. Damaged files are moved aside, never overwritten.</summary>
    public FileReading Read()
    {
        bool damaged = false;
        foreach (string file in _newestFirst)
        {
            if (!File.Exists(file))
                continue;
            byte[]? content = null;
            TryTo(() => content = File.ReadAllBytes(file));
            if (content is not null && isGood(content))
            {
                if (damaged)
                    Log.Warning($"{path} was damaged; went on with the good copy {file}.");
                return new(content, damaged);
            }
            damaged = true;
            KeepAside(file);
        }
        return new(null, damaged);
    }

    /// <summary>Removes the file and its copies. Damaged ones that were moved aside stay.</summary>
    public void Delete()
    {
        // The oldest first: a process that is killed half-way must not bring an old state back.
        foreach (string file in _newestFirst.Reverse())
            TryTo(() => File.Delete(file));
    }

    static void KeepAside(string file)
    {
        string aside = file + ".corrupt";
        for (int number = 2; File.Exists(aside); number++)
            aside = $"{file}.corrupt{number}";
        Log.Error($"{file} is damaged. It is kept as {aside}.");
        TryTo(() => File.Move(file, aside));
    }

    static void TryTo(Action work)
    {
        try
        {
            work();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error(error.Message);
        }
    }
}
