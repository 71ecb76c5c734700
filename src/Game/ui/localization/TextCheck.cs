using System.Text.RegularExpressions;

namespace Game;

/// <summary>
/// Finds problems in the translations: missing texts, variables that differ between two languages, and variables without braces, which
/// would never be replaced. The content must be loaded.
/// </summary>
public static partial class TextCheck
{
    /// <summary>Returns a line for each problem, sorted by table and key.</summary>
    /// <param name="sources">Folder with source code, to check the entries that the code uses, too. Null checks only the content.</param>
    public static List<string> Problems(string? sources = null)
    {
        var locales = Locales.Available;
        var wanted = new HashSet<(LocalizationTable table, string key)>(locales.SelectMany(static locale => locale.Entries.Keys));
        wanted.UnionWith(OfValues());
        wanted.UnionWith(OfContent().Where(static entry => !string.IsNullOrEmpty(entry.key)));
        if (sources is not null)
            wanted.UnionWith(Directory.EnumerateFiles(sources, "*.cs", SearchOption.AllDirectories)
                .SelectMany(static file => OfCode(File.ReadAllText(file))));

        var problems = new List<string>();
        foreach (var (table, key) in wanted.OrderBy(static entry => entry.table).ThenBy(static entry => entry.key, StringComparer.Ordinal))
        {
            string? first = StringTables.Find(table, key, locales[0]);
            foreach (var locale in locales)
            {
                string? text = StringTables.Find(table, key, locale);
                if (text is null)
                    problems.Add($"{locale.Code}/{table}.txt: \"{key}\" is missing.");
                else if (BareVariable().Match(text) is { Success: true, Value: var bare })
                    problems.Add($"{locale.Code}/{table}.txt: \"{key}\" would show {bare} as it stands; write {{{bare}}}.");
                else if (first is not null && !Variables(text).SetEquals(Variables(first)))
                    problems.Add($"{locale.Code}/{table}.txt: \"{key}\" has the variables {NamesIn(text)} instead of {NamesIn(first)}.");
            }
        }
        return problems;
    }

    /// <summary>
    /// Finds the text entries that a source file uses: the texts of its layouts, and keys that stand after the name of their table, as in
    /// LocalizationTable.UI, "Free".
    /// </summary>
    public static IEnumerable<(LocalizationTable table, string key)> OfCode(string code)
    {
        code = Comment().Replace(code, "");
        foreach (Match match in NamedEntry().Matches(code))
            yield return (Enum.Parse<LocalizationTable>(match.Groups[1].Value), match.Groups[2].Value);
        foreach (Match match in LayoutWords().Matches(code).Concat(Choices().Matches(code)))
        {
            foreach (Capture words in match.Groups["words"].Captures)
            {
                // Skips symbols, numbers and texts with {placeholders}.
                if (words.Value.Any(char.IsLetter) && !words.Value.Contains('{'))
                    yield return (LocalizationTable.UI, Regex.Unescape(words.Value));
            }
        }
    }

    static HashSet<string> Variables(string text) =>
        [.. SmartText.Placeholders(text), .. BareVariable().Matches(text).Select(static match => match.Value)];

    static string NamesIn(string text) => Variables(text) is { Count: > 0 } names ? string.Join(", ", names.Order(StringComparer.Ordinal)) : "none";

    /// <summary>Returns the text entries with the names of enum values, such as rarities and currencies.</summary>
    static IEnumerable<(LocalizationTable table, string key)> OfValues() =>
    [
        .. Enum.GetValues<Rarity>().Select(static value => (LocalizationTable.General, LocalizationKeys.GetLocalizationKey(value))),
        .. Enum.GetValues<CurrencyType>().Select(static value => (LocalizationTable.General, LocalizationKeys.GetLocalizationKey(value))),
        .. Enum.GetValues<CharacterClass>().Select(static value => (LocalizationTable.Heroes, LocalizationKeys.GetLocalizationKey(value))),
        .. Enum.GetValues<SkillType>().Select(static value => (LocalizationTable.Skills, LocalizationKeys.GetLocalizationKey(value))),
        .. Enum.GetValues<EnemyRacialType>().Select(static value => (LocalizationTable.General, value.ToString())),
    ];

