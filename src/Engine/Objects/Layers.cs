namespace Engine;

/// <summary>
/// Every object lies on one of 32 layers, and a mask chooses some of them: one bit for each.
/// Whoever builds a scene names the layers that its components look up.
/// </summary>
public static class Layers
{
    static readonly string?[] Names = new string?[32];

    /// <summary>Naming a layer again changes nothing, or its name.</summary>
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
