using System.Formats.Nrbf;
using System.Security.Cryptography;

namespace Game;

// Items and heroes lie in two files that must agree. The store commits both at once: it holds the items' text until their file has
// followed. Whoever finds the text at the start knows that the file is the older one.
partial class SaveManager
{
    /// <summary>
    /// Name of the inventory file, and the key of its text in the preference store while the file has not followed. Whoever writes the
    /// file directly deletes that text, or it wins at the next start.
    /// </summary>
    public const string InventoryName = "InventorySaveData";
    const string SAVE_EXTENSION = ".dat";

    readonly Dictionary<string, string> pendingSaves = [];
    SaveCipher _cipher;
    Task _queue = Task.CompletedTask, _write = Task.CompletedTask;

    /// <summary>The last step of a save: it puts everything that was set so far on the disk.</summary>
    void SaveInventory()
    {
        // When the disk refuses, the file must not run ahead of the heroes. The store has logged it, and tries again at the next flush.
        if (Preferences.Flush())
            SaveToDisk(Preferences.GetText(InventoryName), InventoryName);
    }

    /// <summary>Writes beside the game, one file at a time. Of several texts for one file only the last is written.</summary>
    public void SaveToDisk(object data, string saveName) => QueueSave(saveName, data as string ?? Json.WithKinds(indented: false).Write(data));

    void QueueSave(string saveName, string json)
    {
        pendingSaves[saveName] = json;
        ProcessSaveQueue();
    }

    /// <summary>Ends when nothing waits to be written any more.</summary>
    Task ProcessSaveQueue() => _queue.IsCompleted ? _queue = WriteQueue() : _queue;

    async Task WriteQueue()
    {
        while (pendingSaves.Count > 0)
        {
            var (name, text) = pendingSaves.First();
            pendingSaves.Remove(name);
            var write = Task.Run(() => PerformWrite(GetSafePath(name), text));
            _write = write;
            // The store's copy has done its duty. It may have been replaced by a newer one in the meantime.
            if (await write && Preferences.GetText(name) == text)
                Preferences.Delete(name);
        }
    }

    /// <summary>Runs beside the game.</summary>
    bool PerformWrite(string finalPath, string json)
    {
        try
        {
            return IsValid(json) ? FileAt(finalPath).Write(_cipher.Encrypt(json)) : throw new InvalidDataException("The text is no saved game.");
        }
        catch (Exception error)
        {
            CustomDebug.LogError($"Save Failed: {finalPath}: {error.Message}");
            return false;
        }
    }

    /// <summary>The program waits for this before it ends.</summary>
    bool FinishWriting(TimeSpan patience)
    {
        _write.Wait(patience);
        return _queue.IsCompleted;
    }

    /// <summary>The newest text that can be read; an empty one when there is none. Damaged files are kept aside.</summary>
    public string LoadFromDisk(string saveName)
    {
        if (pendingSaves.TryGetValue(saveName, out string? waiting))
            return waiting;
        if (Preferences.Has(saveName))
        {
            string ahead = Preferences.GetText(saveName);
            QueueSave(saveName, ahead);
            return ahead;
        }
        var reading = FileAt(GetSafePath(saveName)).Read();
        if (reading.Content is null)
        {
            if (reading.WasDamaged)
                EventManager.LoadFailed();
            return "";
        }
        if (Decrypt(reading.Content) is { } text)
            return text;
        text = LoadLegacy(reading.Content)!;
        QueueSave(saveName, text);
        return text;
    }

    public static string GetSafePath(string saveName)
    {
        string name = string.Concat(saveName.Select(letter => Path.GetInvalidFileNameChars().Contains(letter) ? '_' : letter));
        return Path.Combine(World.DataFolder, (name.Length > 64 ? name[..64] : name) + SAVE_EXTENSION);
    }

    SafeFile FileAt(string path) => new(path, content => Decrypt(content) is not null || LoadLegacy(content) is not null);

    /// <summary>None for anything that is no locked save.</summary>
    string? Decrypt(byte[] content)
    {
        try
        {
            return _cipher.Decrypt(content) is var text && IsValid(text) ? text : null;
        }
        catch (Exception error) when (error is CryptographicException or ArgumentException)
        {
            return null;
        }
    }

    static bool IsValid(string text) => text is ['{' or '[' or '"', ..] && Json.General.TryRead<object>(text, out _);

    /// <summary>The first versions stored the text unlocked, as a serialised object. Any object but a text is refused.</summary>
    static string? LoadLegacy(byte[] content)
    {
        try
        {
            return NrbfDecoder.StartsWithPayloadHeader(content)
                && NrbfDecoder.Decode(new MemoryStream(content)) is PrimitiveTypeRecord<string> { Value: var text } && IsValid(text)
                    ? text
                    : null;
        }
        catch (Exception)
        {
            // Damage shows itself in many ways here.
            return null;
        }
    }
}
