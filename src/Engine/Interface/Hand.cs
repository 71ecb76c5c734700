namespace Engine;

/// <summary>
/// A player's hand for tests and tools: finds things by path or text and touches them through the same input as the mouse.
/// Every gesture steps the world, as time passes for a real hand.
/// </summary>
public static class Hand
{
    const double Frame = 1 / 60.0;

    /// <summary>
    /// An active element by its path ("Main Canvas/Pause Menu/Leave"), by the end of its path ("Pause Menu/Leave"), by its name, or by the
    /// text that a player reads on it. The one drawn last wins, because it is the one that is seen.
    /// </summary>
    public static SceneObject Find(string what) =>
        TryFind(what) ?? throw new InvalidOperationException($"Nothing that is shown is called or reads \"{what}\". Shown: {string.Join(", ", Texts().Take(60))}");

    public static SceneObject? TryFind(string what)
    {
        Layout.ForceUpdate();
        (SceneObject? thing, int order) byName = (null, int.MinValue), byText = byName;
        foreach (var thing in Scenes.Everything())
        {
            if (thing.Transform is not RectTransform || !thing.ActiveInHierarchy || OrderOf(thing) is not { } order)
                continue;
            if (thing.Name == what || what.Contains('/') && ("/" + thing.Path).EndsWith("/" + what, StringComparison.Ordinal))
                byName = order >= byName.order ? (thing, order) : byName;
            else if (order >= byText.order && thing.Get<Label>() is { IsEnabled: true } label && label.PlainText == what)
                byText = (thing, order);
        }
        return byName.thing ?? byText.thing;
    }

    /// <summary>Of the canvas that sorts it; none when a canvas above is switched off.</summary>
    static int? OrderOf(SceneObject thing)
    {
        int? order = null;
        for (var canvas = thing.GetInParents<Canvas>(inactive: true); canvas is not null; canvas = canvas.Transform.Parent?.Object.GetInParents<Canvas>(inactive: true))
        {
            if (!canvas.IsEnabled)
                return null;
            if (canvas.OverrideSorting || canvas.IsRoot)
                order ??= canvas.SortingOrder;
        }
        return order ?? 0;
    }

    /// <summary>The text on an element or below it, without tags.</summary>
    public static string Read(string what) => Read(Find(what));

    public static string Read(SceneObject thing) =>
        string.Join(" ", thing.GetAllInChildren<Label>().Where(static label => label.IsEnabled && label.Text != "").Select(static label => label.PlainText));

    /// <summary>All texts that are shown, from back to front.</summary>
    public static IEnumerable<string> Texts()
    {
        var seen = new List<Appearance>();
        Appearances.Collect(seen);
        return [.. seen.Select(static one => one.Graphic).OfType<Label>().Where(static label => label.Text != "").Select(static label => label.PlainText)];
    }

    public static void Tap(string what) => Tap(Find(what));

    public static void Tap(SceneObject thing) => Tap(PixelOf(thing));

    /// <summary>Touches whatever lies at this pixel, also if it is not what was meant.</summary>
    public static void Tap(Vector2 pixel) => Hold(pixel, 0);

    /// <summary>Keeps the finger down for some seconds.</summary>
    public static void Hold(string what, double seconds) => Hold(PixelOf(Find(what)), seconds);

    public static void Hold(Vector2 pixel, double seconds)
    {
        Input.Feed(pixel, held: false);
        World.Step(Frame);
        Input.Feed(pixel, held: true);
        World.Step(Frame);
        if (seconds > 0)
            World.Advance(seconds);
        Input.Feed(pixel, held: false);
        World.Step(Frame);
    }

    /// <summary>Moves the finger by canvas units (y up) over some seconds and lets go.</summary>
    public static void Drag(string what, float x, float y, double seconds = .2) => Drag(PixelOf(Find(what)), new(x, y), seconds);

    public static void Drag(Vector2 pixel, Vector2 by, double seconds = .2)
    {
        Input.Feed(pixel, held: true);
        World.Step(Frame);
        int steps = Math.Max(2, (int)Math.Round(seconds / Frame));
        var way = new Vector2(by.X, -by.Y) * PhoneFrame.Scale;
        for (int i = 1; i <= steps; i++)
        {
            Input.Feed(pixel + way * i / steps, held: true);
            World.Step(Frame);
        }
        Input.Feed(pixel + way, held: false);
        World.Step(Frame);
    }

    public static void Wheel(string what, float notches)
    {
        Input.Feed(PixelOf(Find(what)), held: false, new(0, notches));
        World.Step(Frame);
    }

    /// <summary>Taps a text field and types; '\b' deletes, '\n' confirms.</summary>
    public static void Type(string what, string text)
    {
        Tap(what);
        Input.Feed(Input.Pointer, held: false, typed: text);
        World.Step(Frame);
    }

    /// <summary>The middle of an element in the window, or of a solid thing in the world.</summary>
    public static Vector2 PixelOf(SceneObject thing)
    {
        if (thing.Transform is not RectTransform)
        {
            var place = thing.GetInChildren<Collider>() is { } solid ? solid.Transform.ToWorld(solid.Centre) : thing.Transform.Position;
            return Canvas.SeenAt(place) ?? throw new InvalidOperationException($"{thing.Path} is not in front of the main camera.");
        }
        Layout.ForceUpdate();
        var canvas = thing.GetInParents<Canvas>() ?? throw new InvalidOperationException($"{thing.Path} lies on no canvas.");
        return canvas.ToPixel(thing.Rect.Middle);
    }
}
