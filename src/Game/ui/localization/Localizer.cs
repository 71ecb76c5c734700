namespace Game;

/// <summary>The string tables. In the folder of a language, each table is a file with the same name.</summary>
public enum LocalizationTable
{
    General, Items, ContractsAndQuests, Heroes, Skills, UI, Affixes, Dungeons, Store, Tutorial, RetireUpgrades, Notifications,
}

/// <summary>
/// Returns texts in the selected language, for code that composes a text. Such a text doesn't change with the language; for labels, use
/// <see cref="CustomLocalizedText"/>.
/// </summary>
public static class Localizer
{
    public static string GetLocalizationTableNameByEnum(LocalizationTable table) => table.ToString();

    /// <summary>
    /// Returns the text of an entry, with its {placeholders} unfilled. If the entry is missing, returns a text that says so.
    /// </summary>
    public static string GetLocalizedString(LocalizationTable table, string key) => StringTables.Resolve(table, key);

    /// <summary>Returns the text of an entry, with its {placeholders} filled. If the entry is missing, returns its key.</summary>
    public static string GetLocalizedString(LocalizationTable table, string key, List<LocalizerStringReferenceValue> args) =>
        SmartText.Format(StringTables.FindInAny(table, key) ?? key, Texts(args));

    public static void SetText(CustomLocalizedText text, LocalizationTable table, string key, List<LocalizerStringReferenceValue> args) =>
        text.Apply(table, key, args);

    public static void SetText(CustomLocalizedText text, LocalizationTable table, string key, List<StringVariableReferenceValue> args) =>
        text.Apply(table, key, args);

    /// <summary>Turns a text into capital letters, by the rules of the selected language.</summary>
    internal static string ToUpper(string text) => text == "" ? "" : MyTools.ToUpperOptimized(text, Locales.Selected.Culture);

    /// <summary>Returns the text for each placeholder. Placeholders in prefixes and suffixes aren't replaced.</summary>
    static Dictionary<string, string> Texts(List<LocalizerStringReferenceValue> args)
    {
        var texts = new Dictionary<string, string>();
        foreach (var one in args)
            texts[one.key] = one.prefix + one.Text() + one.suffix;
        return texts;
    }
}

/// <summary>Returns the keys of the texts that name a value, such as a rarity.</summary>
public static class LocalizationKeys
{
    /// <summary>Returns the key of the category's name, which is in the table Items.</summary>
    public static string GetLocalizationKey(ItemCategory itemCategory) => "ItemCategoryName_" + itemCategory.Name;

    /// <summary>Returns the key of the rarity's name, which is in the table General.</summary>
    public static string GetLocalizationKey(Rarity rarity) => "Rarity_" + rarity;

    /// <summary>Returns the key of the class's name, which is in the table Heroes.</summary>
    public static string GetLocalizationKey(CharacterClass characterClass) => "HeroClass_" + characterClass;

    /// <summary>Returns the key of the skill type's name, which is in the table Skills.</summary>
    public static string GetLocalizationKey(SkillType skillType) => "SkillType_" + skillType;

    /// <summary>Returns the key of the currency's name, which is in the table General.</summary>
    public static string GetLocalizationKey(CurrencyType currencyType) => "Currency_" + currencyType;
}
