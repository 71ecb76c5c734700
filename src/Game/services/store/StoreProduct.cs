namespace Game;

/// <summary>Something that real money buys.</summary>
public sealed record StoreProduct(string Id, decimal LocalizedPrice, string IsoCurrencyCode);

/// <summary>What was bought in one go.</summary>
public sealed record StoreOrder(IReadOnlyList<StoreProduct?> Products, string? Receipt);
