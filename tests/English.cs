using System.Globalization;
using System.Runtime.CompilerServices;

namespace Tests;

static class English
{
    /// <summary>The game writes numbers as the player's system does; the tests expect the English way.</summary>
    [ModuleInitializer]
    internal static void Speak() => CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
}
