using System.Reflection;

namespace Benchmarks;

/// <summary>
/// Base class of all benchmarks. The command line chooses them by the names of their classes. Without a name, all of them run.
/// </summary>
abstract class Benchmark
{
    /// <summary>
    /// Whether the command line contains "seen". A game without a window
    /// then also does what is only for show, such as building the scenery.
    /// </summary>
    protected static bool IsSeen => Environment.GetCommandLineArgs().Contains("seen");

    public abstract void Run();

    /// <summary>Returns the value of an option that the command line gives as "name=value", or null.</summary>
    protected static string? Option(string name) =>
        Environment.GetCommandLineArgs().FirstOrDefault(word => word.StartsWith(name + "=", StringComparison.Ordinal))?[(name.Length + 1)..];

    protected static int Option(string name, int otherwise) => Option(name) is { } number ? int.Parse(number) : otherwise;
}

static class Program
{
    static int Main(string[] names)
    {
        var known = Assembly.GetExecutingAssembly().GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Benchmark))).OrderBy(type => type.Name).ToArray();
        var wanted = known.Where(type => names.Length == 0 || names.Contains(type.Name, StringComparer.OrdinalIgnoreCase)).ToArray();
        if (wanted.Length == 0)
        {
            Console.Error.WriteLine($"Known are: {string.Join(", ", known.Select(type => type.Name))}");
            return 1;
        }
        foreach (var type in wanted)
            ((Benchmark)Activator.CreateInstance(type)!).Run();
        return Environment.ExitCode;
    }
}
