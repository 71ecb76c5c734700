namespace Game;

/// <summary>The roster of all heroes.</summary>
public class HeroSelectPanel : Component;
