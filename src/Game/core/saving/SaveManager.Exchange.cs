namespace Game;

// Reads this save for a copy elsewhere, such as in the cloud, and replaces it by another save.
partial class SaveManager
{
    /// <summary>
    /// Returns the text that belongs to the preference store as it is now, or an empty one if there is no file. Changes no file.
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
    /// Whether the text can be loaded under this key. Keys other than those of the sections accept every text. Damaged records are refused
    /// instead of repaired, because the current save is still intact.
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
    /// Replaces this save by another one, written in a single flush. If it returns true, saving stays off until the new save is loaded,
    /// which must happen in the same frame. If it returns false, the old save stays in use.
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
                // This replaces a text that still waits for its file. There, an empty text would be taken for damage.
                if (items is not null)
                    QueueSave(InventoryName, () => items == "" ? "[]" : items);
            }))
            return true;
        isLoaded = wasLoaded;
        // If the disk was only slow, it may still write the other items. So write the current ones after them.
        _savedItemChanges = -1;
        SaveAsync(SaveType.SaveInventory);
        return false;
    }
}
