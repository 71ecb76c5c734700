using System.Text;

namespace Game;

/// <summary>Fills the {placeholders} of a text.</summary>
public static class SmartText
{
    /// <summary>
    /// {0} is the variable called "0", and {0:coin|coins} the first word where that is 1, else the second. One that nobody gave becomes
    /// nothing. What is filled in is not searched for placeholders again, so names and texts of players can hold any sign.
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
            string placeholder = text[(open + 1)..close];
            if (variables.TryGetValue(NameIn(placeholder), out string? value))
                filled.Append(Chosen(placeholder, value));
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

    static string NameIn(string placeholder) => placeholder.Split(':')[0].Trim();

    /// <summary>The value itself, unless the placeholder has words for one and for several.</summary>
    static string Chosen(string placeholder, string value) =>
        !placeholder.Contains('|') || placeholder.Split(':', 2)[^1].Split('|') is not [var one, var several] ? value
        : RichText.Strip(value) == "1" ? one : several;
}
