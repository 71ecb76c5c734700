using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Names and codes that the game was told while it runs. What a stranger may read goes through <see cref="Hide"/>. Any thread.</summary>
public static partial class Secrets
{
    /// <summary>Letters. Shorter names tell nobody anything, but stand in many words.</summary>
    const int Shortest = 2;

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
        lock (Known)
        {
            // The longest first: one may be a part of another.
            foreach (string word in Known.OrderByDescending(static word => word.Length))
                text = Regex.Replace(text, $@"(?<![\p{{L}}\p{{N}}]){Regex.Escape(word)}(?![\p{{L}}\p{{N}}])", "***");
        }
        return Mail().Replace(text, "***");
    }

    [GeneratedRegex(@"[\w.+-]+@[\w-]+(\.[\w-]+)+")]
    private static partial Regex Mail();
}
