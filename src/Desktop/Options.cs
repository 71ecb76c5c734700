using System.Globalization;
using Game;

namespace Desktop;

/// <summary>
/// Thrown when the program can't do what the player wants, for example because of a wrong option. The player sees only the message.
/// </summary>
sealed class RefusedException(string message) : Exception(message);

/// <summary>The options of the program, from the command line and the environment.</summary>
sealed class Options
{
    /// <summary>Environment variable that sets another folder for saved games, such as for tests or a second player.</summary>
    public const string FolderVariable = "GLOOMKEEP_DATA";

    public const string Usage = """
        --data FOLDER                 folder of the saved games; the environment variable GLOOMKEEP_DATA can set it, too
        --online FOLDER               folder of the simulated online services: the player's name, scores and cloud save;
                                      without it, the folder of the saved games with -online added to its name
        --size WIDTHxHEIGHT           size of the window in pixels, such as 720x1280
        --drawing chip|processor      draws as on a computer with a graphics chip, or as on one without;
                                      without this option, the game detects which one it runs on
        --redraw                      draws everything again in every frame, and leaves out optimisations;
                                      if this corrects a wrong picture, an optimisation is at fault, and not the screen itself
        --seed NUMBER                 uses the same random numbers at every start
        --picture FILE --after TIME   saves a PNG picture of the game, TIME seconds after the start
        --tap WHAT --after TIME       taps something, TIME seconds after the start; WHAT is the text of a control, the name of an object,
                                      a pixel such as 200,640, or the word Guide, which taps what the tutorial points at;
                                      --picture and --tap can be given many times, each with its own --after;
                                      nobody can play meanwhile, and the game ends after the last one;
                                      without --data, they start a new game in a temporary folder
        --simulate NAME=VALUE         tells a simulated service how to behave; docs/simulated-services.md lists the names and values;
                                      consent.answer=accept answers the question about privacy at the first launch
        --debug                       adds a button for the debug panel to the left edge of every scene, and prints more messages
        --check content               lists the mistakes in the data files, without opening a window
        --check texts                 lists missing texts, and those whose variables differ between two languages
        --help                        shows this list
        """;

    /// <summary>Smallest width or height that --size accepts, in pixels.</summary>
    const int Smallest = 200;

    /// <summary>Largest width or height that --size accepts, in pixels.</summary>
    const int Largest = 8192;

    public bool WantsHelp { get; private set; }

    /// <summary>Folder for saved games. Null uses a temporary folder, which is deleted at the end.</summary>
    public string? DataFolder { get; private set; }

    /// <summary>Folder for the data of the simulated services. Null if the player didn't choose one.</summary>
    public string? OutsideFolder { get; private set; }
    public (int width, int height)? Size { get; private set; }
    public int? Seed { get; private set; }

    /// <summary>Whether to draw as on a machine with a graphics chip. Null detects whether there is one.</summary>
    public bool? DrawsForChip { get; private set; }

    public bool Redraws { get; private set; }

    public bool WantsTools { get; private set; }

    /// <summary>Settings for the simulated services.</summary>
    public List<(string name, string value)> Told { get; } = [];

    /// <summary>The taps and screenshots that the options ask for. Null if they ask for none.</summary>
    public Rehearsal? Rehearsal { get; private set; }

    /// <summary>What to check instead of starting the game: "content" or "texts". Null starts the game.</summary>
    public string? Check { get; private set; }

