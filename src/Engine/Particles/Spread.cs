namespace Engine;

/// <summary>A number that is drawn anew for every particle. A plain number or a pair can be written in its place.</summary>
public readonly record struct Spread(float Least, float Most)
{
    public static implicit operator Spread(float same) => new(same, same);

    public static implicit operator Spread((float least, float most) ends) => new(ends.least, ends.most);

    /// <summary>0 is the least, 1 the most.</summary>
    public float At(float share) => Least + (Most - Least) * share;
}
