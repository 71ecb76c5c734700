namespace Engine;

/// <summary>The names of the 32 layers. Every object is on one layer, and a mask selects several layers, with one bit for each.</summary>
public static class Layers
{
    static readonly string?[] Names = new string?[32];

    /// <summary>Names a layer, or renames it if it has a name already.</summary>
    public static void Name(int layer, string name) => Names[layer] = name;

    public static int Find(string name)
    {
        int layer = Array.IndexOf(Names, name);
        return layer >= 0 ? layer : throw new ArgumentException($"No layer is called \"{name}\"; the scene must name it first.");
    }

    public static int Mask(params ReadOnlySpan<string> names)
    {
        int mask = 0;
        foreach (string name in names)
            mask |= 1 << Find(name);
        return mask;
    }

    public static bool Contains(int mask, int layer) => (mask >> layer & 1) != 0;
}
