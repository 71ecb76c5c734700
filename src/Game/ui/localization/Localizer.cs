namespace Game;

/// <summary>The string tables. Each is a file of this name in every language.</summary>
public enum LocalizationTable
{
    General, Items, ContractsAndQuests, Heroes, Skills, UI, Affixes, Dungeons, Store, Tutorial, RetireUpgrades, Notifications,
}

/// <summary>
/// Finished texts in the selected language, for code that puts a text together by itself.
/// A label follows the language better with <see cref="CustomLocalizedText"/>.
/// </summary>
public static class Localizer
{
    public static string GetLocalizationTableNameByEnum(LocalizationTable table) => table.ToString();

    /// <summary>The entry as it was written; placeholders stay. See <see cref="StringTables.Resolve"/> for missing ones.</summary>
    public static string GetLocalizedString(LocalizationTable table, string key) => StringTables.Resolve(table, key);

    /// <summary>The entry with its placeholders filled. A missing one shows its key.</summary>
    public static string GetLocalizedString(LocalizationTable table, string key, List<LocalizerStringReferenceValue> args) =>
        SmartText.Format(StringTables.FindInAny(table, key) ?? key, Texts(args));

    // The same as Apply.

    public static void SetText(CustomLocalizedText text, LocalizationTable table, string key, List<LocalizerStringReferenceValue> args) =>
        text.Apply(table, key, args);

    public static void SetText(CustomLocalizedText text, LocalizationTable table, string key, List<StringVariableReferenceValue> args) =>
        text.Apply(table, key, args);

    /// <summary>Upper case by the rules of the selected language.</summary>
    internal static string ToUpper(string text) => text == "" ? "" : MyTools.ToUpperOptimized(text, Locales.Selected.Culture);

    /// <summary>Prefix and suffix are plain here, and keep their case.</summary>
    static Dictionary<string, string> Texts(List<LocalizerStringReferenceValue> args)
    {
        var texts = new Dictionary<string, string>();
        foreach (var one in args)
            texts[one.key] = one.prefix + one.Text() + one.suffix;
        return texts;
    }
}

/// <summary>Names of entries that belong to a value. The comment says which table has them.</summary>
public static class LocalizationKeys
{
    /// <summary>Items.</summary>
    public static string GetLocalizationKey(ItemCategory itemCategory) => "ItemCategoryName_" + itemCategory.Name;

    /// <summary>General.</summary>
    public static string GetLocalizationKey(Rarity rarity) => "Rarity_" + rarity;

    /// <summary>Heroes.</summary>
    public static string GetLocalizationKey(CharacterClass characterClass) => "HeroClass_" + characterClass;

    /// <summary>Skills.</summary>
    public static string GetLocalizationKey(SkillType skillType) => "SkillType_" + skillType;

    /// <summary>General.</summary>
    public static string GetLocalizationKey(CurrencyType currencyType) => "Currency_" + currencyType;
}
