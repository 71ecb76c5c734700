namespace Game;

/// <summary>A kind of daily contract. It rolls the targets of each new one.</summary>
public abstract class Contract_Base_SO : DataAsset
{
    /// <summary>One of <see cref="ContractKind"/>.</summary>
    public int contractId;
    public string contractName = "";

    /// <summary>Key of the explanation; that of the title has "_Name" behind it.</summary>
    public string contractExplanationID;
    public double gemRewardAmount;
    public bool isBonusContract;

    public int ContractId => contractId;
    public string ContractExplanationID => contractExplanationID;

    /// <summary>The highest rarity below Mythic of which the player has an item.</summary>
    protected static int BestItem => (int)MyTools.Instance.GetHighestRarityAvailableInInventory();

    public abstract Contract_Data_Base CreateNewContract();

    public virtual Contract_Data_Base SetContract(Contract_Data_Base record)
    {
        (record.id, record.explanationTextID) = (contractId, contractExplanationID);
        (record.gemRewardAmount, record.isBonusContract) = (gemRewardAmount, isBonusContract);
        return record;
    }

    /// <summary>Both ends can come. A range that is empty gives its lower end.</summary>
    protected static int Roll(int least, int most) => most <= least ? least : Dice.Range(least, most + 1);

    /// <summary>One or two dungeons further than this one; at the end of the campaign, one or two before the last that was won.</summary>
    protected static DungeonData_SO DungeonAfter(DungeonData_SO won) => DungeonOrEarlier(won.id + Roll(1, 2));

    protected static DungeonData_SO DungeonOrEarlier(int id)
    {
        var state = GlobalVariables.Instance;
        return Find(id) ?? Find(state.GetLastFinishedDungeon().id - Roll(1, 2)) ?? state.allDungeons[0];

        DungeonData_SO? Find(int wanted) => state.allDungeons.Find(dungeon => dungeon.id == wanted);
    }
}

/// <summary>A kind that asks for so many of something.</summary>
public abstract class Contract_Amount_SO : Contract_Base_SO
{
    public int minAmount, maxAmount;

    /// <summary>Below it, a player with good items would be asked for nothing.</summary>
    protected virtual int LeastMinimum => 1;

    protected override void Check() => new Rules(this)
        .Must(minAmount >= LeastMinimum && maxAmount >= minAmount, $"minAmount must be at least {LeastMinimum}, and maxAmount no less.")
        .End();
}
