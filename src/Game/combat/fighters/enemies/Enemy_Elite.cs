namespace Game;

/// <summary>A strong enemy. Dungeons place elites in groups of three.</summary>
public class Enemy_Elite : Enemy_Base;
