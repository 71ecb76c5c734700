namespace Game;

/// <summary>An ordinary enemy.</summary>
public class Enemy_Normal : Enemy_Base;
