namespace Game;

/// <summary>Base class of heroes and enemies.</summary>
public abstract class Character_Base : Component
{
    /// <summary>Id of the hero's saved record. 0 for enemies.</summary>
    public int uniqueCharacterId;

    public int UniqueCharacterId => uniqueCharacterId;

    /// <summary>Called when the fighter's model has been loaded.</summary>
    public virtual void Init() { }
}
