namespace Game;

/// <summary>
/// The hand that keeps tapping on the target of a step, and the golden frame
/// around the target. The position of this object is the tip of the finger.
/// </summary>
public sealed class TutorialHand : Component
{
    public const float Size = 62;

    /// <summary>Real seconds from one tap to the next.</summary>
    const float Beat = .95f;

    /// <summary>Radius of the frame around an object in the world, in canvas units.</summary>
    const float Circle = 36;

    const int PointsPerCorner = 10;

    static readonly Sign
        Glove = new("Glove",
            "M7.6 2.4 Q7.6 .4 9.6 .4 Q11.6 .4 11.6 2.4 L11.6 7.6 Q14.6 6 15.2 8.6 Q18 7.4 18.4 10 Q21.4 9.2 21.4 12 L21.4 15 Q21.4 18.4 19 20.4 " +
            "L9.4 20.4 Q6.4 18.4 2.8 13.4 Q1.8 11.6 3.2 10.8 Q4.6 10.1 5.8 11.4 L7.6 13.2 Z"),
        Seams = new("Seams",
            "M11.2 8 L12 8 L12 12.2 L11.2 12.2 Z M14.8 8.8 L15.6 8.8 L15.6 12.4 L14.8 12.4 Z M18 10.2 L18.8 10.2 L18.8 12.8 L18 12.8 Z"),
        Cuff = new("Cuff", "M9 19.6 L19.4 19.6 Q20.4 19.6 20.4 20.8 L20.4 22.4 Q20.4 23.6 19.4 23.6 L9 23.6 Q8 23.6 8 22.4 L8 20.8 Q8 19.6 9 19.6 Z");

    /// <summary>Turns and mirrors the hand around the tip of the finger.</summary>
    public RectTransform wrist;

    public RectTransform glove;

    /// <summary>Ring that spreads from the fingertip: a dark line, and a thinner, light one on top of it.</summary>
    public List<Polyline> ring = [];

    /// <summary>Frame around the target: a dark line, and a thinner, golden one on top of it.</summary>
    public List<Polyline> frame = [];

    public bool isEnabled;

    double _since;

    /// <summary>Area inside the frame, relative to the fingertip.</summary>
    Area _framed;

    float _corner;

    /// <summary>Position of the fingertip in the window, in pixels.</summary>
    public Vector2 Pixel => PhoneFrame.ToPixel(Transform.Position.AsVector2());

    public static TutorialHand Build(Ui ui) => ui.Part<TutorialHand>("Hand", hand =>
    {
        hand.Object.Add<Canvas>(static canvas =>
            (canvas.OverrideSorting, canvas.SortingOrder, canvas.CatchesPointer) = (true, CanvasOrder.LessonHand, false));
        hand.frame = [Line(ui, Theme.Ink, 6), Line(ui, Theme.Gold, 3)];
        hand.ring = [Line(ui, Theme.Ink, 5.5f), Line(ui, Theme.Cream, 3)];
        hand.wrist = ui.Box("Wrist", () => hand.glove = ui.Box("Glove", () =>
        {
            ui.Picture(Glove, colour: Theme.Ink.Cover(.35f)).Fill(new(4, -4, 5, -5));
            ui.Picture(Glove, colour: Theme.White, outline: 2.2f).Fill();
            ui.Picture(Seams, colour: Colour.Hex(0xa89cc8)).Fill();
            ui.Picture(Cuff, colour: Theme.Gold, outline: 2).Fill();
        }).At(Anchor.MiddleCenter, 0, 0, Size, Size)).At(Anchor.MiddleCenter, 0, 0, 0, 0);
        hand.glove.Pivot = new(9.6f / 24, 1);
    }, hidden: true).At(Anchor.MiddleCenter, 0, 0, 0, 0);

