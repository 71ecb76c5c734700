namespace Game;

/// <summary>An enemy of any rank.</summary>
public abstract class Enemy_Base : Character_InGame;
