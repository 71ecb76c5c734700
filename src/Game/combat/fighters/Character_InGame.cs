namespace Game;

/// <summary>What heroes and enemies have in common during a run.</summary>
public abstract class Character_InGame : NavMeshAgent_Base;
