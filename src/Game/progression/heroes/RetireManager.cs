namespace Game;

public sealed class RetireManager : Component
{
    public List<RetireUpgrade> retireUpgrades = [];

    public void Init() { }

    public void Load(List<RetireUpgradeSaveData> saved) { }
}
