namespace Engine;

/// <summary>The quality of the graphics, and the memory of the machine. With little memory, the game uses low quality by default.</summary>
public static class Quality
{
    internal const int Usual = 1;

    /// <summary>
    /// Quality of the graphics. 0 is for slow machines: fewer pixels and no shadows in the world. 1 is normal, 2 has finer shadows.
    /// </summary>
    public static int Level { get; set; } = Usual;

    /// <summary>Memory of the machine in megabytes. Set by the program with the window.</summary>
    public static int SystemMemory { get; set; } = 8192;
}
