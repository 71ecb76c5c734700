using System.Text.RegularExpressions;
using Game;

namespace Tests;

/// <summary>
/// Shows the simulated <see cref="Player"/> what a person would see. He gets no other information about the game. This class goes through
/// everything that the window would draw, and returns the texts, pictures and positions that are really visible: inside the window, and
/// neither covered, faded out nor scrolled away.
/// </summary>
sealed partial class Eyes
{
    /// <summary>
    /// Opacity from which a graphic hides everything behind it, and opacity below which a graphic is too faint to be noticed.
    /// </summary>
    const float Hiding = .7f, Faint = .2f;

    /// <summary>Seconds between two searches for all chests, vases and cages of the dungeon.</summary>
    const double Searching = 5;

    readonly List<Appearance> _drawn = [];
    readonly List<(Area area, Control? owner)> _covers = [];
    readonly List<(Area area, SceneObject thing)> _catchers = [];
    readonly Dictionary<SceneObject, Control?> _controls = [];
    readonly Dictionary<string, string> _read = [];
    readonly Dictionary<Sprite, string> _recognised = [];
    (long frame, Sight? sight) _last;
    (double time, List<Component> things) _furniture = (-Searching, []);

    static Area Window => new(-PhoneFrame.Corner.X / PhoneFrame.Scale, 0, Input.ScreenSize.X / PhoneFrame.Scale, PhoneFrame.Size.Y);

    static Matrix3x2 ToUnits => Matrix3x2.CreateTranslation(-PhoneFrame.Corner) * Matrix3x2.CreateScale(1 / PhoneFrame.Scale, -1 / PhoneFrame.Scale)
        * Matrix3x2.CreateTranslation(0, PhoneFrame.Size.Y);

    public Sight Look()
    {
        if (_last.sight is null || _last.frame != Clock.Frame)
            _last = (Clock.Frame, LookAnew());
        return _last.sight;
    }

    /// <summary>
    /// Returns the position of a chest, vase or cage that is visible and still closed, or null. The position is in canvas units.
    /// </summary>
    public Vector2? SpotTreasure()
    {
        if (Clock.RealTime >= _furniture.time + Searching)
            _furniture = (Clock.RealTime, [.. Scenes.FindAll<ChestInGame>(), .. Scenes.FindAll<VaseBreak>(), .. Scenes.FindAll<HeroRescueCage>()]);
        foreach (var thing in _furniture.things)
        {
            if (thing.Exists() && thing.Object.ActiveInHierarchy && LooksUntouched(thing) && Hand.Reach(thing.Object) is { } pixel)
                return PhoneFrame.ToCanvas(pixel);
        }
        return null;
    }

    static bool LooksUntouched(Component thing) => thing switch
    {
        ChestInGame chest => chest.glitter.Exists(),
        VaseBreak vase => vase.vaseWhole.Get<Renderer>()!.IsRunning,
        _ => ((HeroRescueCage)thing).cageIntact.ActiveSelf,
    };

    /// <summary>Goes through all graphics from front to back, and collects those that are visible.</summary>
    Sight LookAnew()
    {
        Layout.ForceUpdate();
        Appearances.Collect(_drawn);
        _covers.Clear();
        _catchers.Clear();
        _controls.Clear();
        var (sight, window, toUnits) = (new Sight(), Window, ToUnits);
        for (int i = _drawn.Count - 1; i >= 0; i--)
        {
            var (drawn, graphic) = (_drawn[i], _drawn[i].Graphic);
            var (place, clip) = (drawn.ToPixel * toUnits, drawn.Clip.Through(toUnits).Overlap(window));
            if (drawn.CatchesPointer)
                _catchers.Add((graphic.Rect.Area.Through(place).Overlap(clip), graphic.Object));
            if (sight.Page is null && graphic.Object.Get<ScrollView>() is { Vertical: true } list)
                sight.Page = PageOf(list, graphic.Rect.Area.Through(place));
            if (drawn.Alpha * graphic.Opacity < Faint || OutlineOf(graphic)?.Through(place) is not { } area)
                continue;
            var control = ControlAt(graphic.Object, toUnits);
            var piece = (graphic as Image)?.Sprite as Piece;
            // The middle of a panel is often covered by its content. Then it is enough if its left edge is visible.
            if (IsSeen(area.Middle, clip) || piece is not null && IsSeen(new(area.X + .5f, area.Middle.Y), clip))
            {
                var mark = Describe(graphic, area, isWhole: area.Y >= clip.Y - 1 && area.Top <= clip.Top + 1);
                sight.All.Add(mark);
                control?.All.Add(mark);
            }
            else if (control is not null && graphic is Label && clip.Contains(area.Middle))
            {
                control.IsObscured |= !IsSeen(area.Middle, clip, apartFrom: control);
            }
            if (!clip.Contains(area.Middle))
                control?.IsWhole = false;
            if (Hides(graphic, drawn.Alpha) is { } hidden)
                _covers.Add((hidden.Through(place).Overlap(clip), control));
        }
        foreach (var (thing, control) in _controls)
        {
            if (control is { All.Count: > 0 } && Pointer.HandlerOf<IPointerClick>(TopAt(control.Middle)) == thing)
            {
                control.All.Reverse();
                sight.Controls.Add(control);
            }
        }
        sight.All.Reverse();
        // Sorts the controls as a person reads them: from top to bottom, and from left to right.
        sight.Controls.Sort(static (one, other) =>
            (-MathF.Round(one.Middle.Y), one.Middle.X).CompareTo((-MathF.Round(other.Middle.Y), other.Middle.X)));
        return sight;
    }

