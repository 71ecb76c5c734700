using System.Diagnostics;
using System.Text;

namespace Tests;

/// <summary>
/// A program that a test has started. Nobody listens to it or waits for its end for ever: when its time is up it is killed, and the test fails
/// with what it has said.
/// </summary>
sealed class StartedProgram : IDisposable
{
    /// <summary>Enough for the longest one on a busy machine.</summary>
    static readonly TimeSpan Longest = TimeSpan.FromMinutes(5);

    readonly Process _process;
    readonly CancellationTokenSource _time = new(Longest);
    readonly CancellationTokenRegistration _timeIsUp;
    readonly StringBuilder _output = new();
    readonly Task<string> _errors;

    /// <param name="variables">Of its environment. One without a value is taken away.</param>
    public StartedProgram(string program, string arguments, params (string name, string? value)[] variables)
    {
        // What a script runs in the background is deaf to an interrupt, and so is all that is started from there.
        var start = OperatingSystem.IsLinux() ? new ProcessStartInfo("env", $"--default-signal=INT {program} {arguments}") : new(program, arguments);
        start.RedirectStandardOutput = start.RedirectStandardError = true;
        foreach (var (name, value) in variables)
            start.Environment[name] = value;
        _process = Process.Start(start)!;
        _timeIsUp = _time.Token.Register(() => _process.Kill(entireProcessTree: true));
        // A thread of its own: whoever watches several programs keeps the shared ones busy.
        _errors = Task.Factory.StartNew(_process.StandardError.ReadToEnd, TaskCreationOptions.LongRunning);
    }

    public int Id => _process.Id;

    /// <summary>All that it has printed. Like its errors and its outcome, it is known when the program has ended.</summary>
    public string Output => Ended()._output.ToString();

    public string Errors => Ended()._errors.Result;

    public int Outcome => Ended()._process.ExitCode;

    /// <summary>This test's assembly as a second process, to be killed at any moment. Its StartupHook decides what that does.</summary>
    public static StartedProgram Again(System.Reflection.Assembly assembly, params (string name, string? value)[] variables) => new(
        $"\"{Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet"}\"", $"exec \"{assembly.Location}\"",
        // A killed program would leave the pipes of its debugger behind.
        [("DOTNET_STARTUP_HOOKS", assembly.Location), ("DOTNET_EnableDiagnostics", "0"), .. variables]);

    /// <summary>One that does its work and ends.</summary>
    public static void Run(string program, string arguments)
    {
        using var it = new StartedProgram(program, arguments);
        if (it.Outcome != 0)
            throw new InvalidOperationException($"{program} {arguments} has failed: {it.Errors}");
    }

    /// <summary>The next one that it prints. None when it has ended.</summary>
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
