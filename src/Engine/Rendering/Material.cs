namespace Engine;

/// <summary>Named colours and numbers that change how a thing is drawn. Renderers may share one.</summary>
public sealed class Material : EngineObject
{
    readonly Dictionary<string, Colour> _colours = [];
    readonly Dictionary<string, float> _numbers = [];

    public Material(string name = "Material") => Name = name;

    public Material(Material original)
    {
        Name = original.Name;
        _colours = new(original._colours);
        _numbers = new(original._numbers);
    }

    public bool Has(string name) => _colours.ContainsKey(name) || _numbers.ContainsKey(name);

    public Colour GetColour(string name) => _colours.GetValueOrDefault(name, Colour.White);

    public float GetFloat(string name) => _numbers.GetValueOrDefault(name);

    public void Set(string name, Colour value) => _colours[name] = value;

    public void Set(string name, float value) => _numbers[name] = value;
}
