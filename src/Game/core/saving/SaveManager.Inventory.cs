using System.Formats.Nrbf;
using System.Security.Cryptography;
using System.Text;

namespace Game;

// Items and heroes are saved in two files that must match. So the preference store, which holds the heroes, also keeps the items' text
// until the items' own file is written.
partial class SaveManager
{
    /// <summary>Name of the inventory file, and key of its text in the preference store until the file is written.</summary>
    public const string InventoryName = "InventorySaveData";
    const string SAVE_EXTENSION = ".dat";

    static readonly JsonForm jsonSettings = Json.WithKinds(indented: false);

    SaveCipher _cipher;

    /// <summary>
    /// Writes data to a file of its own, on another thread. If several texts wait for the same file, only the last one is written.
    /// </summary>
    public void SaveToDisk(object data, string saveName)
    {
        string text = data as string ?? jsonSettings.Write(data);
        if (IsValid(text))
        {
            QueueSave(saveName, () => text);
            Preferences.FlushLater();
        }
        else
        {
            CustomDebug.LogError($"Save Failed: {saveName}: the text is no saved game.");
        }
    }

    /// <summary>Deletes a save file and its backup copies. Must not be called while a text waits to be written to the file.</summary>
    public void DeleteFromDisk(string saveName) => FileAt(GetSafePath(saveName)).Delete();

    /// <summary>Stores the text in the preference store. The next flush also writes it to its own file.</summary>
    void QueueSave(string saveName, Func<string> json)
    {
        string path = GetSafePath(saveName);
        var text = new Lazy<string>(json);
        Preferences.Set(saveName, () => text.Value, written => PerformWrite(path, written));
        Preferences.Set(FingerprintKey(saveName), () => Fingerprint(text.Value));
    }

    /// <summary>
    /// Writes the text to its file twice, so that the file and its first backup copy are equal. If one of them is lost, the heroes still
    /// have their items.
    /// </summary>
    bool PerformWrite(string finalPath, string json)
    {
        var (file, content) = (FileAt(finalPath), _cipher.Encrypt(json));
        return file.Write(content) && file.Write(content);
    }

    /// <summary>
    /// Returns the key of a hash in the preference store. The hash shows which copy of the save file matches the store.
    /// </summary>
    static string FingerprintKey(string saveName) => saveName + ".fingerprint";

    static string Fingerprint(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>
    /// Returns a saved text. If it still waits in the preference store, takes it from there. Otherwise, reads the copy of the file that
    /// matches the store, or else the newest one. Returns an empty text if all copies are missing or damaged.
    /// </summary>
    /// <exception cref="UnreadableFileException">The file exists, but can't be read at the moment.</exception>
    public string LoadFromDisk(string saveName)
    {
        string text = Preferences.GetText(saveName);
        if (text.Length == 0)
        {
            string wanted = Preferences.GetText(FingerprintKey(saveName));
            var reading = FileAt(GetSafePath(saveName)).Read(content => Fingerprint(Decrypt(content) ?? "") == wanted, SafeFile.Patience);
            if (reading.Content is null)
            {
                // A hash in the store shows that there was a file, so a missing file is reported, too.
                if (reading.WasDamaged || wanted.Length > 0)
                    EventManager.LoadFailed();
                return "";
            }
            if (Decrypt(reading.Content) is { } locked)
                return locked;
            text = LoadLegacy(reading.Content)!;
        }
        // The file is older than this text or has an old format, so write it again.
        SaveToDisk(text, saveName);
        return text;
    }

    public static string GetSafePath(string saveName)
    {
        string name = string.Concat(saveName.Select(letter => Path.GetInvalidFileNameChars().Contains(letter) ? '_' : letter));
        return Path.Combine(World.DataFolder, (name.Length > 64 ? name[..64] : name) + SAVE_EXTENSION);
    }

    SafeFile FileAt(string path) => new(path, content => Decrypt(content) is not null || LoadLegacy(content) is not null);

    /// <summary>Returns the decrypted text, or null if the content is not an encrypted save.</summary>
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

    /// <summary>
    /// Returns the text of a file from the first versions, which stored it unencrypted as a serialised object. Returns null for any other
    /// content.
    /// </summary>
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
            // Damaged files can cause any kind of exception here.
            return null;
        }
    }
}
