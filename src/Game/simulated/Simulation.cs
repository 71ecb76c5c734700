using System.Globalization;

namespace Game;

/// <summary>How a simulated service answers a call.</summary>
/// <param name="Failure">Null if the call doesn't fail. Otherwise the kind of error, or "simulated" if none was named.</param>
public readonly record struct Conduct(float Seconds = 0, string? Failure = null, bool IsSilent = false);

/// <summary>
/// Settings of the simulated services, as lines of "name = value". They come from a file in the data folder, which is checked every second,
/// and from <see cref="Tell"/>, which takes precedence. docs/simulated-services.md lists the names.
/// </summary>
public sealed class Simulation : Component
{
    public const string FileName = "simulated.txt";

    static Simulation? _current;

    readonly Dictionary<string, string> _overrides = [], _fileValues = [];
    string _text = "";
    double _nextLook;
    bool _isUnreadable;

    public event Action? Changed;

    /// <summary>The settings in use. They are loaded when this property is first read.</summary>
    public static Simulation Current => _current.OrNull() ?? (_current = Begin());

    static string FilePath => Path.Combine(World.DataFolder, FileName);

    /// <summary>Changes a setting, for example ("backend.time", "late 6"). With null, the value from the file applies again.</summary>
    public static void Tell(string name, string? value)
    {
        if (value is null)
            Current._overrides.Remove(name);
        else
            Current._overrides[name] = value;
        Current.Changed?.Invoke();
    }

    public string? Text(string name) => _overrides.GetValueOrDefault(name) ?? _fileValues.GetValueOrDefault(name);

    public bool IsOn(string name, bool otherwise) => Text(name) switch { "yes" => true, "no" => false, _ => otherwise };

    public double Number(string name, double otherwise) => ReadNumber(Text(name)) ?? otherwise;

    /// <summary>Returns all settings whose names begin with this prefix. The prefix is left out of the returned names.</summary>
    public Dictionary<string, string> Below(string prefix) => _fileValues.Keys.Union(_overrides.Keys)
        .Where(name => name.StartsWith(prefix, StringComparison.Ordinal)).ToDictionary(name => name[prefix.Length..], name => Text(name)!);

    /// <summary>
    /// Returns how a call is answered, as set for this call or else for its whole service. Examples of settings: "works", "never",
    /// "late 6", "fail", "fail throttled", "late 2 fail".
    /// </summary>
    public Conduct ConductOf(string service, string call)
    {
        if (_overrides.Count + _fileValues.Count == 0 || (Text($"{service}.{call}") ?? Text(service)) is not { } said)
            return default;
        string[] words = said.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float seconds = 0;
        if (words is ["late", var number, .. var rest] && ReadNumber(number) is >= 0 and <= 1e6 and var late)
            (seconds, words) = ((float)late, rest);
        switch (words)
        {
            case ["never"]:
                return new(IsSilent: true);
            case ["fail", .. var kind]:
                return new(seconds, kind is [] ? "simulated" : string.Join(' ', kind));
            case not ([] or ["works"]):
                Log.Warning($"{FileName}: {service} can't \"{said}\". Write works, fail, never, or late and the seconds.");
                break;
        }
        return new(seconds);
    }

    protected override void Frame()
    {
        if (Clock.RealTime >= _nextLook && Read())
            Changed?.Invoke();
    }

    static Simulation Begin()
    {
        var holder = new SceneObject("Simulation");
        holder.KeepAcrossScenes();
        return holder.Add<Simulation>(static made => made.Read());
    }

    /// <summary>Reads the file. Returns true if its text has changed.</summary>
    bool Read()
    {
        _nextLook = Clock.RealTime + 1;
        string text;
        try
        {
            SafeFile.MakeRoomFor(FilePath);
            text = File.Exists(FilePath) ? File.ReadAllText(FilePath) : "";
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // An editor may have locked the file, so reading is tried again later.
            if (!_isUnreadable)
                Log.Warning($"{FileName} can't be read, so the services go on as they were: {error.Message}");
            _isUnreadable = true;
            return false;
        }
        _isUnreadable = false;
        if (text == _text)
            return false;
        _text = text;
        _fileValues.Clear();
        foreach (string line in text.Split('\n', StringSplitOptions.TrimEntries).Where(static line => line is not ([] or ['#', ..])))
        {
            if (line.Split('=', 2, StringSplitOptions.TrimEntries) is [var name, var value])
                _fileValues[name] = value;
            else
                Log.Warning($"{FileName}: \"{line}\" is no line of the form name = value.");
        }
        return true;
    }

    static double? ReadNumber(string? text) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out double number) && double.IsFinite(number) ? number : null;
}
