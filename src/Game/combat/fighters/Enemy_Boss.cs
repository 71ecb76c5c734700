namespace Game;

/// <summary>The boss at the end of a dungeon.</summary>
public class Enemy_Boss : Enemy_Base;
