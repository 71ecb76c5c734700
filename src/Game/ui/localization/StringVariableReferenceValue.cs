namespace Game;

/// <summary>A text that replaces the placeholder {key} in a translated text.</summary>
public sealed class StringVariableReferenceValue(string key, string? value, string? prefix = null, string? suffix = null)
{
    public string key = key;
    public string? value = value, prefix = prefix, suffix = suffix;

    /// <summary>Returns the text in the selected language. If null, <see cref="value"/> is used instead.</summary>
    internal Func<string>? words;

    public StringVariableReferenceValue(string key, Func<string> words) : this(key, words()) => this.words = words;
}

/// <summary>A text or an entry of a string table, which replaces the placeholder {key} in a translated text.</summary>
public sealed class LocalizerStringReferenceValue(
    string key,
    string? value,
    LocalizationTable localizationTable = LocalizationTable.General,
    bool isLocalizedStringVariable = false,
    bool isUpperCase = false,
    string? prefix = null,
    string? suffix = null)
{
    public string key = key;

    /// <summary>The text itself, or the key of an entry in <see cref="localizationTable"/>.</summary>
    public string? value = value;
    public bool isLocalizedStringVariable = isLocalizedStringVariable;
    public LocalizationTable localizationTable = localizationTable;
    public bool isUpperCase = isUpperCase;

    /// <summary>Texts before and after the value.</summary>
    public string? prefix = prefix, suffix = suffix;

    /// <summary>Returns the text in the selected language. If null, <see cref="value"/> is used instead.</summary>
    internal Func<string>? words;

    public LocalizerStringReferenceValue(string key, Func<string> words) : this(key, words()) => this.words = words;

    /// <summary>Returns the text in the selected language, without prefix and suffix.</summary>
    internal string Text(bool allUpperCase = false)
    {
        string text = isLocalizedStringVariable ? StringTables.Resolve(localizationTable, value) : words?.Invoke() ?? value ?? "";
        return isUpperCase || allUpperCase ? Localizer.ToUpper(text) : text;
    }

    public static implicit operator LocalizerStringReferenceValue(StringVariableReferenceValue literal) =>
        new(literal.key, literal.value, prefix: literal.prefix, suffix: literal.suffix) { words = literal.words };
}
