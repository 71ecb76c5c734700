using System.Text;

namespace Game;

/// <summary>
/// Writes the label of its object in the selected language, and anew whenever that changes. A screen says once what shall stand there,
/// with one of the forms of Apply: an entry of a string table, a template with {placeholders}, or several entries beside each other.
/// </summary>
public partial class CustomLocalizedText : Component, IFollowsLanguage
{
    /// <summary>One part of a text. Without a table the key itself is the text.</summary>
    public readonly record struct RuntimeKeySegment(
        LocalizationTable? table, string key, List<LocalizerStringReferenceValue>? variables = null, string? prefix = null, string? suffix = null);

    /// <summary>Wins over everything else, unless it is empty.</summary>
    public string template = "";

    /// <summary>An entry that the layout has chosen.</summary>
    public LocalizationTable localizationTable;
    public string key = "";

    /// <summary>Shown with one blank between them; those without a text are left out.</summary>
    public List<RuntimeKeySegment> runtimeKeys = [];

    /// <summary>None: the label of the same object.</summary>
    public Label? tmpUi;

    /// <summary>Shows everything in capitals.</summary>
    public bool allUpperCase;

    /// <summary>For the template and for the entry of the layout.</summary>
    readonly List<LocalizerStringReferenceValue> _arguments = [];

    /// <summary>Texts for the placeholders of a localized argument, by the argument's name.</summary>
    readonly Dictionary<string, Dictionary<string, object?>> _replacers = [];
    bool isInited, explicitlyEmpty;

    public bool AllUpperCase { get => allUpperCase; set => allUpperCase = value; }

    /// <summary>Runs by itself when the label is shown for the first time.</summary>
    public void Init()
    {
        if (isInited)
            return;
        isInited = true;
        Refresh();
    }

    /// <summary>Puts the text together in the selected language.</summary>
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
            // Nothing to say: the label keeps what it has.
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
                    inner.ToDictionary(static pair => pair.Key, static pair => Written(pair.Value)), keepsUnknown: true), one.isUpperCase)
                : one.Text(allUpperCase);
        }
        // What stands before and after a variable may name others.
        var whole = new Dictionary<string, string>(plain);
        foreach (var one in variables)
            whole[one.key] = Around(plain[one.key], one.prefix, one.suffix, plain);
        return Cased(Around(SmartText.Format(source, whole), prefix, suffix, whole), false);
    }

    static string Around(string text, string? prefix, string? suffix, Dictionary<string, string> variables) =>
        SmartText.Format(prefix ?? "", variables) + text + SmartText.Format(suffix ?? "", variables);

    string Cased(string text, bool isUpperCase) => isUpperCase || allUpperCase ? Localizer.ToUpper(text) : text;
}

/// <summary>The same for a text on a circle.</summary>
public sealed class CustomLocalizedText_CircleText : CustomLocalizedText
{
    public override void Refresh()
    {
        base.Refresh();
        if (!IsDestroyed && Get<CircleText>() is { } circle)
            circle.ForceUpdate = true;
    }
}

/// <summary>The same for the options of a dropdown.</summary>
public sealed class CustomLocalizedText_Dropdown : CustomLocalizedText
{
    /// <summary>The entry of one option, in the component's table.</summary>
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
