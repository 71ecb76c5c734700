using System.Reflection;

namespace Game;

/// <summary>Lists the developers' options and actions by category.</summary>
public sealed partial class DebugPanel : Component
{
    public SceneObject sheet;

    /// <summary>Label with the result of the last action.</summary>
    public Label status;

    DebugOptions _options;

    /// <summary>Updates every switch with the current value of its option. Numbers update themselves.</summary>
    Action? _refresh;

    public static IEnumerable<PropertyInfo> Options => typeof(DebugOptions).GetProperties(Own);

    public static IEnumerable<MethodInfo> Actions =>
        typeof(DebugOptions).GetMethods(Own).Where(static method => !method.IsSpecialName && method.GetParameters().Length == 0);

    static BindingFlags Own => BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    public static string CategoryOf(MemberInfo member) => member.GetCustomAttribute<ListedAttribute>()?.Category ?? DebugCategory.Other;

    public void Open() => sheet.SetActive(true);

    public void Close() => sheet.SetActive(false);

    protected override void Enabled() => _options.OptionChanged += OptionChanged;

    protected override void Disabled() => _options.OptionChanged -= OptionChanged;

    void OptionChanged(string name) => _refresh?.Invoke();

    /// <summary>Runs an action. If the action fails, the error is logged and the panel stays open to show it.</summary>
    void Run(MethodInfo action)
    {
        var (worst, said) = (LogLevel.Info, Words(action.Name) + ": done.");
        Log.Written += LogWritten;
        try
        {
            action.CreateDelegate<Action>(_options)();
        }
        catch (Exception error)
        {
            Log.Error(error, this);
            said = $"{Words(action.Name)} failed: {error.Message}";
        }
        Log.Written -= LogWritten;
        status.Text = RichText.Escape(said.Split('\n')[0]);
        status.Colour = worst switch { LogLevel.Error => Theme.Worse, LogLevel.Warning => Theme.Gold, _ => Theme.Better };
        if (worst == LogLevel.Info && action.GetCustomAttribute<ListedAttribute>() is { ClosesPanel: true })
            Close();

        void LogWritten(LogLevel level, string text)
        {
            if (level >= worst)
                (worst, said) = (level, text);
        }
    }
}
