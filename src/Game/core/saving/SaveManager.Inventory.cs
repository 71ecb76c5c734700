using System.Formats.Nrbf;
using System.Security.Cryptography;
using System.Text;

namespace Game;

// Items and heroes lie in two files that must agree, so the preference store holds the items' text until their file has followed.
partial class SaveManager
{
    /// <summary>Name of the inventory file, and the key of its text in the preference store while the file has not followed.</summary>
    public const string InventoryName = "InventorySaveData";
    const string SAVE_EXTENSION = ".dat";

    static readonly JsonForm jsonSettings = Json.WithKinds(indented: false);

    SaveCipher _cipher;

    /// <summary>Writes beside the game, one file at a time. Of several texts for one file only the last is written.</summary>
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

    /// <summary>With its copies. Nothing may be on its way there.</summary>
    public void DeleteFromDisk(string saveName) => FileAt(GetSafePath(saveName)).Delete();

    /// <summary>The next flush takes it along.</summary>
    void QueueSave(string saveName, Func<string> json)
    {
        string path = GetSafePath(saveName);
        var text = new Lazy<string>(json);
        Preferences.Set(saveName, () => text.Value, written => PerformWrite(path, written));
        Preferences.Set(FingerprintKey(saveName), () => Fingerprint(text.Value));
    }

    /// <summary>
    /// Runs beside the game. Twice, so that the first copy holds the same as the file, and the second what the store's own copy goes with:
    /// whichever file is lost, the heroes find their items.
    /// </summary>
    bool PerformWrite(string finalPath, string json)
    {
        var (file, content) = (FileAt(finalPath), _cipher.Encrypt(json));
        return file.Write(content) && file.Write(content);
    }

    /// <summary>Under this key the store remembers which text it was saved with.</summary>
    static string FingerprintKey(string saveName) => saveName + ".fingerprint";

    static string Fingerprint(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>The text that the store was saved with, or else the newest; an empty one when there is none. Damaged files are kept aside.</summary>
    /// <exception cref="UnreadableFileException">There is one, but it can't be read for now.</exception>
    public string LoadFromDisk(string saveName)
    {
        string text = Preferences.GetText(saveName);
        if (text.Length == 0)
        {
            string wanted = Preferences.GetText(FingerprintKey(saveName));
            var reading = FileAt(GetSafePath(saveName)).Read(content => Fingerprint(Decrypt(content) ?? "") == wanted, SafeFile.Patience);
            if (reading.Content is null)
            {
                // A store that was saved with items knows them by now: their file is lost, or was moved aside by a launch that was cut off.
                if (reading.WasDamaged || wanted.Length > 0)
                    EventManager.LoadFailed();
                return "";
            }
            if (Decrypt(reading.Content) is { } locked)
                return locked;
            text = LoadLegacy(reading.Content)!;
        }
        // Its file is older than the text, or has an older form.
        SaveToDisk(text, saveName);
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