    bool IsSeen(Vector2 point, Area clip, Control? apartFrom = null)
    {
        if (!clip.Contains(point))
            return false;
        foreach (var (cover, owner) in _covers)
        {
            if (cover.Contains(point) && (apartFrom is null || owner != apartFrom))
                return false;
        }
        return true;
    }

    SceneObject? TopAt(Vector2 point) => _catchers.Find(catcher => catcher.area.Contains(point)).thing;

    Page? PageOf(ScrollView list, Area area) =>
        TopAt(area.Middle)?.GetInParents<ScrollView>() is null ? null : new(area, list.Content.AnchoredPosition.Y);

    Control? ControlAt(SceneObject part, in Matrix3x2 toUnits)
    {
        if (Pointer.HandlerOf<IPointerClick>(part) is not { } thing)
            return null;
        if (_controls.TryGetValue(thing, out var known))
            return known;
        var (rect, canvas) = (thing.Rect, thing.GetInParents<Canvas>()!);
        var area = Area.Around(canvas.ToPixel(rect.ToWorld(new(rect.Area.X, rect.Area.Y, 0))),
            canvas.ToPixel(rect.ToWorld(new(rect.Area.Right, rect.Area.Top, 0))));
        return _controls[thing] = thing.Get<Selectable>() is { } control
            ? new() { Area = area.Through(toUnits), IsLit = control.CanBeUsed, IsOn = control is Toggle { IsOn: true } }
            : null;
    }

    /// <summary>
    /// Returns the visible area of a graphic, relative to its pivot. Returns null for empty texts, and for graphics that are only light.
    /// </summary>
    static Area? OutlineOf(Graphic graphic) => graphic switch
    {
        Label { Text: not "" } => graphic.Rect.Area,
        Polyline { IsClosed: true } line => Area.Around([.. line.Points]),
        Image { Sprite: Piece piece } => Inside(graphic.Rect.Area, piece.Fields[0].Inset),
        Image { Sprite: Collage collage } => PaintedPart(collage, graphic.Rect.Area),
        Image => graphic.Rect.Area,
        _ => null,
    };

    static Area PaintedPart(Collage collage, Area rect)
    {
        Vector2 low = collage.Size, high = default;
        foreach (var (_, place, _, _) in collage.Parts)
            (low, high) = (Vector2.Min(low, new(place.X, place.Y)), Vector2.Max(high, new(place.Right, place.Top)));
        float scale = MathF.Min(rect.Width / collage.Size.X, rect.Height / collage.Size.Y);
        return Area.Around(rect.Middle + (low - collage.Size / 2) * scale, rect.Middle + (high - collage.Size / 2) * scale);
    }

    static Area? Hides(Graphic graphic, float alpha)
    {
        alpha *= graphic.Opacity;
        if (alpha < Hiding || graphic is not Image { Form: not ImageForm.Filled, Sprite: null or Piece or Collage { Name: "Pin" } } image)
            return null;
        if (image.Sprite is Collage pin)
            return PaintedPart(pin, image.Rect.Area).Grow(-3);
        if (image.Sprite is not Piece piece)
            return image.Rect.Area;
        for (int i = 0; i < piece.Fields.Count; i++)
        {
            if (piece.Fields[i] is { IsGlow: false, HeightShare: 1, Softness: 0 } field && MathF.Min(field.Top.A, field.Bottom.A) * alpha >= Hiding)
                return Inside(image.Rect.Area, field.Inset);
        }
        return null;
    }

    static Area Inside(Area area, Padding inset) =>
        new(area.X + inset.Left, area.Y + inset.Bottom, area.Width - inset.Across, area.Height - inset.Down);

    Mark Describe(Graphic graphic, Area area, bool isWhole) => graphic switch
    {
        Label label => new(area, Read(label.Text), "", HueOf(label.Colour), isWhole),
        Image { Sprite: Piece piece } => new(area, "", piece.Name, HueOf(piece.Fields[^1].Top), isWhole),
        Image image => new(area, "", image.Sprite is null ? "" : Recognise(image.Sprite), HueOf(image.Colour), isWhole),
        _ => new(area, "", "Ring", HueOf(graphic.Colour), isWhole),
    };

    string Read(string text) => _read.TryGetValue(text, out string? words) ? words : _read[text] = RichText.Strip(PictureTag().Replace(text,
        static tag => $"[{InlineSprites.Get(int.Parse(tag.Groups[1].ValueSpan))?.Sprite.Name}]")).Trim();

    string Recognise(Sprite sprite) => _recognised.TryGetValue(sprite, out string? name) ? name : _recognised[sprite] = sprite switch
    {
        Collage collage => string.Join(' ', collage.Parts.Select(static part => part.Sprite?.Name)),
        ModelSprite { Palette: { } colours } => $"{sprite.Name} {colours}",
        _ => sprite.Name,
    };

    static Hue HueOf(Colour colour)
    {
        var (red, green, blue, _) = colour;
        float most = MathF.Max(red, MathF.Max(green, blue)), spread = most - MathF.Min(red, MathF.Min(green, blue));
        return spread <= .3f * most ? Hue.Grey : Degrees(MathF.Atan2(MathF.Sqrt(3) * (green - blue), 2 * red - green - blue)) switch
        {
            < -115 or > 170 => Hue.Blue,
            < -30 => Hue.Purple,
            < 15 => Hue.Red,
            < 65 => Hue.Orange,
            _ => Hue.Green,
        };
    }

    [GeneratedRegex(@"<sprite(?: index)?=(\d+)[^>]*>")]
    private static partial Regex PictureTag();
}
