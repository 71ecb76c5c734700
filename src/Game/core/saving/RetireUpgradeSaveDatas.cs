namespace Game;

// The names and the order of the fields are the saved form.

public sealed class RetireUpgradeSaveData
{
    public int ID;
    public int level;
}

/// <summary>The retire upgrades that the player has bought.</summary>
public sealed class RetireUpgradeSaveDatas
{
    internal const string Key = "retireUpgradeSaveDatas";

    public List<RetireUpgradeSaveData> retireUpgradeSaveDatas = [];

    public void CreateSaveData(List<RetireUpgrade> retireUpgrades) =>
        retireUpgradeSaveDatas = retireUpgrades.ConvertAll(upgrade => new RetireUpgradeSaveData { ID = upgrade.id, level = upgrade.level });

    public void LoadData(RetireManager retireManager) => retireManager.Load(retireUpgradeSaveDatas);
}
