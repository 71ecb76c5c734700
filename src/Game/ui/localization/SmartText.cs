using System.Text;

namespace Game;

/// <summary>Fills the {placeholders} of a text.</summary>
public static class SmartText
{
    /// <summary>
    /// Replaces {0} with the variable "0". Replaces {0:coin|coins} with the first word if the variable is 1, otherwise with the second.
    /// Unknown placeholders are removed. The values aren't searched for placeholders, so the names of players may contain braces.
    /// </summary>
    /// <param name="text">Text with placeholders. An opening brace without a closing one stays as it is.</param>
    /// <param name="variables">Values of the variables, by name.</param>
    /// <param name="keepsUnknown">If true, unknown placeholders stay, so that they can be replaced later.</param>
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

    /// <summary>Returns the names of all placeholders in a text.</summary>
    public static IEnumerable<string> Placeholders(string text)
    {
        int open = text.IndexOf('{');
        for (int close; open >= 0 && (close = text.IndexOf('}', open)) >= 0; open = text.IndexOf('{', close))
            yield return NameIn(text[(open + 1)..close]);
    }

    static string NameIn(string placeholder) => placeholder.Split(':')[0].Trim();

    /// <summary>Returns the value, or one of two words if the placeholder has words for 1 and for other numbers.</summary>
    static string Chosen(string placeholder, string value) =>
        !placeholder.Contains('|') || placeholder.Split(':', 2)[^1].Split('|') is not [var one, var several] ? value
        : RichText.Strip(value) == "1" ? one : several;
}
