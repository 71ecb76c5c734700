using System.Diagnostics.CodeAnalysis;

namespace Game;

/// <summary>
/// Reads what an earlier session wrote. A bad value costs its own record, a broken text its section;
/// the text is kept for whoever may mend it.
/// </summary>
static class SavedText
{
    /// <summary>False for an empty text, and for one that can't be read.</summary>
    public static bool TryRead<T>(JsonForm form, string key, string text, [NotNullWhen(true)] out T? record) where T : class
    {
        record = null;
        if (text.Length == 0 || form.TryRead(text, out record) && JsonForm.HasOnlyFiniteNumbers(text))
            return record is not null;
        if (form.TryRead(form.Salvage<T>(text), out record))
        {
            Skip(key, text, "a value that can't be right");
            return true;
        }
        CustomDebug.LogError($"The saved \"{key}\" can't be read, so its defaults hold.");
        KeepAside(key, text);
        return false;
    }

    /// <summary>Part of the text means nothing to this version of the game. The next save would drop it for good.</summary>
    public static void Skip(string key, string text, string what)
    {
        CustomDebug.LogError($"The saved \"{key}\" holds {what}. That is left out.");
        KeepAside(key, text);
    }

    /// <summary>Takes over one record of the text after the other. A damaged one costs no other.</summary>
    public static void TakeEach<T>(string key, string text, List<T> records, Action<T> take)
    {
        foreach (var record in records)
        {
            try
            {
                take(record);
            }
            catch (Exception error)
            {
                // Damage shows itself in many ways here.
                Skip(key, text, $"a damaged record ({error.Message})");
            }
        }
    }

    /// <summary>Keeps the text under a key of its own, where no save overwrites it. Earlier ones stay.</summary>
    public static void KeepAside(string key, string text)
    {
        string aside = key + ".corrupt";
        for (int number = 2; Preferences.GetText(aside, text) != text; number++)
            aside = $"{key}.corrupt{number}";
        if (text.Length > 0)
            Preferences.Set(aside, text);
    }
}
