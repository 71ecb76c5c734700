using System.Globalization;
using System.Runtime.CompilerServices;

namespace Tests;

static class English
{
    /// <summary>Makes tests write numbers and dates in the same way on every machine.</summary>
    [ModuleInitializer]
    internal static void Speak() => CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
}
