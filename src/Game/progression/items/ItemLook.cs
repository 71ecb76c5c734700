namespace Game;

/// <summary>Helpers that read the attributes of an item and show its name, icons and stats.</summary>
public static class ItemLook
{
    public static Rarity Rarity(this Item item) => item.Get<Rarity>("Rarity");

    public static bool IsLocked(this Item item) => item.Get<bool>("LockedForSalvage");

    public static int ForgeLevel(this Item item) => item.Get<int>("ForgeLevelUpgradeLevel");

    /// <summary>Returns the item's damage, defence or health.</summary>
    public static int Stat(this Item item, StatType stat) => item.Get<int>(stat.ToString());

    /// <summary>Returns damage, defence and health, the highest first.</summary>
    public static (StatType stat, int value)[] LeadingStats(this Item item) =>
    [
        .. new[] { StatType.Damage, StatType.Defence, StatType.Health }
            .Select(stat => (stat, value: item.Stat(stat)))
            .OrderByDescending(static one => one.value),
    ];

    /// <summary>Returns the name, colour and icons of the item's element, or null if the item has none.</summary>
    public static ElementUiProperties? Element(this Item item) => item.Get<ElementType>("ElementType") is > ElementType.Normal and var element
        ? GameConstants.Instance.LookOf(element)
        : null;

    public static void ShowIcon(this AddressableImage icon, Item item) => icon.LoadImageAsync(item.Get<AssetReference>("IconRef")!);

    public static void ShowStatIcon(this Image icon, StatType stat, Item item) =>
        (icon.Sprite, icon.Colour) = (GameConstants.Instance.statIcons.Find(row => row.statType == stat).statIcon, item.Rarity().Tint());

    /// <summary>
    /// Shows the icon of the item's element and hides all others. If the item is null or has no element, all are hidden. The icons must be
    /// in the order of the elements, starting with fire.
    /// </summary>
    public static void ShowElement(this List<SceneObject> marks, Item? item)
    {
        var element = item?.Get<ElementType>("ElementType");
        for (int i = 0; i < marks.Count; i++)
            marks[i].SetActive(element == ElementType.Fire + i);
    }

    /// <summary>Shows a text such as "Epic Sword", with the rarity in its colour, and the element if wanted.</summary>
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

    /// <summary>Shows the class that can wear the item, or "All".</summary>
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

    /// <summary>
    /// Returns the item's enhancement level with an arrow in front. If withCap is true, the highest possible level follows.
    /// </summary>
    public static string Enhancement(this Item item, string arrowColour = "#C2A466", bool withCap = true) =>
        $"<voffset=-0.25em><size=160%><sprite=22 color={arrowColour}></size></voffset> {item.Get<int>("Upgrade")}"
        + (withCap ? $"/{GameConstants.Instance.GetItemMaxEnhanceLevel(item)}" : "");
}
