using System.Globalization;
using System.Runtime.CompilerServices;

namespace Tests;

static class English
{
    /// <summary>What a test writes by itself looks the same on every machine.</summary>
    [ModuleInitializer]
    internal static void Speak() => CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
}
