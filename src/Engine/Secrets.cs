using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Names and codes that the game was told while it runs. What a stranger may read goes through <see cref="Hide"/>. Any thread.</summary>
public static partial class Secrets
{
    /// <summary>Letters. Shorter names tell nobody anything, but stand in many words.</summary>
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
        // Before the names, which may be a part of it.
        text = Mail().Replace(text, "***");
        lock (Known)
        {
            // The longest first: one may be a part of another.
            foreach (string word in Known.OrderByDescending(static word => word.Length))
                text = Regex.Replace(text, $@"(?<![\p{{L}}\p{{N}}]){AnyWriting(word)}(?![\p{{L}}\p{{N}}])", "***", AnyCase);
        }
        return text;
    }

    /// <summary>"Ann Lee" is also AnnLee and ann.lee.</summary>
    static string AnyWriting(string name) =>
        string.Join(@"[\s._-]*", name.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Regex.Escape));

    /// <summary>In an address of the web the sign in its middle is written as a number.</summary>
    [GeneratedRegex(@"[\w.+-]+(@|%40)[\w-]+(\.[\w-]+)+")]
    private static partial Regex Mail();
}
