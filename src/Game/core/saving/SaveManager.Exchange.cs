namespace Game;

// Reads the current save for a copy, such as the cloud save, and replaces the current save by another one.
partial class SaveManager
{
    /// <summary>
    /// Returns the current text of a save file, even if it still waits to be written. Returns an empty text if there is no file. Changes no
    /// file.
    /// </summary>
    /// <exception cref="UnreadableFileException">The file exists, but has no readable text.</exception>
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

    /// <summary>
    /// Returns whether a text from another save can be loaded under this key. Damaged texts are rejected instead of repaired, because the
    /// current save is still intact. An empty text is accepted for every key, and so is any text for a key that isn't listed here.
    /// </summary>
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
    /// Replaces the current save by another one, with a single flush. If this fails, returns false, and the current save stays in use.
    /// After a success, the caller must load the new save in the same frame.
    /// </summary>
    /// <param name="setKeys">Sets the values of the other save in the preference store.</param>
    /// <param name="items">The text of the other save's items. Null keeps the current items.</param>
    public bool Replace(Action setKeys, string? items)
    {
        bool wasLoaded = isLoaded;
        isLoaded = false;
        if (Preferences.Commit(() =>
            {
                setKeys();
                // An empty text would count as damaged, so write an empty list instead.
                if (items is not null)
                    QueueSave(InventoryName, () => items == "" ? "[]" : items);
            }))
            return true;
        isLoaded = wasLoaded;
        // If the disk was only slow, it may still write the items of the other save. So write the current items after them.
        _savedItemChanges = -1;
        SaveAsync(SaveType.SaveInventory);
        return false;
    }
}
