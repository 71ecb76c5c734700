namespace Game;

partial class MyTools
{
    /// <summary>Every kind of weapon lies directly below the category of all weapons.</summary>
    public ItemType GetItemType(ItemCategory category)
    {
        var names = GameConstants.Instance.itemCategoryNamesByEnums;
        string weapons = names.Find(row => row.itemType == ItemType.Weapon).itemCategoryName;
        return category.parents.Exists(parent => parent.Name == weapons)
            ? ItemType.Weapon
            : names.Find(row => row.itemCategoryName == category.Name).itemType;
    }
}
