using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// Names and codes that must not appear in texts for others, such as the log. <see cref="Hide"/> replaces them with ***. Thread-safe.
/// </summary>
public static partial class Secrets
{
    /// <summary>
    /// Fewest characters of a secret. Shorter ones are ignored: a single letter identifies nobody, but occurs in many texts.
    /// </summary>
    const int Shortest = 2;

    const RegexOptions AnyCase = RegexOptions.IgnoreCase | RegexOptions.CultureInvariant;

    static readonly HashSet<string> Known = [];

    public static void Learn(string? secret)
    {
        if (secret?.Trim() is not { Length: >= Shortest } word)
            return;
        lock (Known)
            Known.Add(word);
    }

    public static string Hide(string text)
    {
        // Mail addresses first, because a known name may be part of one.
        text = Mail().Replace(text, "***");
        lock (Known)
        {
            // Longest first, because one secret may be part of another.
            foreach (string word in Known.OrderByDescending(static word => word.Length))
                text = Regex.Replace(text, $@"(?<![\p{{L}}\p{{N}}]){AnyWriting(word)}(?![\p{{L}}\p{{N}}])", "***", AnyCase);
        }
        return text;
    }

    /// <summary>
    /// Returns a pattern that finds a name even if its words are joined or separated in another way: "Ann Lee" also matches AnnLee and
    /// Ann.Lee.
    /// </summary>
    static string AnyWriting(string name) =>
        string.Join(@"[\s._-]*", name.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Regex.Escape));

    /// <summary>Matches mail addresses, also those inside a web address, where the @ is written as %40.</summary>
    [GeneratedRegex(@"[\w.+-]+(@|%40)[\w-]+(\.[\w-]+)+")]
    private static partial Regex Mail();
}
