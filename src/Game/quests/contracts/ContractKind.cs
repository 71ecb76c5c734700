namespace Game;

/// <summary>What a contract counts, by the ids that <see cref="EventManager.ContractRequirementIncreased"/> reports.</summary>
public static class ContractKind
{
    public const int NewItem = 9, NewHero = 10, EnhancedItem = 11;
}
