using System.Runtime.CompilerServices;
using Tests;

namespace Game.Tests;

/// <summary>Loads the texts of the game once for all tests. A test that changes the language must restore it in the end.</summary>
static class Texts
{
    [ModuleInitializer]
    internal static void Load() => StringTables.Load(Shortcut.Content);

    public static Locale Of(string code) => Locales.Available.Single(locale => locale.Code == code);
}
