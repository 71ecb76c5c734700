namespace Game;

// For a copy of the save that lies elsewhere: what goes out, and how another save takes the place of this one.
partial class SaveManager
{
    /// <summary>The text that goes with the store as it is now; an empty one without a file. Changes nothing.</summary>
    /// <exception cref="UnreadableFileException">There is a file, but no text to be had from it.</exception>
    public string PeekAtDisk(string saveName)
    {
        string path = GetSafePath(saveName);
        if (Preferences.GetText(saveName) is { Length: > 0 } waiting)
            return waiting;
        if (!Path.Exists(path))
            return "";
        try
        {
            byte[] content = File.ReadAllBytes(path);
            return Decrypt(content) ?? LoadLegacy(content) ?? throw new IOException("It is damaged.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new UnreadableFileException(path, error);
        }
    }

    /// <summary>False when the key is one of the sections, and the text is not its record. Nothing is salvaged: this save is still whole.</summary>
    public static bool Accepts(string key, string text) => text == "" || key switch
    {
        InventoryName => IsValid(text) && Json.General.TryRead<List<ItemSaveData>>(text, out _),
        CharacterSaveDatas.Key => Json.Records.TryRead<CharacterSaveDatas>(text, out _),
        DungeonSaveDatas.Key => Json.Records.TryRead<DungeonSaveDatas>(text, out _),
        CurrencySaveDatas.Key => Json.Records.TryRead<CurrencySaveDatas>(text, out _),
        GeneralSaveData.Key => Json.Records.TryRead<GeneralSaveData>(text, out _),
        RetireUpgradeSaveDatas.Key => Json.Records.TryRead<RetireUpgradeSaveDatas>(text, out _),
        TimerSaveDatas.Key => Json.Records.TryRead<TimerSaveDatas>(text, out _),
        _ => true,
    };

    /// <summary>
    /// Commits another save with one flush. When that is true, saving stays off until it is loaded, which must happen in the same frame.
    /// Otherwise this one goes on as it was.
    /// </summary>
    /// <param name="setKeys">Puts the other save's values into the store.</param>
    /// <param name="items">None: the other save brings none, and these stay.</param>
    public bool Replace(Action setKeys, string? items)
    {
        bool wasLoaded = isLoaded;
        isLoaded = false;
        if (Preferences.Commit(() =>
            {
                setKeys();
                // This takes the place of a text that still waits for its file. An empty one would count as damage there.
                if (items is not null)
                    QueueSave(InventoryName, () => items == "" ? "[]" : items);
            }))
            return true;
        isLoaded = wasLoaded;
        // A disk that was only too slow may still write the other items. These follow them.
        _savedItems = -1;
        SaveAsync(SaveType.SaveInventory);
        return false;
    }
}
