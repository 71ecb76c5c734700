namespace Game;

/// <summary>A number that grows from one dungeon to the next: slowly at first, then ever faster.</summary>
public struct Growth
{
    public float first;

    /// <summary>What every dungeon adds.</summary>
    public float step;

    // bend × place^power comes on top.
    public float bend;
    public float power;

    public readonly float At(int place) => first + step * place + bend * MathF.Pow(place, power);
}
