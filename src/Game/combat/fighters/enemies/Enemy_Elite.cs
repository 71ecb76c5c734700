namespace Game;

/// <summary>A strong enemy. Elites come in groups of three.</summary>
public class Enemy_Elite : Enemy_Base;
