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
                SaveCharactersAndItems();
                SaveDungeons();
                SaveCurrencies();
                SaveGeneral();
                SaveTimerData();
                SaveRetireUpgrades();
                SaveInventory();
                break;
            case SaveType.SaveInventory:
                // What an item has cost or brought in is saved in the same moment.
                SaveCharactersAndItems();
                SaveCurrencies();
                SaveInventory();
                break;
            case SaveType.SaveCharacters:
                SaveCharactersAndItems();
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
        LoadSection(RetireUpgradeSaveDatas.Key, LoadRetireUpgrades);
        LoadSection(InventoryName, new InventorySaverCustom().LoadData, LoadFromDisk);
        LoadSection(CharacterSaveDatas.Key, LoadCharacters);
        LoadSection(DungeonSaveDatas.Key, LoadDungeons);
        LoadSection(CurrencySaveDatas.Key, LoadCurrencies);
        LoadSection(GeneralSaveData.Key, new GeneralSaveData().LoadData);
        LoadSection(TimerSaveDatas.Key, new TimerSaveDatas().LoadData);
        isLoaded = true;
    }

    /// <summary>Whatever is wrong with one section, the player keeps the others.</summary>
    void LoadSection(string key, Action<string> load, Func<string, string>? read = null)
    {
        string text = "";
        try
        {
            text = (read ?? Load)(key);
            load(text);
        }
        catch (Exception error)
        {
            Log.Error(error, this);
            SavedText.KeepAside(key, text);
        }
    }

    /// <summary>A hero without training is still being made.</summary>
    bool IsReadyToSave() => isLoaded && GlobalVariables.Instance.allCharacters is not [{ upgrades.Count: 0 }, ..];

    // ------------------------------------------------------------ sections

    /// <summary>Heroes refer to the items that they wear, so the store never holds the ones without the others.</summary>
    void SaveCharactersAndItems()
    {
        var record = new CharacterSaveDatas();
        record.CreateSaveData(GlobalVariables.Instance.allCharacters);
        Preferences.Set(CharacterSaveDatas.Key, Json.Records.Write(record));
        Preferences.Set(InventoryName, new InventorySaverCustom().CreateSaveData());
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
    void LoadRetireUpgrades(string json)
    {
        CustomDebug.Log("load retireUpgradeSaveData : " + json);
        if (!SavedText.TryRead(Json.Records, RetireUpgradeSaveDatas.Key, json, out RetireUpgradeSaveDatas? record))
            record = new();
        record.LoadData(RetireManager);
    }

    static void LoadCharacters(string json)
    {
        if (new CharacterSaveDatas().LoadData(json) is { } characters)
            GlobalVariables.Instance.allCharacters = characters;
    }

    static void LoadDungeons(string json)
    {
        CustomDebug.Log("load dungeonSaveDatas : " + json);
        new DungeonSaveDatas().LoadData(json);
    }

    void LoadCurrencies(string json)
    {
        if (new CurrencySaveDatas().LoadData(json) is { } currencies)
            currencyManager.SetCurrenciesFromSave(currencies);
    }
}
