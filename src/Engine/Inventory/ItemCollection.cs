namespace Engine;

/// <summary>An item and how many of it there are.</summary>
public readonly record struct ItemInfo(Item Item, int Amount);

/// <summary>A collection of items, in the order in which they were added.</summary>
public sealed class ItemCollection(string name)
{
    readonly List<ItemInfo> _stacks = [];
    readonly Dictionary<uint, Item> _byId = [];

    public IReadOnlyList<ItemInfo> Stacks => _stacks;

    public int Count => _stacks.Count;

    public bool Contains(Item? item) => item is not null && Find(item.Id) == item;

    public Item? Find(uint id) => _byId.GetValueOrDefault(id);

    /// <summary>
    /// Adds an item, unless the collection already contains it. If another item in the collection has the same id, the added item gets a
    /// new one.
    /// </summary>
    public void Add(Item item, int amount = 1)
    {
        if (amount <= 0 || Contains(item))
            return;
        if (item.Id == 0 || _byId.ContainsKey(item.Id))
        {
            uint id = PlayerInventory.NewId();
            Log.Warning($"{item}: its id is taken in {name}; it is {id} now.");
            item.Id = id;
        }
        PlayerInventory.Changes++;
        _byId.Add(item.Id, item);
        _stacks.Add(new(item, amount));
    }

    public void Remove(Item item, int amount = 1)
    {
        if (amount <= 0 || !Contains(item))
            return;
        PlayerInventory.Changes++;
        int place = _stacks.FindIndex(stack => stack.Item == item);
        int left = _stacks[place].Amount - amount;
        if (left > 0)
        {
            _stacks[place] = new(item, left);
            return;
        }
        _stacks.RemoveAt(place);
        _byId.Remove(item.Id);
    }

    public void Clear()
    {
        PlayerInventory.Changes++;
        _stacks.Clear();
        _byId.Clear();
    }
}
