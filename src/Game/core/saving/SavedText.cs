using System.Diagnostics.CodeAnalysis;

namespace Game;

/// <summary>
/// Reads saved texts. If a value is damaged, only its field or record is lost. If a whole text is unreadable, only that section of the save
/// is lost. In both cases, the original text is kept under another key, so that it can be repaired.
/// </summary>
static class SavedText
{
    /// <summary>Reads a record. Returns false if the text is empty or can't be read.</summary>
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

    /// <summary>
    /// Reports a part of the text that this version can't use. A copy of the text is kept, because the next save will lack that part.
    /// </summary>
    public static void Skip(string key, string text, string what)
    {
        CustomDebug.LogError($"The saved \"{key}\" holds {what}. That is left out.");
        KeepAside(key, text);
    }

    /// <summary>Passes each record to the action. If the action fails, the record is skipped, and the others are still loaded.</summary>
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
                // Damaged records can cause any kind of exception here.
                Skip(key, text, $"a damaged record ({error.Message})");
            }
        }
    }

    /// <summary>Copies the text to a key that no save overwrites. Earlier copies are kept, too.</summary>
    public static void KeepAside(string key, string text)
    {
        string aside = key + ".corrupt";
        for (int number = 2; Preferences.GetText(aside, text) != text; number++)
            aside = $"{key}.corrupt{number}";
        if (text.Length > 0)
            Preferences.Set(aside, text);
    }
}
