namespace Game;

// These fields are the saved format: never rename or reorder them.

public sealed class RetireUpgradeSaveData
{
    public int ID;
    public int level;
}

/// <summary>The saved levels of the retire upgrades.</summary>
public sealed class RetireUpgradeSaveDatas
{
    internal const string Key = "retireUpgradeSaveDatas";

    public List<RetireUpgradeSaveData> retireUpgradeSaveDatas = [];

    public void CreateSaveData(List<RetireUpgrade> retireUpgrades) =>
        retireUpgradeSaveDatas = retireUpgrades.ConvertAll(upgrade => new RetireUpgradeSaveData { ID = upgrade.id, level = upgrade.level });

    public void LoadData(RetireManager retireManager) => retireManager.Load(retireUpgradeSaveDatas);
}
