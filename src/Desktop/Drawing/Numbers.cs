namespace Desktop.Drawing;

static class Numbers
{
    public static Vector3 ToVector3(this Colour colour) => new(colour.R, colour.G, colour.B);

    public static Vector4 ToVector4(this Colour colour) => new(colour.R, colour.G, colour.B, colour.A);

    public static Colour Times(this Colour colour, Colour by) => new(colour.R * by.R, colour.G * by.G, colour.B * by.B, colour.A * by.A);

    public static float Largest(this Vector3 value) => MathF.Max(value.X, MathF.Max(value.Y, value.Z));
}
