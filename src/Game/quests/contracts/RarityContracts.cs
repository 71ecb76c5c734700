namespace Game;

// Contracts for items or heroes of one rarity. The better the player's best item, the rarer the items that a contract can ask for, and the
// fewer of them it needs.
// Saved games contain the names of the Data classes and of their fields, so these names must stay.

public sealed class Contract_CollectItem_SO : Contract_Amount_SO
{
    protected override int LeastMinimum => 4;

    public override Contract_Data_Base CreateNewContract()
    {
        int best = BestItem;
        return SetContract(new Contract_CollectItem_Data
        {
            rarity = (Rarity)Roll(0, best - 1),
            itemAmountToCollect = Roll(minAmount / (best + 1), (maxAmount + 1) / (best + 1) - 1),
        });
    }
}

public sealed class Contract_CollectItem_Data : Contract_Rarity_Data
{
    public int itemAmountToCollect, currentItemAmount;

    protected override float Current { get => currentItemAmount; set => currentItemAmount = (int)value; }
    protected override float Required => itemAmountToCollect;
}

public sealed class Contract_CollectHero_SO : Contract_Amount_SO
{
    /// <summary>A contract may ask for 0 heroes: the first new hero then completes it, whatever his rarity is.</summary>
    protected override int LeastMinimum => 0;

    public override Contract_Data_Base CreateNewContract() => SetContract(new Contract_CollectHero_Data
    {
        rarity = (Rarity)Roll(0, GlobalVariables.Instance.allCharacters.Select(static hero => (int)hero.characterRarity).DefaultIfEmpty().Max()),
        amountToCollect = Roll(minAmount, maxAmount),
    });

    /// <summary>
    /// Also limits the target to <see cref="Contract_Amount_SO.maxAmount"/> if the contract isn't completed, because contracts from older
    /// versions can ask for more heroes.
    /// </summary>
    public override Contract_Data_Base SetContract(Contract_Data_Base record)
    {
        if (record is Contract_CollectHero_Data { isCompleted: false } open)
            open.amountToCollect = Math.Min(open.amountToCollect, maxAmount);
        return base.SetContract(record);
    }
}

public sealed class Contract_CollectHero_Data : Contract_Rarity_Data
{
    public int amountToCollect, currentAmountCollected;

    protected override float Current { get => currentAmountCollected; set => currentAmountCollected = (int)value; }
    protected override float Required => amountToCollect;
}

public sealed class Contract_UpgradeItem_SO : Contract_Amount_SO
{
    protected override int LeastMinimum => 5;

    public override Contract_Data_Base CreateNewContract()
    {
        int best = BestItem;
        return SetContract(new Contract_UpgradeItem_Data
        {
            rarity = (Rarity)Roll(0, best),
            amountToUpgrade = Roll(minAmount / (best + 2), (maxAmount + 1) / (best + 2) - 1),
        });
    }
}

public sealed class Contract_UpgradeItem_Data : Contract_Rarity_Data
{
    public int amountToUpgrade, currentAmountUpgraded;

    protected override float Current { get => currentAmountUpgraded; set => currentAmountUpgraded = (int)value; }
    protected override float Required => amountToUpgrade;
}

public sealed class Contract_CombineItem_SO : Contract_Amount_SO
{
    public override Contract_Data_Base CreateNewContract()
    {
        int best = BestItem;
        return SetContract(new Contract_CombineItem_Data
        {
            rarity = (Rarity)Roll(0, best - 1),
            amountToCreate = Roll(Math.Max(1, minAmount / (best + 1)), Math.Max(1, (maxAmount + 1) / (best + 1)) - 1),
        });
    }
}

public sealed class Contract_CombineItem_Data : Contract_Rarity_Data
{
    public int amountToCreate, currentAmountCreated;

    protected override float Current { get => currentAmountCreated; set => currentAmountCreated = (int)value; }
    protected override float Required => amountToCreate;

    public override List<LocalizerStringReferenceValue> GetProgressTextLocalizerStringValue(bool isActive) =>
        [new("XX", $"{amountToCreate}"), RarityName("YY"), Progress("ZZ", isActive)];
}
