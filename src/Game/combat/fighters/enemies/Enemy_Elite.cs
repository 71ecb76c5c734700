namespace Game;

/// <summary>Leads a group of ordinary enemies.</summary>
public class Enemy_Elite : Enemy_Base;
