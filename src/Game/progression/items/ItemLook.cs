namespace Game;

/// <summary>What cards, rows and the item view all say and show of an item.</summary>
public static class ItemLook
{
    public static Rarity Rarity(this Item item) => item.Get<Rarity>("Rarity");

    public static bool IsLocked(this Item item) => item.Get<bool>("LockedForSalvage");

    public static int ForgeLevel(this Item item) => item.Get<int>("ForgeLevelUpgradeLevel");

    /// <summary>Damage, defence or health.</summary>
    public static int Stat(this Item item, StatType stat) => item.Get<int>(stat.ToString());

    /// <summary>All three, the highest first.</summary>
    public static (StatType stat, int value)[] LeadingStats(this Item item) =>
    [
        .. new[] { StatType.Damage, StatType.Defence, StatType.Health }
            .Select(stat => (stat, value: item.Stat(stat)))
            .OrderByDescending(static one => one.value),
    ];

    /// <summary>None for an item without an element worth telling.</summary>
    public static ElementUiProperties? Element(this Item item) => item.Get<ElementType>("ElementType") is > ElementType.Normal and var element
        ? GameConstants.Instance.LookOf(element)
        : null;

    public static void ShowIcon(this AddressableImage icon, Item item) => icon.LoadImageAsync(item.Get<AssetReference>("IconRef")!);

    public static void ShowStatIcon(this Image icon, StatType stat, Item item) =>
        (icon.Sprite, icon.Colour) = (GameConstants.Instance.statIcons.Find(row => row.statType == stat).statIcon, item.Rarity().Tint());

    /// <summary>The marks stand in the order of the elements, from fire on. Without an item none is shown.</summary>
    public static void ShowElement(this List<SceneObject> marks, Item? item)
    {
        var element = item?.Get<ElementType>("ElementType");
        for (int i = 0; i < marks.Count; i++)
            marks[i].SetActive(element == ElementType.Fire + i);
    }

    /// <summary>"Epic Sword", the first word in its colour, and the element behind it if there is room for one.</summary>
    public static void ShowKind(this CustomLocalizedText text, Item item, bool withElement = true)
    {
        string template = $"<color=#{item.Rarity().ColourCode()}>{{RARITY}}</color> {{ITEMCATEGORY}}";
        (string, object?)[] words =
        [
            ("RARITY", item.Rarity().Word()),
            ("ITEMCATEGORY", new LocalizedString(LocalizationTable.Items, LocalizationKeys.GetLocalizationKey(item.Category))),
        ];
        if (withElement && item.Element() is { } element)
        {
            template += $" <sprite=27 color=#C2A466> <color={element.colorCode}>{{ELEMENT}}</color> ";
            words = [.. words, ("ELEMENT", new LocalizedString(LocalizationTable.General, element.elementName))];
        }
        text.Apply(template, words);
    }

    /// <summary>Who can wear it.</summary>
    public static void ShowClass(this CustomLocalizedText text, Item item)
    {
        if (item.Get<CharacterClass>("CharacterClass") is var wanted and not CharacterClass.NA)
            text.Apply(LocalizationTable.Heroes, LocalizationKeys.GetLocalizationKey(wanted));
        else
            text.Apply(LocalizationTable.UI, "All");
    }

    public static void ShowSmallLevel(this Label label, Item item) => label.ShowLevel(
        $"{Writing.CaptionFont}<size=12><color=#{item.Rarity().ColourCode()}>{{LV}}</color></size></font> {item.Get<int>("Level")}");

    public static void ShowLargeLevel(this Label label, Item item) =>
        label.ShowLevel($"<color=#{item.Rarity().ColourCode()}>{{LV}} </color><size=21>{Writing.NumberFont}{item.Get<int>("Level")}");

    /// <summary>An arrow, how far the item is enhanced, and how far it can be.</summary>
    public static string Enhancement(this Item item, string arrowColour = "#C2A466", bool withCap = true) =>
        $"<voffset=-0.25em><size=160%><sprite=22 color={arrowColour}></size></voffset> {item.Get<int>("Upgrade")}"
        + (withCap ? $"/{GameConstants.Instance.GetItemMaxEnhanceLevel(item)}" : "");
}
