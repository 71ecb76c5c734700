namespace Engine;

/// <summary>How much the picture may cost.</summary>
public static class Quality
{
    internal const int Usual = 1;

    /// <summary>0 spares the machine and draws the world with fewer pixels and no shadows, 1 is meant for most, 2 has the finest shadows.</summary>
    public static int Level { get; set; } = Usual;

    /// <summary>Memory of the machine in megabytes, as the program with the window found it.</summary>
    public static int SystemMemory { get; set; } = 8192;
}
