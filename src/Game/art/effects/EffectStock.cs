namespace Game;

/// <summary>
/// A stock of objects that are built in advance, because a fight needs many of them. The components of an object don't run before the
/// object is taken from the stock.
/// </summary>
public sealed class EffectStock : Component
{
    static EffectStock? _current;

    readonly Dictionary<Template, Stack<SceneObject>> _ready = [];
    SceneObject _shelf;

    /// <summary>Builds copies of a template for later. Does nothing in a world that is never drawn.</summary>
    public static void Add(Template template, int count)
    {
        if (World.IsUnseen)
            return;
        var stock = _current = _current.OrNull() ?? new SceneObject("Effect Stock").Add<EffectStock>();
        if (!stock._ready.TryGetValue(template, out var ready))
            stock._ready[template] = ready = new(count);
        for (int i = 0; i < count; i++)
            ready.Push(Instantiate(template, stock._shelf.Transform));
    }

    /// <summary>Adds copies of a template until the stock holds this many. Useful if several fighters share a template.</summary>
    public static void Fill(Template template, int count) =>
        Add(template, count - (_current.OrNull()?._ready.GetValueOrDefault(template)?.Count ?? 0));

    /// <summary>Takes a copy of the template from the stock, or builds a new one if the stock has none.</summary>
    public static SceneObject Take(Template template, Vector3 position, Quaternion turn)
    {
        if (Next(template) is not { } copy)
            return Instantiate(template, position, turn);
        (copy.Transform.LocalPosition, copy.Transform.LocalRotation) = (position, turn);
        copy.Transform.SetParent(null, keepWorldPlace: false);
        return copy;
    }

    /// <inheritdoc cref="Take(Template, Vector3, Quaternion)"/>
    public static SceneObject Take(Template template, Transform? parent = null)
    {
        if (Next(template) is not { } copy)
            return Instantiate(template, parent);
        copy.Transform.SetParent(parent, keepWorldPlace: false);
        return copy;
    }

    static SceneObject? Next(Template template) =>
        _current.OrNull()?._ready.GetValueOrDefault(template) is { Count: > 0 } ready ? ready.Pop() : null;

    protected override void Created()
    {
        _shelf = new("Shelf", Transform);
        _shelf.SetActive(false);
    }

    protected override void Destroyed() => _current = ReferenceEquals(_current, this) ? null : _current;
}
