namespace Game;

/// <summary>
/// Merges everything that a hero is made of and wears into one shape on joints, so that it is drawn at one go.
/// It works at the end of a frame in which something was put on, taken off or coloured anew.
/// </summary>
public sealed class MeshCombiner : Component
{
    readonly List<FigurePart> _parts = [];
    readonly Dictionary<Material, Dictionary<string, Colour>> _paints = [];
    readonly FigureRenderer[] _built = new FigureRenderer[1];
    bool _isStale;

    /// <summary>Told which renderers have been built anew.</summary>
    public event Action<IReadOnlyList<Renderer>>? Updated;

    /// <summary>The build of the body; it says which height is the ground.</summary>
    public Model Body { get; set; }

    /// <summary>For whoever is only seen from as far away as a fight is: less than half of the faces look the same there.</summary>
    public bool IsFar { get; set; }

    /// <summary>Shows the merged figure.</summary>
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

    /// <summary>Merges now, for whoever can't wait for the end of the frame.</summary>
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
