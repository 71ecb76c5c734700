namespace Engine;

/// <summary>Every object lies on one of 32 layers, and a mask chooses some of them: one bit for each. The game keeps their numbers as constants.</summary>
public static class Layers
{
    public static bool Contains(int mask, int layer) => (mask >> layer & 1) != 0;
}
