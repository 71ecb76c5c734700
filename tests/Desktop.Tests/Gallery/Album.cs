using System.Text.RegularExpressions;
using Desktop.Drawing;
using Game;
using Game.Tests;
using Raylib_cs;
using Tests;

namespace Desktop.Tests;

/// <summary>
/// Follows the <see cref="GrandTour"/> through all screens in the game's own window, and saves a picture of each stop under its name. For a
/// stop that looks like an earlier one, it only prints "STOP = EARLIER". Nothing is drawn between the pictures, which saves time.
/// </summary>
sealed class Album(Window window, Action draw, string folder, Regex wanted)
{
    public const string Option = "--album";

    /// <summary>Seconds to wait at each stop, until windows have opened and counters have stopped counting.</summary>
    const double Settling = .7;

    readonly HashSet<string> _stops = [];
    readonly Dictionary<string, string> _firstStops = [];

    /// <param name="pattern">Regular expression for the names of the stops that are saved. If empty, all stops are.</param>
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
        // Time passes even at a stop without a picture, so that the game goes the same way with every pattern.
        World.Advance(Settling / 2, frame: .05);
        // A tap completes the guide's text, which otherwise appears letter by letter.
        TutorialPanel.Current?.Container?.OnClick();
        World.Advance(Settling / 2, frame: .05);
        if (!wanted.IsMatch(stop))
            return;
        // The cut-scenes of opened chests have the same interface and differ only in the world behind it, so each one gets a picture.
        string sight = Scenes.Find<StoreItemClaimPanel>() is null ? Sight() : stop;
        if (_firstStops.TryAdd(sight, stop))
            Photograph(Path.Combine(folder, stop + ".png"));
        else
            Console.WriteLine($"{stop} = {_firstStops[sight]}");
    }

    /// <summary>
    /// Describes what the interface shows, to recognise screens that look alike: names, texts, models, and what is dimmed. Digits are left
    /// out, because another number doesn't make another screen.
    /// </summary>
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
