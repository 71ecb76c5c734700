namespace Game;

/// <summary>A kind of daily contract, which creates the contracts of this kind.</summary>
public abstract class Contract_Base_SO : DataAsset
{
    /// <summary>Number of this kind in <see cref="ContractKind"/>.</summary>
    public int contractId;
    public string contractName = "";

    /// <summary>Key of the explanation. The key of the title is the same with "_Name" at its end.</summary>
    public string contractExplanationID;
    public double gemRewardAmount;
    public bool isBonusContract;

    public int ContractId => contractId;
    public string ContractExplanationID => contractExplanationID;

    /// <summary>Highest rarity among the player's equipment. Mythic items are ignored.</summary>
    protected static int BestItem => (int)MyTools.Instance.GetHighestRarityAvailableInInventory();

    public abstract Contract_Data_Base CreateNewContract();

    public virtual Contract_Data_Base SetContract(Contract_Data_Base record)
    {
        (record.id, record.explanationTextID) = (contractId, contractExplanationID);
        (record.gemRewardAmount, record.isBonusContract) = (gemRewardAmount, isBonusContract);
        return record;
    }

    /// <summary>Returns a random number. Both ends are inclusive. An empty range returns its lower end.</summary>
    protected static int Roll(int least, int most) => most <= least ? least : Dice.Range(least, most + 1);

    /// <summary>
    /// Returns the first or second dungeon after <paramref name="won"/>, at random, or an earlier one if the campaign has no such dungeon.
    /// </summary>
    protected static DungeonData_SO DungeonAfter(DungeonData_SO won) => DungeonOrEarlier(won.id + Roll(1, 2));

    protected static DungeonData_SO DungeonOrEarlier(int id)
    {
        var state = GlobalVariables.Instance;
        return Find(id) ?? Find(state.GetLastFinishedDungeon().id - Roll(1, 2)) ?? state.allDungeons[0];

        DungeonData_SO? Find(int wanted) => state.allDungeons.Find(dungeon => dungeon.id == wanted);
    }
}

/// <summary>
/// A kind of contract with a random target, in a range that is calculated from <see cref="minAmount"/> and <see cref="maxAmount"/>.
/// </summary>
public abstract class Contract_Amount_SO : Contract_Base_SO
{
    public int minAmount, maxAmount;

    /// <summary>Lowest allowed value of <see cref="minAmount"/>.</summary>
    protected virtual int LeastMinimum => 1;

    protected override void Check() => new Rules(this)
        .Must(minAmount >= LeastMinimum && maxAmount >= minAmount, $"minAmount must be at least {LeastMinimum}, and maxAmount no less.")
        .End();
}
