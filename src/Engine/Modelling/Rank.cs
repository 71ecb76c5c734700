namespace Engine;

/// <summary>How much a figure has to say: size, headgear and light grow with it.</summary>
public enum Rank { Minion, Elite, Miniboss, Boss }
