namespace Game;

/// <summary>
/// Merges the body, armour and weapons of a hero into one animated shape, which is faster to draw than single pieces.
/// Runs at the end of each frame in which a piece was added or removed, or <see cref="Refresh"/> was called.
/// </summary>
public sealed class MeshCombiner : Component
{
    readonly List<FigurePart> _parts = [];
    readonly Dictionary<Material, Dictionary<string, Colour>> _paints = [];
    readonly FigureRenderer[] _built = new FigureRenderer[1];
    bool _isStale;

    /// <summary>Raised after merging, with the renderer of the merged shape.</summary>
    public event Action<IReadOnlyList<Renderer>>? Updated;

    /// <summary>The model that heroes get their skeleton from. Used to darken the merged shape towards the ground.</summary>
    public Model Body { get; set; }

    /// <summary>If true, the hero is built with fewer faces, because the camera is far away.</summary>
    public bool IsFar { get; set; }

    /// <summary>The renderer that shows the merged shape.</summary>
    public FigureRenderer Combined
    {
        get => _built[0];
        set => _built[0] = value;
    }

    internal void Add(FigurePart part)
    {
        _parts.Add(part);
        _isStale = true;
    }

    internal void Remove(FigurePart part)
    {
        _parts.Remove(part);
        _isStale = true;
    }

    public void Refresh() => _isStale = true;

    protected override void LateFrame()
    {
        if (_isStale)
            Combine();
    }

    /// <summary>Merges at once, for callers that can't wait until the end of the frame.</summary>
    public void Combine()
    {
        _isStale = false;
        _paints.Clear();
        var figure = new Shape();
        for (int i = 0; i < _parts.Count && !World.IsUnseen; i++)
            figure.Join(_parts[i].Build(PaintsOf, IsFar));
        Body.Weather(figure);
        Combined.Shape = figure;
        Updated?.Invoke(_built);
    }

    Dictionary<string, Colour> PaintsOf(Material? material)
    {
        if (material is null)
            return [];
        if (!_paints.TryGetValue(material, out var paints))
        {
            _paints[material] = paints = [];
            foreach (var (paint, property) in FigurePart.Surfaces)
            {
                if (material.TryGet(property, out Colour colour))
                    paints[paint] = colour;
            }
        }
        return paints;
    }
}
