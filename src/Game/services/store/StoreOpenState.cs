namespace Game;

/// <summary>The shelf that the store opens at.</summary>
public enum StoreOpenState { Default, GearChest, HeroChest, Diamonds, Heroes, Gear, NoAds }
