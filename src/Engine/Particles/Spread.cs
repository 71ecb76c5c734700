namespace Engine;

/// <summary>A range of random numbers. In code, it can be written as one number or as a pair.</summary>
public readonly record struct Spread(float Least, float Most)
{
    public static implicit operator Spread(float same) => new(same, same);

    public static implicit operator Spread((float least, float most) ends) => new(ends.least, ends.most);

    /// <summary>Returns a number from the range: <see cref="Least"/> for a share of 0, <see cref="Most"/> for 1.</summary>
    public float At(float share) => Least + (Most - Least) * share;
}
