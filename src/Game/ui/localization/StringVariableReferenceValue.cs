namespace Game;

/// <summary>A text that replaces {key} in a localized one.</summary>
public sealed class StringVariableReferenceValue(string key, string? value, string? prefix = null, string? suffix = null)
{
    public string key = key;
    public string? value = value, prefix = prefix, suffix = suffix;

    /// <summary>Tells the text anew in every language. None: it is the same in all.</summary>
    internal Func<string>? words;

    public StringVariableReferenceValue(string key, Func<string> words) : this(key, words()) => this.words = words;
}

/// <summary>A text, or an entry of a string table, that replaces {key} in a localized one.</summary>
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

    /// <summary>The text itself, or the name of an entry of <see cref="localizationTable"/>.</summary>
    public string? value = value;
    public bool isLocalizedStringVariable = isLocalizedStringVariable;
    public LocalizationTable localizationTable = localizationTable;
    public bool isUpperCase = isUpperCase;

    /// <summary>Stand before and after the text, unless they are empty.</summary>
    public string? prefix = prefix, suffix = suffix;

    /// <inheritdoc cref="StringVariableReferenceValue.words"/>
    internal Func<string>? words;

    public LocalizerStringReferenceValue(string key, Func<string> words) : this(key, words()) => this.words = words;

    /// <summary>Its text now, without prefix and suffix.</summary>
    internal string Text(bool allUpperCase = false)
    {
        string text = isLocalizedStringVariable ? StringTables.Resolve(localizationTable, value) : words?.Invoke() ?? value ?? "";
        return isUpperCase || allUpperCase ? Localizer.ToUpper(text) : text;
    }

    public static implicit operator LocalizerStringReferenceValue(StringVariableReferenceValue literal) =>
        new(literal.key, literal.value, prefix: literal.prefix, suffix: literal.suffix) { words = literal.words };
}
