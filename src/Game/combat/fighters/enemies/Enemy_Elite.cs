namespace Game;

/// <summary>A strong enemy that leads a group of ordinary ones.</summary>
public class Enemy_Elite : Enemy_Base;
