namespace Game;

/// <summary>Root of everybody who fights.</summary>
public abstract class Character_Base : Component
{
    /// <summary>Of a hero, the id of its record.</summary>
    public int uniqueCharacterId;

    public int UniqueCharacterId => uniqueCharacterId;

    /// <summary>Once the model is there.</summary>
    public virtual void Init() { }
}
