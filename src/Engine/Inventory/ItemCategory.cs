namespace Engine;

/// <summary>A category of items. It can belong to several wider categories.</summary>
public sealed class ItemCategory : DataAsset
{
    /// <summary>
    /// Largest number of parent levels to search. Without this limit, the search would never end if faulty content has categories that
    /// contain each other.
    /// </summary>
    const int MostLevels = 10;

    public uint id;

    /// <summary>The wider categories to which this one directly belongs.</summary>
    public List<ItemCategory> parents = [];

    /// <summary>Returns whether the other category is this one or belongs to it, directly or through its parents.</summary>
    public bool Contains(ItemCategory? other) => Contains(other, MostLevels);

    bool Contains(ItemCategory? other, int levels)
    {
        if (ReferenceEquals(this, other))
            return true;
        if (other is null || levels == 0)
            return false;
        foreach (var parent in other.parents)
        {
            if (Contains(parent, levels - 1))
                return true;
        }
        return false;
    }

    protected internal override void Check()
    {
        if (ItemDatabase.FindCategory(id) is { } first && first != this)
            throw new ContentException($"{Name}: the id {id} belongs to {first.Name}; give it another.");
        if (parents.Exists(Contains))
            throw new ContentException($"{Name}: it lies below itself; take it out of the parents of {parents.Find(Contains)!.Name}.");
    }
}
