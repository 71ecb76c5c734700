using System.Runtime.CompilerServices;
using Tests;

namespace Game.Tests;

/// <summary>The game's texts are there for every test, whoever needs them. A test that changes the language brings the first one back.</summary>
static class Texts
{
    [ModuleInitializer]
    internal static void Load() => StringTables.Load(Shortcut.Content);

    public static Locale Of(string code) => Locales.Available.Single(locale => locale.Code == code);
}
