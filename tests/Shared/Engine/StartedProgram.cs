using System.Diagnostics;
using System.Text;

namespace Tests;

/// <summary>
/// Runs another program for a test. A program that takes too long is killed, and the test fails with the program's output.
/// </summary>
sealed class StartedProgram : IDisposable
{
    /// <summary>Time after which the program is killed. Long enough for all tests, even on a busy machine.</summary>
    static readonly TimeSpan Longest = TimeSpan.FromMinutes(5);

    readonly Process _process;
    readonly CancellationTokenSource _time = new(Longest);
    readonly CancellationTokenRegistration _timeIsUp;
    readonly StringBuilder _output = new();
    readonly Task<string> _errors;

    /// <param name="variables">Environment variables for the program. A variable with the value null is removed.</param>
    public StartedProgram(string program, string arguments, params (string name, string? value)[] variables)
    {
        // Lets the program react to an interrupt (SIGINT). Programs that a script starts
        // in the background ignore interrupts, and so does everything that they start.
        var start = OperatingSystem.IsLinux() ? new ProcessStartInfo("env", $"--default-signal=INT {program} {arguments}") : new(program, arguments);
        start.RedirectStandardOutput = start.RedirectStandardError = true;
        // Turns off debugging, because a killed program would leave the debugger's pipes in the temporary folder.
        start.Environment["DOTNET_EnableDiagnostics"] = "0";
        foreach (var (name, value) in variables)
            start.Environment[name] = value;
        _process = Process.Start(start)!;
        _timeIsUp = _time.Token.Register(() => _process.Kill(entireProcessTree: true));
        // Uses a thread of its own. A test that starts several programs would otherwise block the threads of the pool.
        _errors = Task.Factory.StartNew(_process.StandardError.ReadToEnd, TaskCreationOptions.LongRunning);
    }

    public int Id => _process.Id;

    /// <summary>
    /// Everything that the program has printed. Like <see cref="Errors"/> and
    /// <see cref="Outcome"/>, this property waits until the program has ended.
    /// </summary>
    public string Output => Ended()._output.ToString();

    public string Errors => Ended()._errors.Result;

    public int Outcome => Ended()._process.ExitCode;

    /// <summary>
    /// Starts the test's assembly as a second process, which can be killed at any
    /// moment. The StartupHook class of that assembly decides what the process does.
    /// </summary>
    public static StartedProgram Again(System.Reflection.Assembly assembly, params (string name, string? value)[] variables) => new(
        $"\"{Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet"}\"", $"exec \"{assembly.Location}\"",
        [("DOTNET_STARTUP_HOOKS", assembly.Location), .. variables]);

    /// <summary>Runs a program and waits until it has ended. Throws an exception if it fails.</summary>
    public static void Run(string program, string arguments)
    {
        using var it = new StartedProgram(program, arguments);
        if (it.Outcome != 0)
            throw new InvalidOperationException($"{program} {arguments} has failed: {it.Errors}");
    }

    /// <summary>Waits for the next line that the program prints. Returns null when the program has ended.</summary>
    public string? ReadLine()
    {
        string? line = _process.StandardOutput.ReadLine();
        if (line is not null)
            _output.Append(line).Append('\n');
        else if (_time.IsCancellationRequested)
            throw new TimeoutException($"It did not end within {Longest.TotalMinutes} minutes, and was killed. It said:\n{_output}{_errors.Result}");
        return line;
    }

    public void Kill() => _process.Kill();

    public void Dispose()
    {
        _timeIsUp.Dispose();
        _time.Dispose();
        _process.Kill();
        _process.Dispose();
    }

    StartedProgram Ended()
    {
        while (ReadLine() is not null)
            continue;
        _process.WaitForExit();
        return this;
    }
}
