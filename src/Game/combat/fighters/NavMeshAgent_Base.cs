namespace Game;

/// <summary>A fighter's way of walking.</summary>
public abstract class NavMeshAgent_Base : Character_Base;
