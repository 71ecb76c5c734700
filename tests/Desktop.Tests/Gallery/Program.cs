namespace Desktop.Tests;

/// <summary>
/// The program of the gallery, which shows scenes and takes pictures of them. Run it from the top folder of the repository:
/// <code>
/// dotnet run --project tests/Desktop.Tests                                             lists all scenes
/// dotnet run --project tests/Desktop.Tests -- Bestiary                                 shows a scene in a window
/// dotnet run --project tests/Desktop.Tests -- Bestiary --picture FOLDER                saves FOLDER/Bestiary.png; "all" saves every scene
/// dotnet run --project tests/Desktop.Tests -c Release -- ArenaFight --time             measures how long a frame takes to draw
/// dotnet run --project tests/Desktop.Tests -- ArenaFight --picture FOLDER --film 20 1  saves twenty pictures, one frame apart
/// dotnet run --project tests/Desktop.Tests -- ArenaFight party=Mage enemies=Tusker     shows a fight of your choice; see Arena
/// dotnet run --project tests/Desktop.Tests -- --clicks chip 720x1280 FOLDER            plays a run by real clicks; see ClickedRun
/// dotnet run --project tests/Desktop.Tests -- --album End tr 405x720 FOLDER [PATTERN]  saves every screen of the game; see Album
/// </code>
/// On a machine without a screen, put xvfb-run in front. GALLERY_LANGUAGE=tr shows the scenes from the real game in Turkish.
/// </summary>
static class Program
{
    static int Main(string[] arguments)
    {
        if (arguments is [])
        {
            Console.WriteLine(string.Join('\n', GalleryWindow.Names));
            return 0;
        }
        if (Display.WhatIsMissing() is { } missing)
        {
            Console.Error.WriteLine(missing);
            return 1;
        }
        if (arguments is [ClickedRun.Option, var drawing, var size, var into])
            return ClickedRun.Play(drawing, size, into);
        if (arguments is [Album.Option, var age, var language, var window, var album, .. var only])
            return Album.Fill(Enum.Parse<Game.Tests.Age>(age, ignoreCase: true), language, window, album, only is [var pattern] ? pattern : "");
        int picture = Array.IndexOf(arguments, "--picture");
        bool isMeasured = arguments.Contains("--time");
        string[] names = arguments[0] == "all" ? [.. GalleryWindow.Names] : [arguments[0]];
        using var gallery = new GalleryWindow(isHidden: picture >= 0 || isMeasured);
        foreach (string name in names)
        {
            if (picture >= 0)
            {
                string folder = arguments[picture + 1];
                Directory.CreateDirectory(folder);
                if (Array.IndexOf(arguments, "--film") is >= 0 and var film)
                {
                    foreach (var (i, frame) in gallery.Film(name, int.Parse(arguments[film + 1]), int.Parse(arguments[film + 2])).Index())
                        File.WriteAllBytes(Path.Combine(folder, $"{name}{i:00}.png"), frame.ToPng());
                    continue;
                }
                File.WriteAllBytes(Path.Combine(folder, name + ".png"), gallery.Photograph(name).ToPng());
            }
            else if (isMeasured)
            {
                Console.WriteLine($"{name}: {gallery.Measure(name)}");
            }
            else
            {
                gallery.Play(name);
            }
        }
        return 0;
    }
}
