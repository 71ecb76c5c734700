namespace Game;

/// <summary>Nearly as strong as a boss, with an element of its own.</summary>
public class Enemy_Miniboss : Enemy_Base;
