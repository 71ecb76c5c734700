namespace Game;

/// <summary>Something that real money buys.</summary>
public class StoreProduct;
