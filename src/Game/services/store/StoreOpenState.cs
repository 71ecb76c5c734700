namespace Game;

/// <summary>The section that the store shows when it opens.</summary>
public enum StoreOpenState { Default, GearChest, HeroChest, Diamonds, Heroes, Gear, NoAds }
