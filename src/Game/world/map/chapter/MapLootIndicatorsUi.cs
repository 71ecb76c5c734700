namespace Game;

/// <summary>Shows what a dungeon drops, with a group of cards for each rarity.</summary>
public sealed partial class MapLootIndicatorsUi : Component
{
    /// <summary>The groups of all rarities, in the order of <see cref="Rarity"/>.</summary>
    public List<MapLootIndicatorParent> mapLootIndicatorParents = [];
    public ScrollView scrollRect;
    public RectTransform viewPort, content;

    public void Init(DungeonData_SO dungeonSO)
    {
        Disable();
        mapLootIndicatorParents.ForEach(static group => group.Deactivate());
        foreach (var category in dungeonSO.ItemCategoriesToDropInDungeons)
        {
            if (!dungeonSO.DropPercentageSO.dropRateDict.Exists(row => row.rarity == category.rarity))
                continue;
            var group = mapLootIndicatorParents[(int)category.rarity];
            if (category.rarity == Rarity.Legendary && dungeonSO.dropListData.containsSpecialItems)
                group.Init(dungeonSO.dropListData.GetItemsToDropInListWithRarity(1, Rarity.Legendary));
            group.Init(category, dungeonSO.DropPercentageSO);
        }
        Set();
    }

    public void Disable() => mapLootIndicatorParents.ForEach(static group => group.DestroyObjects());

    /// <summary>
    /// Distributes the width among the groups. If the groups need more width, the
    /// player can scroll. One or two cards don't scroll and stay in the middle.
    /// </summary>
    void Set()
    {
        var shown = mapLootIndicatorParents.FindAll(static group => group.Object.ActiveSelf);
        float gaps = Gap * Math.Max(0, shown.Count - 1);
        float spare = MathF.Max(0, ChapterInfoPanel.Inner - gaps - shown.Sum(static group => group.LeastWidth));
        bool isFew = shown.Sum(static group => group.cards.Count) <= 2;
        float width = gaps + shown.Sum(group => group.Fit(group.LeastWidth + MathF.Min(spare / shown.Count, isFew ? 40 : spare)));
        (scrollRect.Horizontal, scrollRect.Ends, scrollRect.Velocity) = (!isFew, isFew ? ScrollEnds.Unrestricted : ScrollEnds.Elastic, default);
        content.AnchoredPosition = content.AnchoredPosition with { X = isFew ? (ChapterInfoPanel.Inner - width) / 2 : 0 };
    }
}

/// <summary>The cards of one rarity, and its drop chance.</summary>
public sealed partial class MapLootIndicatorParent : Component
{
    static readonly string[] Colours = ["#B5A993", "#528DFF", "#8C45FF", "#FF8928", "#DEAB8C"];

    public Template cardTemplate;
    public CustomLocalizedText dropPercentageText;
    public MonsterGridLayout grid;
    public List<MapLootIndicatorUi> cards = [];

    public void Init(ItemCategoriesToDropInDungeon category, DropPercentage_SO dropPercentage_SO)
    {
        var rarity = category.rarity;
        bool hasAll = Enum.GetValues<ItemType>().All(type => type == ItemType.NA || category.itemTypes.Contains(type));
        foreach (var type in hasAll ? [ItemType.NA] : category.itemTypes)
            NewCard().Init(rarity, type);
        float chance = dropPercentage_SO.dropRateDict.Find(row => row.rarity == rarity).dropPercentage;
        dropPercentageText.Apply("<color={COLOR}>{RARITY}</color> {PERCENT}",
            ("COLOR", Colours[(int)rarity]), ("RARITY", rarity.Word()), ("PERCENT", () => Writing.Percent(chance)));
        Object.SetActive(true);
    }

    public void Init(List<ItemDefinition> items) => items.ForEach(item => NewCard().Init(item));

    public void Deactivate() => Object.SetActive(false);

    public void DestroyObjects()
    {
        cards.ForEach(static card => Destroy(card.Hidden()));
        cards.Clear();
    }

    MapLootIndicatorUi NewCard()
    {
        cards.Add(Instantiate<MapLootIndicatorUi>(cardTemplate, Transform));
        return cards[^1];
    }
}

/// <summary>A card for a type of items, for all types, or for one special item. Its frame shows the rarity.</summary>
public sealed class MapLootIndicatorUi : Component
{
    /// <summary>Image that stands for the items, such as a sword or a chest. Hidden if the card shows one special item.</summary>
    public Image example;
    public Image itemCategoryImage, accentL, accentR, outline, background;
    public AddressableImage itemImage;

    /// <param name="itemType">The type of the items; <see cref="ItemType.NA"/> stands for all types.</param>
    public void Init(Rarity rarity, ItemType itemType)
    {
        itemCategoryImage.Sprite = GameConstants.Instance.IconOf(itemType) ?? Signs.Burst;
        itemCategoryImage.Colour = rarity.Tint();
        example.Sprite = itemType == ItemType.NA ? new ModelSprite("Chest") : new ModelSprite(ModelOf(itemType), rarity.ToString());
        SetImages(rarity);
    }

    public void Init(ItemDefinition item)
    {
        itemCategoryImage.Object.SetActive(false);
        example.Object.SetActive(false);
        itemImage.Object.SetActive(true);
        itemImage.LoadImageAsync(item.Get<AssetReference>("IconRef"));
        SetImages(item.Get<Rarity>("Rarity"));
    }

    static string ModelOf(ItemType type) => type switch
    {
        ItemType.Helm => "CrestedHelm",
        ItemType.Chest => "Armour",
        ItemType.Weapon => "Sword",
        ItemType.Misc => "Cape",
        _ => type.ToString(),
    };

    void SetImages(Rarity rarity)
    {
        var frames = rarity.Frames();
        (accentL.Sprite, accentR.Sprite, outline.Sprite, background.Sprite) = (frames.accent, frames.accent, frames.outline, frames.background);
    }
}
