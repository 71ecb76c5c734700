using System.Diagnostics;

namespace Benchmarks;

static class Measure
{
    /// <summary>Measures a call: warms up, then prints its average time and garbage. Returns the average time in seconds.</summary>
    public static double Each(string what, Action call, int times = 5000)
    {
        // Warms up in two rounds, with a pause after each, so that the compiler can finish its fastest version.
        for (int round = 0; round < 2; round++)
        {
            for (int i = 0; i < times / 5; i++)
                call();
            Thread.Sleep(200);
        }
        long bytes = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
        for (int i = 0; i < times; i++)
            call();
        var taken = Stopwatch.GetElapsedTime(start);
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        Console.WriteLine($"{what}: {taken.TotalMicroseconds / times:0.0} µs, {(double)bytes / times:0.#} bytes");
        return taken.TotalSeconds / times;
    }
}
