namespace Game;

/// <summary>
/// Loads and finds the texts of the game. In content/texts, each language has a folder, with a file for each table. An entry is a line such
/// as "Key = text". Lines that start with # are ignored.
/// </summary>
public static class StringTables
{
    const string Folder = "texts", Languages = "languages.txt";

    /// <summary>
    /// Reads all languages and selects the first one. All problems are reported together, in one <see cref="ContentException"/>. If the
    /// content has no folder for texts, nothing changes.
    /// </summary>
    public static void Load(string contentFolder)
    {
        string folder = Path.Combine(contentFolder, Folder);
        if (!Directory.Exists(folder))
            return;
        var problems = new List<string>();
        var locales = new List<Locale>();
        foreach (var (code, name) in Read(Path.Combine(folder, Languages), problems))
        {
            var locale = new Locale(code, name);
            locales.Add(locale);
            foreach (var table in Enum.GetValues<LocalizationTable>())
            {
                string file = Path.Combine(folder, code, table + ".txt");
                // A new language may still lack whole tables. Their texts are shown in the first language.
                if (locales.Count > 1 && !File.Exists(file))
                    continue;
                foreach (var (key, text) in Read(file, problems))
                {
                    // A line without a text isn't translated yet.
                    if (text != "")
                        locale.Entries[(table, key)] = text;
                }
            }
        }
        if (locales.Count == 0)
            problems.Add($"{Languages}: it names no language; write one as \"en = English\".");
        if (problems.Count > 0)
            throw new ContentException(problems);
        Locales.Set(locales);
    }

    /// <summary>
    /// Returns the text of an entry, with its {placeholders} unfilled. Returns null if the language doesn't have the entry.
    /// </summary>
    /// <param name="locale">If null, the selected language is used.</param>
    public static string? Find(LocalizationTable table, string? key, Locale? locale = null) =>
        key is null ? null : (locale ?? Locales.Selected).Entries.GetValueOrDefault((table, key));

    /// <summary>
    /// Returns the text of an entry in the selected language, or in the first one if it isn't translated yet. Null if neither has it.
    /// </summary>
    public static string? FindInAny(LocalizationTable table, string? key) => Find(table, key) ?? Find(table, key, Locales.Available[0]);

    /// <summary>Returns the text of an entry that must exist. If it is missing, returns a text that says so.</summary>
    public static string Resolve(LocalizationTable table, string? key) =>
        FindInAny(table, key) ?? $"No translation of \"{key}\" in {table}";

    static List<(string key, string text)> Read(string file, List<string> problems)
    {
        var entries = new List<(string, string)>();
        string name = string.Join('/', file.Split(Path.DirectorySeparatorChar)[^2..]);
        if (!File.Exists(file))
        {
            problems.Add($"{name} is missing; add it, be it empty.");
            return entries;
        }
        var known = new HashSet<string>();
        int number = 0;
        foreach (string line in File.ReadLines(file))
        {
            number++;
            if (string.IsNullOrWhiteSpace(line) || line[0] == '#')
                continue;
            int equals = line.IndexOf(" =", StringComparison.Ordinal);
            string key = equals < 0 ? "" : line[..equals].Trim();
            if (key == "")
                problems.Add($"{name}:{number}: an entry is written as \"Key = text\".");
            else if (!known.Add(key))
                problems.Add($"{name}:{number}: \"{key}\" stands there twice; remove one.");
            else
                entries.Add((key, line[(equals + 2)..].Trim().Replace("\\n", "\n")));
        }
        return entries;
    }
}
