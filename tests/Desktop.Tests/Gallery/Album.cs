using System.Text.RegularExpressions;
using Desktop.Drawing;
using Game;
using Game.Tests;
using Raylib_cs;
using Tests;

namespace Desktop.Tests;

/// <summary>
/// Takes the <see cref="GrandTour"/> in the game's own window, and leaves a picture of every different sight under the name of its stop.
/// For a stop that looks like an earlier one it prints "STOP = EARLIER". Nothing is drawn between the pictures.
/// </summary>
sealed class Album(Window window, Action draw, string folder, Regex wanted)
{
    public const string Option = "--album";

    /// <summary>Seconds in which windows open and counters count.</summary>
    const double Settling = .7;

    readonly HashSet<string> _stops = [];
    readonly Dictionary<string, string> _firstStops = [];

    /// <param name="pattern">Only the stops in whose names it is found.</param>
    public static int Fill(Age age, string language, string size, string folder, string pattern)
    {
        int[] sides = [.. size.Split('x').Select(int.Parse)];
        Directory.CreateDirectory(folder);
        using var window = new Window(GameInfo.Title, (sides[0], sides[1])) { IsHurried = true };
        window.Cover = new CoverStudio(GameStart.ReadCover(Shortcut.Content));
        Engine.Model.ReadAll(Shortcut.Content);
        window.OpenStage();
        GrandTour.Take(age, language, new Album(window, World.Draw!, folder, new(pattern)).Look, new(sides[0], sides[1]));
        return 0;
    }

    void Look(string stop)
    {
        if (!_stops.Add(stop))
            return;
        // Also where no picture is wanted: the game takes the same course whatever the pattern.
        World.Advance(Settling / 2, frame: .05);
        // The guide's words would still be typing themselves.
        TutorialPanel.Current?.Container?.OnClick();
        World.Advance(Settling / 2, frame: .05);
        if (!wanted.IsMatch(stop))
            return;
        // The films of the chests differ only in what stands behind the interface.
        string sight = Scenes.Find<StoreItemClaimPanel>() is null ? Sight() : stop;
        if (_firstStops.TryAdd(sight, stop))
            Photograph(Path.Combine(folder, stop + ".png"));
        else
            Console.WriteLine($"{stop} = {_firstStops[sight]}");
    }

    /// <summary>The names, words and models of what is in the window, and which of it is dim. Another number doesn't make another screen.</summary>
    static string Sight()
    {
        List<Appearance> seen = [];
        Appearances.Collect(seen);
        return string.Join('\n', seen
            .Where(static one => one.Clip.Contains(one.ToPixel.Translation))
            .Select(static one => $"{one.Graphic.Name} {one.Dim > 0} " + one.Graphic switch
            {
                Label label => string.Concat(label.PlainText.Where(char.IsLetter)),
                Engine.Image { Sprite: ModelSprite picture } => picture.Model,
                _ => "",
            })
            .Distinct().Order());
    }

    void Photograph(string file)
    {
        draw();
        Rlgl.DrawRenderBatchActive();
        var picture = Raylib.LoadImageFromScreen();
        Raylib.ExportImage(picture, file);
        Raylib.UnloadImage(picture);
        window.Show();
    }
}
