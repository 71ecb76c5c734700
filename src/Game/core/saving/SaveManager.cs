namespace Game;

/// <summary>
/// Keeps the player's progress on the device. Small records lie in the preference store, one text for each section; the items lie in a
/// file of their own (see <see cref="SaveToDisk"/>). Other components keep records of their own with the hub's Save and Load.
/// </summary>
public sealed partial class SaveManager : Component
{
    public CurrencyManager currencyManager;

    /// <summary>
    /// False while what is in memory is not the player's: before the first load, and while another save takes the place of this one.
    /// Nothing is saved until then.
    /// </summary>
    internal bool isLoaded;

    RetireManager RetireManager => Get<RetireManager>()!;

    protected override void Created()
    {
        _cipher = SaveCipher.FromSettings();
        World.FinishBeforeQuitting(FinishWriting);
    }

    protected override void Enabled()
    {
        EventManager.OnSaveGame += Save;
        EventManager.OnSaveGameAsync += SaveAsync;
        EventManager.OnSave += Save;
        EventManager.OnLoad += Load;
    }

    protected override void Disabled()
    {
        EventManager.OnSaveGame -= Save;
        EventManager.OnSaveGameAsync -= SaveAsync;
        EventManager.OnSave -= Save;
        EventManager.OnLoad -= Load;
    }

    /// <summary>The player has no heroes yet, so they get what new heroes get.</summary>
    public bool IsFirstRun() => !Preferences.Has(CharacterSaveDatas.Key);

    void Save(SaveType saveType) => SaveAsync(saveType);

    /// <summary>Ends when the inventory file is written, too.</summary>
    public Task SaveAsync(SaveType saveType)
    {
        if (!IsReadyToSave())
            return Task.CompletedTask;
        switch (saveType)
        {
            case SaveType.SaveAll:
                SaveCharacters();
                SaveDungeons();
                SaveCurrencies();
                SaveGeneral();
                SaveTimerData();
                SaveRetireUpgrades();
                SaveInventory();
                break;
            case SaveType.SaveInventory:
                // Whoever wears, sells or pays for an item must be saved in the same moment as the item.
                SaveCharacters();
                SaveCurrencies();
                SaveInventory();
                break;
            case SaveType.SaveCharacters:
                SaveCharacters();
                break;
            case SaveType.SaveCurrencies:
                SaveCurrencies();
                break;
            case SaveType.SaveGeneral:
                SaveGeneral();
                break;
            case SaveType.SaveRetire:
                SaveRetireUpgrades();
                break;
            case SaveType.SavePlayerPrefs:
                Preferences.Flush();
                break;
        }
        return ProcessSaveQueue();
    }

    /// <summary>Any record under a key of its own.</summary>
    void Save(object obj, string saveName)
    {
        string json = Json.Records.Write(obj);
        Preferences.Set(saveName, json);
        CustomDebug.Log(saveName + " : " + json);
    }

    string Load(string saveName) => Preferences.GetText(saveName);

    /// <summary>Each section needs those before it: heroes wear items, the party is chosen from the heroes.</summary>
    public void Load()
    {
        isLoaded = false;
        LoadRetireUpgrades();
        LoadInventory();
        LoadCharacters();
        LoadDungeons();
        LoadCurrencies();
        new GeneralSaveData().LoadData(Load(GeneralSaveData.Key));
        new TimerSaveDatas().LoadData(Load(TimerSaveDatas.Key));
        isLoaded = true;
    }

    /// <summary>A hero without training is still being made.</summary>
    bool IsReadyToSave() => isLoaded && GlobalVariables.Instance.allCharacters is not [{ upgrades.Count: 0 }, ..];

    // ------------------------------------------------------------ sections

    void SaveCharacters()
    {
        var record = new CharacterSaveDatas();
        record.CreateSaveData(GlobalVariables.Instance.allCharacters);
        Preferences.Set(CharacterSaveDatas.Key, Json.Records.Write(record));
    }

    void SaveDungeons()
    {
        var record = new DungeonSaveDatas();
        record.CreateSaveData();
        string json = Json.Records.Write(record);
        Preferences.Set(DungeonSaveDatas.Key, json);
        CustomDebug.Log("saved dungeonSaveDatas : " + json);
    }

    void SaveCurrencies()
    {
        var record = new CurrencySaveDatas();
        record.CreateSaveData(currencyManager.currencies);
        Preferences.Set(CurrencySaveDatas.Key, Json.Records.Write(record));
    }

    void SaveGeneral()
    {
        var record = new GeneralSaveData();
        record.CreateSaveData();
        Preferences.Set(GeneralSaveData.Key, Json.Records.Write(record));
    }

    void SaveTimerData()
    {
        var record = new TimerSaveDatas();
        record.CreateSaveData();
        Preferences.Set(TimerSaveDatas.Key, Json.Records.Write(record));
    }

    void SaveRetireUpgrades()
    {
        var record = new RetireUpgradeSaveDatas();
        record.CreateSaveData(RetireManager.retireUpgrades);
        Preferences.Set(RetireUpgradeSaveDatas.Key, Json.Records.Write(record));
    }

    /// <summary>Also without a saved text: every upgrade then stands at level 0.</summary>
    void LoadRetireUpgrades()
    {
        string json = Load(RetireUpgradeSaveDatas.Key);
        CustomDebug.Log("load retireUpgradeSaveData : " + json);
        if (!SavedText.TryRead(Json.Records, RetireUpgradeSaveDatas.Key, json, out RetireUpgradeSaveDatas? record))
            record = new();
        record.LoadData(RetireManager);
    }

    void LoadCharacters()
    {
        if (new CharacterSaveDatas().LoadData(Load(CharacterSaveDatas.Key)) is { } characters)
            GlobalVariables.Instance.allCharacters = characters;
    }

    void LoadDungeons()
    {
        string json = Load(DungeonSaveDatas.Key);
        CustomDebug.Log("load dungeonSaveDatas : " + json);
        new DungeonSaveDatas().LoadData(json);
    }

    void LoadCurrencies()
    {
        if (new CurrencySaveDatas().LoadData(Load(CurrencySaveDatas.Key)) is { } currencies)
            currencyManager.SetCurrenciesFromSave(currencies);
    }
}
