namespace Game;

/// <summary>Draws a path on the map. The dark edge keeps the path visible on sand, snow and water.</summary>
public sealed class MapLine : Component
{
    public static readonly Template Template = new("Line", static made => Build(made, .19f));

    static readonly Colour Edge = Colour.Hex(0x3a2c48, .85f);

    public LineRenderer edge, line;

    public static MapLine Build(SceneObject thing, float width) => thing.Add<MapLine>(made =>
    {
        thing.Layer = SceneLayers.Map;
        made.edge = thing.Add<LineRenderer>(edge => edge.StartWidth = edge.EndWidth = width * 1.45f);
        made.line = thing.Add<LineRenderer>(line => line.StartWidth = line.EndWidth = width);
    });

    /// <param name="apart">Distance from dot to dot, in map units.</param>
    public static Material Dotted(Colour colour, float apart = .33f)
    {
        var material = new Material("Way");
        material.Set("_Color", colour);
        material.Set("_Dots", apart);
        return material;
    }

    public void Show(Vector3 from, Vector3 to, Material material)
    {
        (line.SharedMaterial, edge.SharedMaterial) = (material, Dotted(Edge, material.GetFloat("_Dots")));
        line.SetPoints(from, to);
        edge.SetPoints(from, to);
    }
}
