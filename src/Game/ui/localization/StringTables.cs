namespace Game;

/// <summary>
/// The texts of the game: in content/texts a folder for each language, in it a file for each table, in it a line "Key = text" for each entry.
/// </summary>
public static class StringTables
{
    const string Folder = "texts", Languages = "languages.txt";

    /// <summary>
    /// Reads all languages and chooses the first one. All problems come in one <see cref="ContentException"/>.
    /// A content without texts changes nothing.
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
                // A new language may still lack whole tables. Its players read the first one's.
                if (locales.Count > 1 && !File.Exists(file))
                    continue;
                foreach (var (key, text) in Read(file, problems))
                {
                    // A line without a text still waits for its translation.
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

    /// <summary>The entry as it was written, with its {placeholders}. None when this language has no such entry.</summary>
    /// <param name="table">Where it stands.</param>
    /// <param name="key">Its name.</param>
    /// <param name="locale">None: the selected one.</param>
    public static string? Find(LocalizationTable table, string? key, Locale? locale = null) =>
        key is null ? null : (locale ?? Locales.Selected).Entries.GetValueOrDefault((table, key));

    /// <summary>The same, in the first language if the selected one doesn't have it yet.</summary>
    public static string? FindInAny(LocalizationTable table, string? key) => Find(table, key) ?? Find(table, key, Locales.Available[0]);

    /// <summary>
    /// The same for a text that must be there. What no language has becomes a sentence with the word "translation" in it: screens
    /// look for that word to show something else.
    /// </summary>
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
