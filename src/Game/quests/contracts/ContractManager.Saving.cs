namespace Game;

// Saved games contain the names of the fields in the next two classes, so don't rename or remove these fields.

public sealed class ContractTypeCompletionCount
{
    public int contractId;
    public int completedCount;
}

public sealed class ContractDatas
{
    public List<Contract_Data_Base> contracts = [];
    public DateTime newContractCreationTime;
}

partial class ContractManager
{
    const string Key = "ContractsSaveData", CountsKey = "ContractTypeCompletionCounts";

    /// <summary>
    /// Format of the saved contracts. The text names the type of each record and may have been manipulated, so only contract types are
    /// accepted.
    /// </summary>
    static readonly JsonForm Form = Json.WithKinds(indented: true,
        [.. typeof(ContractManager).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Contract_Data_Base)) && !type.IsAbstract)]);

    /// <summary>
    /// Whether the contracts are loaded. Before that, Save does nothing, because it would replace the saved contracts by an empty list.
    /// </summary>
    bool _isLoaded;

    public void Save(SaveType saveType)
    {
        if (!_isLoaded || saveType is not (SaveType.SaveAll or SaveType.SaveContractData))
            return;
        // Save can be called at every kill, so the records are only copied here, and turned into text when the file is written.
        var record = new ContractDatas
        {
            contracts = contracts.ConvertAll(static contract => contract.Copy()),
            newContractCreationTime = contractCreationTime,
        };
        Preferences.Set(Key, () => Form.Write(record));
        var counts = contractTypeCompletionCounts.ConvertAll(
            static count => new ContractTypeCompletionCount { contractId = count.contractId, completedCount = count.completedCount });
        Preferences.Set(CountsKey, () => Json.General.Write(counts));
    }

    /// <summary>Loads the contracts. Replaces all current ones, which may belong to another saved game.</summary>
    public void Load()
    {
        // The counts start at 1, so the numerals in the titles of contracts start at II. Don't fix that, because existing saved games
        // started in the same way.
        contractTypeCompletionCounts =
            SavedText.TryRead(Json.General, CountsKey, Preferences.GetText(CountsKey), out List<ContractTypeCompletionCount>? counts)
            ? [.. counts.OfType<ContractTypeCompletionCount>()]
            : [.. contractSOs.DistinctBy(static kind => kind.contractId)
                .Select(static kind => new ContractTypeCompletionCount { contractId = kind.contractId, completedCount = 1 })];

        string text = Preferences.GetText(Key);
        CustomDebug.Log("Contract json : " + text);
        var saved = SavedText.TryRead(Form, Key, text, out ContractDatas? read) ? read : new();
        contractCreationTime = saved.newContractCreationTime;
        contracts = [];
        foreach (var contract in (saved.contracts ?? []).OfType<Contract_Data_Base>())
        {
            if (contractSOs.Append(bonusContract).FirstOrDefault(kind => kind?.contractId == contract.id) is { } definition)
                contracts.Add(definition.SetContract(contract));
        }
        _isLoaded = true;
        // Older versions added another set of contracts at every launch at which the server's time was unknown. Only the first set is kept.
        if (contractCreationTime == default && contracts.Count > dailyContractCount + 1)
            contracts.RemoveRange(dailyContractCount + 1, contracts.Count - dailyContractCount - 1);
        if (contracts.Count == 0)
            CreateContracts();
    }
}
