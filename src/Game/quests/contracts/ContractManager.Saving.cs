namespace Game;

// The names and the order of the fields are the saved form.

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

    /// <summary>The text names the kinds of its records, and may come from outside: nothing but contracts is ever made from it.</summary>
    static readonly JsonForm Form = Json.WithKinds(indented: true,
        [.. typeof(ContractManager).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Contract_Data_Base)) && !type.IsAbstract)]);

    /// <summary>The first heroes are saved before the contracts are loaded; empty lists must not be taken for the player's.</summary>
    bool _isLoaded;

    public void Save(SaveType saveType)
    {
        if (!_isLoaded || saveType is not (SaveType.SaveAll or SaveType.SaveContractData))
            return;
        // This comes with every kill, so the texts are made from copies, by whoever needs them.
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

    /// <summary>Begins from nothing: the save may be another game's.</summary>
    public void Load()
    {
        // They begin at 1, so the first title of a kind is a II. The counts of saved games have begun there, too.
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
        // Earlier versions drew one more set at every launch without the time.
        if (contractCreationTime == default && contracts.Count > dailyContractCount + 1)
            contracts.RemoveRange(dailyContractCount + 1, contracts.Count - dailyContractCount - 1);
        if (contracts.Count == 0)
            CreateContracts();
    }
}
