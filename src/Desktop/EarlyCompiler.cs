using System.Reflection;
using System.Runtime.CompilerServices;
using Game;

namespace Desktop;

/// <summary>
/// Compiles most of the program's methods in the background. Otherwise, each method would be compiled at its first call, and the game would
/// stutter.
/// </summary>
static class EarlyCompiler
{
    const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    public static void Begin()
    {
        int threads = Math.Clamp(Environment.ProcessorCount - 2, 1, 3);
        for (int i = 0; i < threads; i++)
        {
            int share = i;
            new Thread(() => Compile(share, threads)) { IsBackground = true, Name = "Early compiler" }.Start();
        }
    }

    static void Compile(int share, int shares)
    {
        foreach (var sample in (Type[])[typeof(World), typeof(GameStart), typeof(Window), typeof(Jitter2.World)])
        {
            var types = sample.Assembly.GetTypes();
            for (int i = share; i < types.Length; i += shares)
            {
                foreach (var method in types[i].GetMethods(Own).Concat<MethodBase>(types[i].GetConstructors(Own)))
                {
                    // Methods that are imported from system libraries have no body here. They are skipped: compiling them would load those
                    // libraries, which not every system has.
                    if (!method.ContainsGenericParameters && !types[i].ContainsGenericParameters && method.GetMethodBody() is not null)
                        RuntimeHelpers.PrepareMethod(method.MethodHandle);
                }
            }
        }
    }
}
