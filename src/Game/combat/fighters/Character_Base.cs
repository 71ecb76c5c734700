namespace Game;

/// <summary>Root of everybody who fights.</summary>
public abstract class Character_Base : Component;