    /// <summary>Returns the entries that definitions in the content use.</summary>
    static IEnumerable<(LocalizationTable table, string key)> OfContent() =>
    [
        .. Of<ItemDefinition>(LocalizationTable.Items, static item => [item.Name, LocalizationKeys.GetLocalizationKey(item.category)]),
        .. Of<ItemStatBonusSO_Base>(LocalizationTable.Affixes, static affix => [affix.localizedExplanationKey]),
        .. Of<Skill_Data_SO>(LocalizationTable.Skills, static skill => [skill.skillNameLocalizationKey, skill.skillExplanationLocalizationKey]),
        .. Of<DungeonData_SO>(LocalizationTable.Dungeons, static dungeon => [dungeon.locationNameKey, dungeon.dungeonNameKey]),
        .. Of<Enemy_SO>(LocalizationTable.Dungeons, static enemy => [enemy.monsterName]),
        .. Of<GameConstants>(LocalizationTable.Dungeons, static tables => tables.islandNames.SelectMany(static island =>
            (string[])[island.islandName, island.islandDescription, $"IslandDescription_{island.islandIndex}"])),
        .. Of<GameConstants>(LocalizationTable.General, static tables => tables.elementUiProperties.Select(static element => element.elementName)),
        .. Of<GameConstants>(LocalizationTable.UI, static tables => tables.tierModifiers.SelectMany(static tier => tier.tierModifiers)
            .Select(static one => $"TierModifier_{one.id}_Explanation")),
        .. Of<MainQuest_SO>(LocalizationTable.ContractsAndQuests, static quest => [quest.GetQuestNameKey(), quest.GetQuestExplanationKey()]),
        .. Of<Contract_Base_SO>(LocalizationTable.ContractsAndQuests,
            static kind => [kind.contractExplanationID, kind.contractExplanationID + "_Name"]),
        .. Of<SideQuestSO>(LocalizationTable.ContractsAndQuests, static quest => [quest.titleKey, quest.explanationKey]),
        .. Of<CommunityEvent_SO>(LocalizationTable.ContractsAndQuests, static one =>
        [
            one.GetNameKey(), one.GetShortExplanationKey(), one.GetContributionExplanationKey(),
            .. Enumerable.Range(1, 5).Select(one.GetExplanationKey),
        ]),
        .. Of<CommunityEventReward_SO>(LocalizationTable.ContractsAndQuests, static reward => [reward.rewardNameKey, reward.rewardExplanationKey]),
        .. Of<Pack_Random_SO>(LocalizationTable.Store, static pack => [pack.packNameKey]),
        .. Of<InAppStoreBundle_SO>(LocalizationTable.Store, static bundle => [bundle.packNameKey]),
        .. Of<StoreCatalogue>(LocalizationTable.Store, static store => store.productDatas.Select(static product => "Product_" + product.id)),
        .. Of<StoreCatalogue>(LocalizationTable.Notifications, static store =>
            store.reminderTexts.SelectMany(static pair => (string[])[pair.headerLocalizedKey, pair.bodyLocalizedKey])),
        .. Of<Tutorial_SO>(LocalizationTable.Tutorial, static step => [step.tutorialSpeechKey, step.tutorialPromptKey]),
        .. Of<MobileNotificationData_SO>(LocalizationTable.Notifications, static one => [one.title, one.text]),
        .. Of<RetireUpgrade_SO>(LocalizationTable.RetireUpgrades, static one =>
            [one.upgradeName, one.upgradeName + "_FlavorText", one.upgradeName + "_Description", one.upgradeName + "_NextLevel"]),
    ];

    static IEnumerable<(LocalizationTable, string)> Of<T>(LocalizationTable table, Func<T, IEnumerable<string>> keys) where T : DataAsset =>
        Assets.All<T>().SelectMany(keys).Select(key => (table, key));

    [GeneratedRegex(@"^\s*//.*$", RegexOptions.Multiline)]
    private static partial Regex Comment();

    [GeneratedRegex("""LocalizationTable\.(\w+),\s+"([^"\\]+)"(?! \+)""")]
    private static partial Regex NamedEntry();

    /// <summary>
    /// Finds the text of a control, such as a button, and the text of a tab. An icon, a colour or a style may stand before the text.
    /// </summary>
    [GeneratedRegex("""(?:\bui\.(?:Label|Localized|Button|Banner|PictureButton|Switch|Slider|Input|Stat)\(\s*"""
        + """(?:(?:Signs|Text)\.\w+(?:(?!\.Apply)[^";])*?,\s+)?|\(Signs\.\w+,\s+)"(?<words>(?:[^"\\]|\\.)+)"(?! \+)""")]
    private static partial Regex LayoutWords();

    /// <summary>Finds the options of a choice or a dropdown.</summary>
    [GeneratedRegex("""\bui\.(?:Choice|Dropdown)\([^";]*?(?:,\s+"(?<words>(?:[^"\\]|\\.)+)")+""")]
    private static partial Regex Choices();

    [GeneratedRegex(@"(?<![{\w])(?:XX|YY|ZZ|QQ)(?![}\w])")]
    private static partial Regex BareVariable();
}
