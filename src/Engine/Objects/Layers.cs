namespace Engine;

/// <summary>Names for the 32 layers that objects can lie on. The game names the ones it uses.</summary>
public static class Layers
{
    static readonly string?[] Names = new string?[32];

    public static void Name(int layer, string name) => Names[layer] = name;

    public static int Find(string name)
    {
        int layer = Array.IndexOf(Names, name);
        return layer >= 0 ? layer : throw new ArgumentException($"No layer is called \"{name}\".");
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
