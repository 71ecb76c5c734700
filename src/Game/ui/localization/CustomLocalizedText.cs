using System.Text;

namespace Game;

/// <summary>
/// Writes a label in the selected language, and again whenever the language changes. Screens set the text with one of the
/// Apply methods: as an entry of a string table, as a template with {placeholders}, or as several entries in a row.
/// </summary>
public partial class CustomLocalizedText : Component, IFollowsLanguage
{
    /// <summary>One part of a text. If the table is null, the key itself is shown.</summary>
    public readonly record struct RuntimeKeySegment(
        LocalizationTable? table, string key, List<LocalizerStringReferenceValue>? variables = null, string? prefix = null, string? suffix = null);

    /// <summary>Text with {placeholders}. If it isn't empty, it is shown instead of any entry.</summary>
    public string template = "";

    /// <summary>String table of the entry that the layout has set.</summary>
    public LocalizationTable localizationTable;

    /// <summary>Key of the entry that the layout has set. Empty if there is none.</summary>
    public string key = "";

    /// <summary>The entries that code has set, shown with a space between them. Entries without a text are left out.</summary>
    public List<RuntimeKeySegment> runtimeKeys = [];

    /// <summary>The label to write on. If null, it is the label on the same object.</summary>
    public Label? tmpUi;

    /// <summary>If true, the whole text is shown in capital letters.</summary>
    public bool allUpperCase;

    /// <summary>Values for the template, or for the entry that the layout has set.</summary>
    readonly List<LocalizerStringReferenceValue> _arguments = [];

    /// <summary>Values for the {placeholders} in arguments that are entries. The key is the argument's name.</summary>
    readonly Dictionary<string, Dictionary<string, object?>> _replacers = [];
    bool isInited, explicitlyEmpty;

    public bool AllUpperCase { get => allUpperCase; set => allUpperCase = value; }

    /// <summary>Writes the text. Only the first call has an effect.</summary>
    public void Init()
    {
        if (isInited)
            return;
        isInited = true;
        Refresh();
    }

    /// <summary>Writes the text in the selected language.</summary>
    public virtual void Refresh()
    {
        if (IsDestroyed)
            return;
        tmpUi = tmpUi.OrNull() ?? Get<Label>();
        string text;
        if (template == "" && runtimeKeys.Count > 0)
        {
            text = JoinedSegments();
        }
        else
        {
            string source = template == "" && key != "" ? StringTables.FindInAny(localizationTable, key) ?? "" : template;
            // If there is no text, the label stays as it is.
            if (source == "" && !explicitlyEmpty)
                return;
            explicitlyEmpty = false;
            text = Fill(source, _arguments, _replacers, "", "");
        }
        if (tmpUi is not null)
            tmpUi.Text = text;
    }

    void IFollowsLanguage.LanguageChanged() => Refresh();

    protected override void Enabled() => Init();

    string JoinedSegments()
    {
        var joined = new StringBuilder();
        foreach (var (table, name, variables, prefix, suffix) in runtimeKeys)
        {
            string? source = table is { } from ? StringTables.FindInAny(from, name) : name;
            if (string.IsNullOrEmpty(source))
                continue;
            if (joined.Length > 0)
                joined.Append(' ');
            joined.Append(Fill(source, variables ?? [], null, prefix, suffix));
        }
        return joined.ToString();
    }

    string Fill(
        string source, List<LocalizerStringReferenceValue> variables,
        Dictionary<string, Dictionary<string, object?>>? replacers, string? prefix, string? suffix)
    {
        var plain = new Dictionary<string, string>();
        foreach (var one in variables)
        {
            plain[one.key] = replacers?.GetValueOrDefault(one.key) is { } inner
                ? Cased(SmartText.Format(StringTables.Resolve(one.localizationTable, one.value),
                    inner.ToDictionary(static pair => pair.Key, static pair => TextOf(pair.Value)), keepsUnknown: true), one.isUpperCase)
                : one.Text(allUpperCase);
        }
        // The prefix and the suffix of a variable may contain placeholders of other variables.
        var whole = new Dictionary<string, string>(plain);
        foreach (var one in variables)
            whole[one.key] = Around(plain[one.key], one.prefix, one.suffix, plain);
        return Cased(Around(SmartText.Format(source, whole), prefix, suffix, whole), false);
    }

    static string Around(string text, string? prefix, string? suffix, Dictionary<string, string> variables) =>
        SmartText.Format(prefix ?? "", variables) + text + SmartText.Format(suffix ?? "", variables);

    string Cased(string text, bool isUpperCase) => isUpperCase || allUpperCase ? Localizer.ToUpper(text) : text;
}

/// <summary>Writes a translated text that runs along a circle.</summary>
public sealed class CustomLocalizedText_CircleText : CustomLocalizedText
{
    public override void Refresh()
    {
        base.Refresh();
        if (!IsDestroyed && Get<CircleText>() is { } circle)
            circle.ForceUpdate = true;
    }
}

/// <summary>Translates the options of a dropdown.</summary>
public sealed class CustomLocalizedText_Dropdown : CustomLocalizedText
{
    /// <summary>An option of the dropdown. The key belongs to the component's table.</summary>
    public record struct LocalizedOption(string key);

    public Dropdown? dropdown;
    public List<LocalizedOption> options = [];

    public void SetOptions(List<LocalizedOption>? options)
    {
        this.options = options ?? [];
        Refresh();
    }

    public override void Refresh()
    {
        if (IsDestroyed)
            return;
        dropdown = dropdown.OrNull() ?? Get<Dropdown>();
        if (dropdown is null)
        {
            base.Refresh();
            return;
        }
        if (options.Count == 0)
            dropdown.Clear();
        while (dropdown.Options.Count < options.Count)
            dropdown.Add("");
        while (dropdown.Options.Count > options.Count)
            dropdown.RemoveLast();
        for (int i = 0; i < options.Count; i++)
            dropdown.SetOption(i, StringTables.Resolve(localizationTable, options[i].key));
    }
}
