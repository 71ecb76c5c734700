using System.Text;

namespace Game;

/// <summary>Fills the {placeholders} of a text.</summary>
public static class SmartText
{
    /// <summary>
    /// {0} is the variable called "0". One that nobody gave becomes nothing. What is filled in is not searched for placeholders again,
    /// so names and texts of players can hold any sign.
    /// </summary>
    /// <param name="text">Braces without a partner stay.</param>
    /// <param name="variables">By name.</param>
    /// <param name="keepsUnknown">Leaves those alone that nobody gave, for somebody else to fill.</param>
    public static string Format(string text, IReadOnlyDictionary<string, string> variables, bool keepsUnknown = false)
    {
        int open = text.IndexOf('{');
        if (open < 0)
            return text;
        var filled = new StringBuilder();
        int at = 0;
        for (int close; open >= 0 && (close = text.IndexOf('}', open)) >= 0; open = text.IndexOf('{', at))
        {
            filled.Append(text, at, open - at);
            if (variables.TryGetValue(NameIn(text[(open + 1)..close]), out string? value))
                filled.Append(value);
            else if (keepsUnknown)
                filled.Append(text, open, close + 1 - open);
            at = close + 1;
        }
        return filled.Append(text, at, text.Length - at).ToString();
    }

    /// <summary>The names of all placeholders.</summary>
    public static IEnumerable<string> Placeholders(string text)
    {
        int open = text.IndexOf('{');
        for (int close; open >= 0 && (close = text.IndexOf('}', open)) >= 0; open = text.IndexOf('{', close))
            yield return NameIn(text[(open + 1)..close]);
    }

    /// <summary>A format may follow the name; texts come with their numbers written already.</summary>
    static string NameIn(string placeholder) => placeholder.Split(':')[0].Trim();
}
