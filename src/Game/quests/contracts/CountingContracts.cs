namespace Game;

// Contracts that count what the player does. Saved games contain the names
// of the Data classes and of their fields, so these names must stay.

public sealed class Contract_KillMob_SO : Contract_Base_SO
{
    public int minKillRequired, maxKillRequired;

    public int MinKillRequired => minKillRequired;
    public int MaxKillRequired => maxKillRequired;

    public override Contract_Data_Base CreateNewContract() =>
        SetContract(new Contract_KillMob_Data { killCountRequiredToComplete = Roll(minKillRequired, maxKillRequired) });
}

public sealed class Contract_KillMob_Data : Contract_Counting_Data
{
    public float killCountRequiredToComplete, currentKillCount;

    protected override float Current { get => currentKillCount; set => currentKillCount = value; }
    protected override float Required => killCountRequiredToComplete;

    /// <summary>Counts one enemy, whatever the reported amount is.</summary>
    public override void RequirementIncrease(double amount, string requirement)
    {
        base.RequirementIncrease(1, requirement);
        CustomDebug.Log($"{Current}/{Required}");
    }
}

public sealed class Contract_FinishDungeon_Amount_SO : Contract_Base_SO
{
    /// <summary>Lowest number of dungeons that a contract can ask for.</summary>
    public int minDungeonFinishAmount;

    /// <summary>Upper limit for the number of dungeons that a contract can ask for, exclusive.</summary>
    public int maxDungeonFinishAmount;

    public override Contract_Data_Base CreateNewContract() =>
        SetContract(new Contract_FinishDungeon_Amount_Data
        {
            requiredDungeonAmountToFinish = Roll(minDungeonFinishAmount, maxDungeonFinishAmount - 1),
        });
}

public sealed class Contract_FinishDungeon_Amount_Data : Contract_Counting_Data
{
    public int requiredDungeonAmountToFinish, currentFinishedDungeonAmount;

    protected override float Current { get => currentFinishedDungeonAmount; set => currentFinishedDungeonAmount = (int)value; }
    protected override float Required => requiredDungeonAmountToFinish;
}

public sealed class Contract_OpenChestInGame_SO : Contract_Amount_SO
{
    public override Contract_Data_Base CreateNewContract() =>
        SetContract(new Contract_OpenChestInGame_Data { chestAmountToOpen = Roll(minAmount, maxAmount) });
}

public sealed class Contract_OpenChestInGame_Data : Contract_Counting_Data
{
    public int chestAmountToOpen, currentOpenedChestAmount;

    protected override float Current { get => currentOpenedChestAmount; set => currentOpenedChestAmount = (int)value; }
    protected override float Required => chestAmountToOpen;
}

public sealed class Contract_OpenChestInStore_SO : Contract_Amount_SO
{
    public override Contract_Data_Base CreateNewContract() =>
        SetContract(new Contract_OpenChestInStore_Data { chestAmountToOpen = Roll(minAmount, maxAmount) });
}

public sealed class Contract_OpenChestInStore_Data : Contract_Counting_Data
{
    public int chestAmountToOpen, currentOpenedChestAmount;

    protected override float Current { get => currentOpenedChestAmount; set => currentOpenedChestAmount = (int)value; }
    protected override float Required => chestAmountToOpen;
}

public sealed class Contract_UseUltimate_SO : Contract_Amount_SO
{
    public override Contract_Data_Base CreateNewContract() =>
        SetContract(new Contract_UseUltimate_Data { ultimateAmountToUse = Roll(minAmount, maxAmount) });
}

public sealed class Contract_UseUltimate_Data : Contract_Counting_Data
{
    public int ultimateAmountToUse, currentUltimateAmountUsed;

    protected override float Current { get => currentUltimateAmountUsed; set => currentUltimateAmountUsed = (int)value; }
    protected override float Required => ultimateAmountToUse;
}

public sealed class Contract_CompleteContracts_SO : Contract_Base_SO
{
    public const int Needed = 5;

    public override Contract_Data_Base CreateNewContract() =>
        SetContract(new Contract_CompleteContracts_Data { contractAmountToComplete = Needed });
}

public sealed class Contract_CompleteContracts_Data : Contract_Counting_Data
{
    public int contractAmountToComplete, currentContractCompletedAmount;

    protected override float Current { get => currentContractCompletedAmount; set => currentContractCompletedAmount = (int)value; }
    protected override float Required => contractAmountToComplete;
}
