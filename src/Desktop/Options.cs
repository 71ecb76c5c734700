using System.Globalization;
using Game;

namespace Desktop;

/// <summary>The game can't start like this. The message tells the player why, in words for a terminal.</summary>
sealed class RefusedException(string message) : Exception(message);

/// <summary>What the command line and the environment ask for.</summary>
sealed class Options
{
    /// <summary>Names another folder for saved games, for tests and for a second player.</summary>
    public const string FolderVariable = "GLOOMKEEP_DATA";

    const string Usage = """
        --data FOLDER                 where saved games lie
        --size WIDTHxHEIGHT           size of the window
        --seed NUMBER                 the same luck every time
        --picture FILE --after TIME   plays by itself, saves a picture after so many seconds, and ends
        --tap X,Y --after TIME        the same, with a tap at this pixel; both can be given many times
        --check content               names every broken rule of the content; no window is needed
        --check growth                shows how heroes, items and prices grow over the campaign
        --check texts                 lists the texts that are missing, and those whose variables differ
        """;

    /// <summary>None: a new one that is gone afterwards.</summary>
    public string? DataFolder { get; private set; }
    public (int width, int height)? Size { get; private set; }
    public int? Seed { get; private set; }

    /// <summary>None: a person plays.</summary>
    public Rehearsal? Rehearsal { get; private set; }

    /// <summary>Only looks at this part of the game, and tells. None: the game starts.</summary>
    public string? Check { get; private set; }

    public static Options Read(string[] arguments)
    {
        var options = new Options();
        string? folder = null;
        Action<double>? planned = null;
        for (int i = 0; i < arguments.Length; i += 2)
        {
            string option = arguments[i], value = i + 1 < arguments.Length ? arguments[i + 1] : throw Wrong(option);
            switch (option)
            {
                case "--data":
                    folder = value;
                    break;
                case "--size":
                    options.Size = Pair(option, value, 'x');
                    break;
                case "--seed":
                    options.Seed = int.TryParse(value, CultureInfo.InvariantCulture, out int seed) ? seed : throw Wrong(option);
                    break;
                case "--check" when value is "content" or "growth" or "texts":
                    options.Check = value;
                    break;
                case "--picture" when planned is null:
                    planned = time => options.Rehearse().Picture(value, time);
                    break;
                case "--tap" when planned is null:
                    var (x, y) = Pair(option, value, ',');
                    planned = time => options.Rehearse().Tap(new(x, y), time);
                    break;
                case "--after" when planned is not null:
                    planned(double.TryParse(value, CultureInfo.InvariantCulture, out double seconds) && seconds >= 0 ? seconds : throw Wrong(option));
                    planned = null;
                    break;
                default:
                    throw Wrong(option);
            }
        }
        if (planned is not null)
            throw Wrong("--after");
        folder ??= Environment.GetEnvironmentVariable(FolderVariable);
        // A rehearsal must not touch the progress of whoever owns this machine.
        options.DataFolder = !string.IsNullOrEmpty(folder) ? folder : options.Rehearsal is null ? UsualFolder : null;
        return options;
    }

    static string UsualFolder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), GameInfo.Folder);

    Rehearsal Rehearse() => Rehearsal ??= new();

    static (int, int) Pair(string option, string value, char between)
    {
        string[] parts = value.Split(between);
        return parts.Length == 2 && int.TryParse(parts[0], out int first) && int.TryParse(parts[1], out int second) && first >= 0 && second >= 0
            ? (first, second) : throw Wrong(option);
    }

    static RefusedException Wrong(string option) => new($"{option} is unknown or incomplete. These are the options:\n{Usage}");
}
