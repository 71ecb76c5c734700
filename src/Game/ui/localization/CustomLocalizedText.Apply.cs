using System.Globalization;

namespace Game;

// What a screen can say. Every form writes the label at once, and anew in every language. So a value that looks different there comes as
// itself: a number, a time span, a LocalizedString, or a method that puts its text together. A finished text stays as it is.
// New code takes the first form of each kind: a template with its values, or an entry with its values. The others are for those that
// hold their values as lists of records, or want something around them.
partial class CustomLocalizedText
{
    // ------------------------------------------------------------ a template

    public void Apply(string template, params (string name, object? value)[] variables) =>
        SetTemplate(template, variables.Select(static one => Argument(one.name, one.value)));

    /// <summary>Prefix and suffix stand around the variable, and may hold placeholders too.</summary>
    public void Apply(string template, (string name, object? value, string? prefix, string? suffix)[] variables) =>
        SetTemplate(template, variables.Select(static one => Argument(one.name, one.value, one.prefix, one.suffix)));

    /// <summary>The replacers fill the placeholders of a localized value.</summary>
    public void Apply(string template, (string name, object? value, IReadOnlyDictionary<string, object?>? replacers)[] variables)
    {
        SetTemplate(template, variables.Select(static one => Argument(one.name, one.value)), refresh: false);
        foreach (var (name, value, replacers) in variables)
        {
            if (value is LocalizedString && replacers is not null)
                _replacers[name] = replacers.ToDictionary(static one => one.Key, static one => one.Value);
        }
        Refresh();
    }

    public void Apply(string template, List<LocalizerStringReferenceValue> variables) => SetTemplate(template, variables);

    public void Apply(string template, LocalizerStringReferenceValue variable) => SetTemplate(template, [variable]);

    /// <summary>A text as it is. An empty one brings back what was applied before it; <see cref="ApplyEmpty"/> clears the label.</summary>
    public void Apply(string? text)
    {
        template = text ?? "";
        SetArguments([]);
        Refresh();
    }

    /// <summary>Shows nothing.</summary>
    public void ApplyEmpty()
    {
        explicitlyEmpty = true;
        SetTemplate("", []);
    }

    /// <summary>The entry of the layout, without variables.</summary>
    public void Apply()
    {
        if (key == "")
            return;
        SetArguments([]);
        Refresh();
    }

    /// <summary>New values for the same text.</summary>
    public void ApplyVariables(params (string name, object? value)[] variables)
    {
        SetArguments(variables.Select(static one => Argument(one.name, one.value)));
        Refresh();
    }

    // ------------------------------------------------------------ an entry of a table

    public void Apply(LocalizationTable table, string entryKey, params (string name, object? value)[]? variables) =>
        SetSegments([new(table, entryKey, variables?.Select(static one => Argument(one.name, one.value)).ToList())]);

    /// <summary>Prefix and suffix stand around the whole.</summary>
    public void Apply(LocalizationTable table, string entryKey, string? entryPrefix = null, string? entrySuffix = null) =>
        SetSegments([new(table, entryKey, null, entryPrefix, entrySuffix)]);

    public void Apply(LocalizationTable table, string entryKey, (string name, object? value, string? prefix, string? suffix)[]? variables) =>
        SetSegments([new(table, entryKey, variables?.Select(static one => Argument(one.name, one.value, one.prefix, one.suffix)).ToList())]);

    public void Apply(
        LocalizationTable table, string entryKey, List<StringVariableReferenceValue>? variables,
        string? entryPrefix = null, string? entrySuffix = null) =>
        SetSegments([new(table, entryKey, Converted(variables), entryPrefix, entrySuffix)]);

    public void Apply(
        LocalizationTable table, string entryKey, List<LocalizerStringReferenceValue>? variables,
        string? entryPrefix = null, string? entrySuffix = null) =>
        SetSegments([new(table, entryKey, variables, entryPrefix, entrySuffix)]);

    // ------------------------------------------------------------ several entries; without a table the key itself is the text

    public void Apply(List<(LocalizationTable table, string key, List<StringVariableReferenceValue>? variables)> entries) =>
        SetSegments(entries.Select(static one => new RuntimeKeySegment(one.table, one.key, Converted(one.variables))));

    public void Apply(List<(LocalizationTable? table, string key, List<LocalizerStringReferenceValue>? variables)> entries) =>
        SetSegments(entries.Select(static one => new RuntimeKeySegment(one.table, one.key, one.variables)));

    public void Apply(
        List<(LocalizationTable? table, string key, List<LocalizerStringReferenceValue>? variables, string? prefix, string? suffix)> entries) =>
        SetSegments(entries.Select(static one => new RuntimeKeySegment(one.table, one.key, one.variables, one.prefix, one.suffix)));

    /// <summary>All entries share the variables.</summary>
    public void Apply(List<(LocalizationTable table, string key)> entries, List<StringVariableReferenceValue>? variables)
    {
        var shared = Converted(variables);
        SetSegments(entries.Select(one => new RuntimeKeySegment(one.table, one.key, shared)));
    }

    // ------------------------------------------------------------

    void SetTemplate(string? template, IEnumerable<LocalizerStringReferenceValue> variables, bool refresh = true)
    {
        (this.template, key) = (template ?? "", "");
        runtimeKeys.Clear();
        SetArguments(variables);
        if (refresh)
            Refresh();
    }

    void SetSegments(IEnumerable<RuntimeKeySegment> segments)
    {
        (template, key) = ("", "");
        SetArguments([]);
        runtimeKeys = [.. segments];
        Refresh();
    }

    void SetArguments(IEnumerable<LocalizerStringReferenceValue> variables)
    {
        _arguments.Clear();
        _arguments.AddRange(variables);
        _replacers.Clear();
    }

    static LocalizerStringReferenceValue Argument(string name, object? value, string? prefix = null, string? suffix = null) =>
        value is LocalizedString entry
            ? new(name, entry.Key, entry.Table, isLocalizedStringVariable: true, prefix: prefix, suffix: suffix)
            : new(name, value as string, prefix: prefix, suffix: suffix) { words = value is null or string ? null : () => Written(value) };

    static string Written(object? value) => value switch
    {
        Func<string> words => words(),
        TimeSpan time => Writing.Time(time),
        float or double or int or long => Writing.Number(Convert.ToDouble(value, CultureInfo.InvariantCulture)),
        _ => value?.ToString() ?? "",
    };

    static List<LocalizerStringReferenceValue>? Converted(List<StringVariableReferenceValue>? variables) =>
        variables?.ConvertAll(static one => (LocalizerStringReferenceValue)one);
}
