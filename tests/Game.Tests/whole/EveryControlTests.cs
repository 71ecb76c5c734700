using Xunit.Abstractions;

namespace Game.Tests;

public sealed class EveryControlTests(ITestOutputHelper output)
{
    /// <summary>Words on a disabled control that already say why it is disabled.</summary>
    static readonly string[] OwnReasons =
        ["Ready in", "HIRED", "Locked", "Maxed out", "Opens after", "You are here", "Add an item first", "Sold", "Unavailable"];

    readonly HashSet<(string path, bool isAlive)> _tried = [];
    readonly SortedSet<string> _faults = [];

    [Theory, Trait("Speed", "Slow")]
    [InlineData(Age.Newcomer)]
    [InlineData(Age.FirstHour)]
    [InlineData(Age.End)]
    public void EveryPressMovesAndSoundsAndADeadControlSaysWhy(Age age)
    {
        GrandTour.Take(age, "en", _ => TryAll());
        var dead = _tried.Where(static one => !one.isAlive).Select(static one => one.path);
        output.WriteLine($"{_tried.Count} controls. Dead:\n{string.Join('\n', dead)}");
        Assert.True(_faults.Count == 0, string.Join('\n', _faults));
    }

    /// <summary>
    /// Also checks controls that the grand tour doesn't reach. The component with the click
    /// sound must come first: if the click hides the control, the sound would otherwise be lost.
    /// </summary>
    [Fact]
    public void EveryControlOfCampAndDungeonHasItsClickBeforeItsWork()
    {
        using var game = RealGame.InCamp();
        var silent = Silent();
        game.Enter(RealGame.SmallDungeon());
        Assert.Empty(silent.Concat(Silent()));

        static List<string> Silent() => [.. Scenes.FindAll<Selectable>(inactive: true)
            .Where(static control => control is not Slider && !control.Object.GetAll<Component>().TakeWhile(one => one != control)
                .Any(static one => one is ButtonOnClickSfx or PlayCustomSfxOnButtonClick))
            .Select(static control => control.Object.Path)];
    }

    void TryAll()
    {
        foreach (var control in Scenes.FindAll<Selectable>())
        {
            string path = control.Object.Path;
            if (_tried.Contains((path, control.CanBeUsed)) || OnlyShows(control) || PlaceOf(control) is not { } pixel)
                continue;
            _tried.Add((path, control.CanBeUsed));
            bool isAlive = control.CanBeUsed;
            _faults.UnionWith(UntappableTexts(control).Select(static words => $"Takes no tap: {words}"));
            var (moves, sounds) = Press(control, pixel);
            // A text field doesn't move, but shows its caret.
            if (!moves && !IsVeil(control) && control is not TextInput)
                _faults.Add($"Doesn't move: {path}");
            // A marker may leave the finger because its hero walks on. Then it needn't make a sound.
            if (!sounds && (control.GetInParents<Marker>(inactive: true) is null || PlaceOf(control) == pixel))
                _faults.Add($"Is silent: {path}");
            if (!isAlive && !SaysWhy(control))
                _faults.Add($"Doesn't say why: {path} [{Hand.Read(control.Object)}]");
        }
    }

    static bool SaysWhy(Selectable control)
    {
        var excuse = Scenes.Find<Excuse>();
        excuse?.Object.SetActive(false);
        return excuse is not null || OwnReasons.Any(Hand.Read(control.Object).Contains)
            || control.Get<AdButton>()?.adUnavailableText?.ActiveInHierarchy == true;
    }

    /// <summary>Whether a control is only there to be looked at, such as a card among rewards or a bar that shows a value.</summary>
    static bool OnlyShows(Selectable control) =>
        control is { Interactable: false, LooksDim: false }
        && (control is Slider || control.Get<HeroCardUi>() is not null || control.Get<ItemCardUi>() is not null);

    /// <summary>Whether this is the dark area around a window. It doesn't move when it is pressed, but closes the window.</summary>
    static bool IsVeil(Selectable control) => control.Object.Rect is { Width: >= PhoneFrame.Width, Height: >= PhoneFrame.LeastHeight - 1 };

    /// <summary>
    /// Returns the pixel at which a finger hits the control, or null if something covers it. Disabled controls count, too.
    /// </summary>
    static Vector2? PlaceOf(Selectable control)
    {
        if (Hand.Middle(control.Object) is not { } pixel)
            return null;
        List<SceneObject> hits = [];
        Pointer.HitAll(pixel, hits);
        return hits is [var top, ..] && Pointer.HandlerOf<IPointerDown>(top) == control.Object ? pixel : null;
    }

    /// <summary>Returns the texts on a control that can't be tapped. Players aim at the words, not at the middle of the control.</summary>
    static IEnumerable<string> UntappableTexts(Selectable control)
    {
        List<Appearance> seen = [];
        List<SceneObject> hits = [];
        Appearances.Collect(seen);
        var own = control.GetAllInChildren<Graphic>();
        foreach (var piece in seen.Where(one => own.Contains(one.Graphic) && one.Graphic is Label { Text: not "" }))
        {
            var area = piece.Graphic.Rect.Area.Through(piece.ToPixel);
            if (!piece.Clip.Contains(area.Middle))
                continue;
            Pointer.HitAll(area.Middle, hits);
            // The overlay of a tutorial may lie above the control, so this looks at all objects below the finger.
            if (!own.Exists(one => hits.Contains(one.Object)))
                yield return piece.Graphic.Object.Path;
        }
    }

    /// <summary>
    /// Presses a control with the real pointer. Controls that would do something are
    /// disabled before the finger is lifted, so that the tour stays on the screen.
    /// </summary>
    static (bool moves, bool sounds) Press(Selectable control, Vector2 pixel)
    {
        const double Frame = 1 / 60.0;
        bool isHarmless = !control.CanBeUsed || control.Name == "Lock";
        float? value = (control as Slider)?.Value;
        var before = Looks(control);
        Hand.Look();
        Input.Feed(pixel, held: true);
        World.Step(Frame);
        bool moves = !Looks(control).SequenceEqual(before);

        var heard = Sound.Playing.ToList();
        control.IsEnabled = isHarmless;
        Input.Feed(pixel, held: false);
        World.Step(Frame);
        control.IsEnabled = true;
        (control as Slider)?.Value = value!.Value;
        return (moves || !Looks(control).SequenceEqual(before), Sound.Playing.Except(heard).Any(static voice => voice.Clip.Name.StartsWith("Click")));
    }

    /// <summary>Returns where each part of the control is drawn, and how far it is pressed down.</summary>
    static List<(Matrix3x2 place, float depth)> Looks(Selectable control)
    {
        List<Appearance> seen = [];
        Appearances.Collect(seen);
        var own = control.GetAllInChildren<Graphic>();
        return [.. seen.Where(one => own.Contains(one.Graphic))
            .Select(static one => (one.ToPixel,
                one.Graphic is Image { Sprite: Piece piece } && piece.Fields.Any(static field => field.IsFace) ? one.Sink : 0))];
    }
}
