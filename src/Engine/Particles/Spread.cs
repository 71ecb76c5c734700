namespace Engine;

/// <summary>A range from which every particle gets a random number. A single number or a pair can be written instead.</summary>
public readonly record struct Spread(float Least, float Most)
{
    public static implicit operator Spread(float same) => new(same, same);

    public static implicit operator Spread((float least, float most) ends) => new(ends.least, ends.most);

    /// <summary>Returns a number from the range: a share of 0 is the least, 1 the most.</summary>
    public float At(float share) => Least + (Most - Least) * share;
}
