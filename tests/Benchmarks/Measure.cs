using System.Diagnostics;

namespace Benchmarks;

static class Measure
{
    /// <summary>Warms up, then prints time and garbage of one call. Answers the seconds.</summary>
    public static double Each(string what, Action call, int times = 5000)
    {
        // Twice with a rest in between, so that the compiler has finished its best version.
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
