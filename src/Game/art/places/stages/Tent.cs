/*
 * Build adds all parts to one shape, centred on z = 0 with the ground at y = 0. Only the right
 * half of the cloth is modelled, and a mirrored copy makes the left. Bend and Ridge give the
 * cloth's corners to both the stripes and the front flaps, so that their edges meet.
 */
namespace Game;

/// <summary>Builds a striped tent with its opening towards +z. The cloth sags between ridge and ground.</summary>
public static class Tent
{
    const float HalfWidth = 1.15f, Height = 1.75f, Length = 2.5f;

    public static Shape Build(Colour main, Colour stripe)
    {
        const int Stripes = 5;
        var tent = new Shape();
        var inside = Colour.Hex(0xc98a50);
        for (int i = 0; i < Stripes; i++)
        {
            // Stripes run from front to back: the first from z = 1.25 to .75, the last from -.75
            // to -1.25. As their number is odd, both ends have the main colour, like the flaps and
            // the back.
            float front = Length * (.5f - (float)i / Stripes), back = front - Length / Stripes;
            var colour = i % 2 == 0 ? main : stripe;
            var side = new Shape()
                .Sheet(At(HalfWidth, 0, front), At(HalfWidth, 0, back), Bend(back), Bend(front), colour.Shade(.94f), inside)
                .Sheet(Bend(front), Bend(back), Ridge(back), Ridge(front), colour, inside);
            tent.Add(side).Add(side, Mirror);
        }
        Opening(tent, main);
        Poles(tent);
        return tent;
    }

    /// <summary>
    /// A straight side would be at x = .6 at this height of .84. The bend is at .53, so the cloth
    /// sags inwards.
    /// </summary>
    static Vector3 Bend(float z) => At(HalfWidth * .46f, Height * .48f, z);

    /// <summary>
    /// The ridge is 1.75 high at both ends, where 2z / Length is 1 or -1, and 1.65 in the middle.
    /// </summary>
    static Vector3 Ridge(float z) => At(0, Height - .1f * (1 - MathF.Pow(2 * z / Length, 2)), z);

    static void Opening(Shape tent, Colour main)
    {
        const float Front = Length / 2;
        var lining = Colour.Hex(0xe0a060);
        Vector3 low = At(HalfWidth * .34f, 0, Front + .16f), high = At(HalfWidth * .1f, Height * .6f, Front + .05f);
        // The gap between the flaps narrows from .78 at the ground to .23 at a height of 1.05, and
        // closes at the ridge.
        var flap = new Shape()
            .Sheet(low, At(HalfWidth, 0, Front), Bend(Front), high, main, lining)
            .Triangle(high, Bend(Front), Ridge(Front), main);
        tent.Add(flap).Add(flap, Mirror);
        tent.Triangle(At(-HalfWidth, 0, -Front), Ridge(-Front), At(HalfWidth, 0, -Front), main);

        // The light inside the tent.
        const float Light = Front - .5f, Half = HalfWidth * .5f;
        tent.Triangle(At(-Half, .01f, Light), At(Half, .01f, Light), At(0, Height * .72f, Light), Colour.Hex(0xffb860, .12f));
        tent.Box(At(-HalfWidth * .8f, 0, -Front + .1f), At(HalfWidth * .8f, .03f, Front), Colour.Hex(0x8a5a3a));
    }

    static void Poles(Shape tent)
    {
        const float Front = Length / 2;
        var wood = Colour.Hex(0x6b4630);
        void Pole(Vector3 from, Vector3 to, float radius) => tent.Tube(wood, 6, 2, new(from, radius, radius), new(to, radius, radius));

        Pole(At(0, Height - .06f, Front + .16f), At(0, Height - .06f, -Front - .16f), .045f);
        // Each pole starts .16 beyond the middle, so the two cross at a height of about 1.76, just
        // above the ridge.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            Pole(At(side * -.16f, Height + .26f, Front + .05f), At(side * HalfWidth * .98f, 0, Front + .05f), .04f);
        tent.Box(At(-.07f, Height + .02f, Front - .02f), At(.07f, Height + .1f, Front + .12f), Colour.Hex(0xf0c050));
    }
}