    public static Options Read(string[] arguments)
    {
        var options = new Options();
        string? folder = null;
        var rest = new Queue<string>(arguments);
        while (rest.TryDequeue(out string? option))
        {
            switch (option)
            {
                case "--help" or "-h":
                    return new() { WantsHelp = true };
                case "--data":
                    folder = Value(option);
                    break;
                case "--online":
                    options.OutsideFolder = Value(option) is not "" and var named ? named : throw Wrong(option, "\"\"", "a folder");
                    break;
                case "--size":
                    options.Size = ReadSize(Value(option));
                    break;
                case "--drawing":
                    string way = Value(option);
                    options.DrawsForChip = way is "chip" or "processor" ? way == "chip" : throw Wrong(option, way, "chip or processor");
                    break;
                case "--redraw":
                    options.Redraws = true;
                    break;
                case "--seed":
                    options.Seed = ReadSeed(Value(option));
                    break;
                case "--debug":
                    options.WantsTools = true;
                    break;
                case "--simulate":
                    string line = Value(option);
                    options.Told.Add(line.Split('=', 2, StringSplitOptions.TrimEntries) is [not "" and var name, var said]
                        ? (name, said)
                        : throw Wrong(option, line, "a name and a value, such as backend=fail"));
                    break;
                case "--check":
                    string part = Value(option);
                    options.Check = part is "content" or "texts" ? part : throw Wrong(option, part, "content or texts");
                    break;
                case "--picture":
                    options.Rehearse().Picture(ReadPictureFile(Value(option)), Moment(option));
                    break;
                case "--tap":
                    string what = Value(option);
                    if (Pair(what, ',') is var (x, y))
                        options.Rehearse().Tap(new Vector2(x, y), Moment(option));
                    else
                        options.Rehearse().Tap(what, Moment(option));
                    break;
                case "--after":
                    throw new RefusedException("--after belongs behind a --picture or a --tap.");
                default:
                    throw new RefusedException($"{option} is unknown. These are the options:\n{Usage}");
            }
        }
        folder ??= Environment.GetEnvironmentVariable(FolderVariable);
        // Without a given folder, a rehearsal uses a temporary one, so that it can't change the player's saved games.
        options.DataFolder = !string.IsNullOrEmpty(folder) ? folder : options.Rehearsal is null ? UsualFolder : null;
        return options;

        string Value(string option) => rest.TryDequeue(out string? value) ? value : throw new RefusedException($"{option} needs a value.");

        double Moment(string option) => rest.TryDequeue(out string? next) && next == "--after"
            ? ReadSeconds(Value(next))
            : throw new RefusedException($"{option} needs an --after behind it.");
    }

    static string UsualFolder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), GameInfo.Folder);

    Rehearsal Rehearse() => Rehearsal ??= new();

    static (int, int) ReadSize(string value) => Pair(value, 'x') is ( >= Smallest and <= Largest, >= Smallest and <= Largest) size
        ? size
        : throw Wrong("--size", value, $"a width and a height from {Smallest} to {Largest}, such as 720x1280");

    static int ReadSeed(string value) =>
        int.TryParse(value, CultureInfo.InvariantCulture, out int seed) ? seed : throw Wrong("--seed", value, "a whole number");

    static double ReadSeconds(string value) =>
        double.TryParse(value, CultureInfo.InvariantCulture, out double time) && time is >= 0 and < double.MaxValue
        ? time
        : throw Wrong("--after", value, "the seconds since the start");

    /// <summary>
    /// Returns the file for a screenshot, after checking that it can be written. Without this check, an error would only be noticed when
    /// the screenshot is taken.
    /// </summary>
    static string ReadPictureFile(string value)
    {
        if (!value.EndsWith(".png", StringComparison.OrdinalIgnoreCase))
            throw Wrong("--picture", value, "a file whose name ends in .png");
        try
        {
            var afterwards = File.Exists(value) ? FileOptions.None : FileOptions.DeleteOnClose;
            new FileStream(value, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None, 1, afterwards).Dispose();
            return value;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new RefusedException($"--picture {value} can't be written: {error.Message}");
        }
    }

    static (int, int)? Pair(string value, char between) =>
        value.Split(between) is [var one, var other] && int.TryParse(one, out int first) && int.TryParse(other, out int second)
        ? (first, second)
        : null;

    static RefusedException Wrong(string option, string value, string wanted) => new($"{option} {value} is a wrong value: it takes {wanted}.");
}
