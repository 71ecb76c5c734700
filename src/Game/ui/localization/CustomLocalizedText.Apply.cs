using System.Globalization;

namespace Game;

// The Apply methods write the label, and write it again whenever the language changes. So values that look different in another language
// must be passed as a number, a TimeSpan, a LocalizedString, or a method that returns the text. A plain string stays as it is.
partial class CustomLocalizedText
{
    // ------------------------------------------------------------ a template

    public void Apply(string template, params (string name, object? value)[] variables) =>
        SetTemplate(template, variables.Select(static one => Argument(one.name, one.value)));

    /// <summary>Shows a template. Each value can have a prefix and a suffix, which may contain {placeholders}, too.</summary>
    public void Apply(string template, (string name, object? value, string? prefix, string? suffix)[] variables) =>
        SetTemplate(template, variables.Select(static one => Argument(one.name, one.value, one.prefix, one.suffix)));

    /// <summary>Shows a template whose values can be entries with {placeholders}. The replacers of a value fill its placeholders.</summary>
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

    /// <summary>
    /// Shows a text without variables. An empty text doesn't clear the label, but shows the entry that was set before, if there is one. To
    /// clear the label, use <see cref="ApplyEmpty"/>.
    /// </summary>
    public void Apply(string? text)
    {
        template = text ?? "";
        SetArguments([]);
        Refresh();
    }

    /// <summary>Clears the label.</summary>
    public void ApplyEmpty()
    {
        explicitlyEmpty = true;
        SetTemplate("", []);
    }

    /// <summary>Writes the label again, without variables. Does nothing if <see cref="key"/> is empty.</summary>
    public void Apply()
    {
        if (key == "")
            return;
        SetArguments([]);
        Refresh();
    }

    /// <summary>Shows the current template, or the entry that the layout has set, with new values.</summary>
    public void ApplyVariables(params (string name, object? value)[] variables)
    {
        SetArguments(variables.Select(static one => Argument(one.name, one.value)));
        Refresh();
    }

    // ------------------------------------------------------------ an entry of a table

    public void Apply(LocalizationTable table, string entryKey, params (string name, object? value)[]? variables) =>
        SetSegments([new(table, entryKey, variables?.Select(static one => Argument(one.name, one.value)).ToList())]);

    /// <summary>Shows an entry with a prefix and a suffix around it.</summary>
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

    // ------------------------------------------------------------ several entries. Without a table, the key itself is shown

    public void Apply(List<(LocalizationTable table, string key, List<StringVariableReferenceValue>? variables)> entries) =>
        SetSegments(entries.Select(static one => new RuntimeKeySegment(one.table, one.key, Converted(one.variables))));

    public void Apply(List<(LocalizationTable? table, string key, List<LocalizerStringReferenceValue>? variables)> entries) =>
        SetSegments(entries.Select(static one => new RuntimeKeySegment(one.table, one.key, one.variables)));

    public void Apply(
        List<(LocalizationTable? table, string key, List<LocalizerStringReferenceValue>? variables, string? prefix, string? suffix)> entries) =>
        SetSegments(entries.Select(static one => new RuntimeKeySegment(one.table, one.key, one.variables, one.prefix, one.suffix)));

    /// <summary>Shows several entries, which share the same variables.</summary>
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
            : new(name, value as string, prefix: prefix, suffix: suffix) { words = value is null or string ? null : () => TextOf(value) };

    static string TextOf(object? value) => value switch
    {
        Func<string> words => words(),
        TimeSpan time => Writing.Time(time),
        float or double or int or long => Writing.Number(Convert.ToDouble(value, CultureInfo.InvariantCulture)),
        _ => value?.ToString() ?? "",
    };

    static List<LocalizerStringReferenceValue>? Converted(List<StringVariableReferenceValue>? variables) =>
        variables?.ConvertAll(static one => (LocalizerStringReferenceValue)one);
}