    /// <param name="point">Usually the middle of the target, in canvas units. On a control, the hand points slightly beside it.</param>
    public void PointAt(Vector2 point, SceneObject target)
    {
        // The hand reaches in from the lower right. At the lower edge of the
        // screen it comes from above, and at the right edge from the left.
        bool isLow = point.Y < Size + 14, isAtRight = point.X > PhoneFrame.Width - Size - 40;
        // On a wide button at the lower edge, the hand lies on its side, so that the numbers above the button stay readable.
        bool liesDown = isLow && target.Transform is RectTransform { Width: > PhoneFrame.Width * .65f };
        // The hand points beside the middle of a control, because the text is in the middle.
        if (target.Transform is RectTransform control)
            point += new Vector2(isAtRight ? -1 : 1, isLow ? 1 : -1) * Vector2.Min(control.Size * new Vector2(.3f, .18f), new(84, 24));
        if (liesDown)
            point.X = MathF.Min(point.X, PhoneFrame.Width - Size - 20);
        Transform.Position = new(point, 0);
        var size = (target.Transform as RectTransform)?.Size ?? new(2 * Circle);
        var low = TutorialScene.PointOf(target) - point - size / 2;
        (_framed, _corner) = (new(low.X, low.Y, size.X, size.Y), target.Transform is RectTransform ? 10 : Circle);
        EncloseBadges(target, point);
        wrist.LocalScale = new(isAtRight ? -1 : 1, isLow && !liesDown ? -1 : 1, 1);
        wrist.LocalRotation = Euler(0, 0, liesDown ? 52 : 0);
        Enable();
    }

    public void Enable()
    {
        if (!isEnabled)
            _since = Clock.RealTime;
        Object.SetActive(isEnabled = true);
    }

    public void Disable() => Object.SetActive(isEnabled = false);

    /// <summary>Makes the hand tap at once, to show that a tap has counted and another one is needed.</summary>
    public void Bounce() => _since = Clock.RealTime - Beat * .4f;

    protected override void Enabled() => Frame();

    protected override void Frame()
    {
        // In the first part of each beat, the fingertip moves onto the target, as for a tap. Then the hand moves away again, and the ring
        // grows.
        const float Down = .4f, Lift = 15, Lean = 24;

        float time = (float)((Clock.RealTime - _since) / Beat % 1), after = (time - Down) / (1 - Down);
        float lifted = time < Down ? 1 - Ease.InQuad.At(time / Down) : Ease.InOutSine.At(after);
        glove.AnchoredPosition = new Vector2(.4f, -.9f) * Lift * lifted;
        glove.LocalScale = new(.92f + .12f * lifted);
        glove.LocalRotation = Euler(0, 0, Lean);

        float radius = 6 + 20 * Ease.OutCubic.At(Math.Max(0, after)), swell = 2 + 2.5f * (1 - lifted);
        for (int i = 0; i < ring.Count; i++)
        {
            ring[i].Opacity = time < Down ? 0 : 1 - after * after;
            Draw(ring[i], default(Area).Grow(radius), radius);
            Draw(frame[i], _framed.Grow(swell), _corner + swell);
        }
    }

    /// <summary>Makes the frame large enough for the badges of a control, which stick out at its corner.</summary>
    void EncloseBadges(SceneObject target, Vector2 fingertip)
    {
        foreach (var mark in target.GetAllInChildren<Image>())
        {
            // "Better" is the green arrow that marks an improvement. The mark "NEW" has the same background as a badge, so it is included,
            // too.
            if (mark.Sprite != Pieces.Badge && mark.Object.Name != "Better")
                continue;
            Vector2 middle = TutorialScene.PointOf(mark.Object) - fingertip, reach = mark.Rect.Size / 2 + Vector2.One;
            _framed = Area.Around(new(_framed.X, _framed.Y), new(_framed.Right, _framed.Top), middle - reach, middle + reach);
        }
    }

    static void Draw(Polyline line, Area area, float corner)
    {
        for (int i = 0; i < line.Points.Count; i++)
        {
            int quarter = i / PointsPerCorner;
            var (sin, cos) = MathF.SinCos(MathF.PI / 2 * (quarter + (i % PointsPerCorner + .5f) / PointsPerCorner));
            var side = new Vector2(quarter is 0 or 3 ? 1 : -1, quarter < 2 ? 1 : -1);
            line.Points[i] = area.Middle + side * (area.Size / 2 - new Vector2(corner)) + new Vector2(cos, sin) * corner;
        }
    }

    static Polyline Line(Ui ui, Colour colour, float thickness) =>
        ui.Box("Line", static () => { }).At(Anchor.MiddleCenter, 0, 0, 0, 0).Object.Add<Polyline>(line =>
        {
            (line.Colour, line.Thickness, line.IsClosed) = (colour, thickness, true);
            line.Set(new Vector2[4 * PointsPerCorner]);
        });
}
