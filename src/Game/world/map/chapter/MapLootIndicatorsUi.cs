namespace Game;

/// <summary>What a dungeon drops, in one group for each rarity.</summary>
public sealed partial class MapLootIndicatorsUi : Component
{
    /// <summary>By rarity.</summary>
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

    /// <summary>The groups share the card's width. What needs more can be pushed aside; one or two cards stand still in the middle.</summary>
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

/// <summary>The cards of one rarity, and how likely it is.</summary>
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

/// <summary>A type of item, all types, or one special item, in the frame of its rarity.</summary>
public sealed class MapLootIndicatorUi : Component
{
    /// <summary>A thing of the type, to go with its sign.</summary>
    public Image example;
    public Image itemCategoryImage, accentL, accentR, outline, background;
    public AddressableImage itemImage;

    /// <param name="itemType"><see cref="ItemType.NA"/> stands for all.</param>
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
