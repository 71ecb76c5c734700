/*
 * Build sets up what stays the same: walls, floor, sunlight, lamps, glow, sparks and a stand
 * without a shape. Tint then supplies what depends on the colour, including the stand's shape, so
 * it has to run once before the hall is complete. HeroStage calls it right after Build, and again
 * when it welcomes a hero at its spot.
 */
namespace Game;

/// <summary>A dark hall with a stand for one hero, and light from a gap in the wall. The same colour tints light, mist and stand.</summary>
public sealed class HeroHall : Component
{
    /// <summary>
    /// Heights count from the hero's feet at y = 0, so the floor lies .36 lower, which leaves room
    /// for the stand.
    /// </summary>
    const float Floor = -.36f, Back = -2.6f;

    readonly List<Lamp> _lamps = [];
    Sunlight _sun;
    MeshRenderer _stand;
    Glow _glow;
    ParticleSystem _sparks;

    /// <summary>
    /// Builds the hall around its parent, which is where the hero's feet will be. The camera must be about 12 metres south of the parent.
    /// </summary>
    public static HeroHall Build(Transform? parent)
    {
        var hall = new SceneObject("Hall", parent).Add<HeroHall>();
        // The fixed seed gives the same hall at each build. Walls and floor draw from this one
        // generator in turn, so an extra draw changes the shades that follow.
        hall.BuildWalls(new Random(7));
        hall._sun = hall.Object.Add<Sunlight>();
        hall._stand = hall.Object.NewChild("Stand", default).Add<MeshRenderer>();
        hall.BuildLights();
        return hall;
    }

    public void Tint(Colour colour)
    {
        Colour Deep(float share) => Colour.Mix(Colour.Hex(0x1c1238), colour, share);
        // The camera is about 12 metres away, so fog from 12.4 leaves the hero clear, while the
        // walls, about 15 metres off, are already in it.
        _sun.Mood = Mood.Stage with
        {
            Direction = new(.5f, -1, -.85f),
            Sun = new(1, .92f, .84f),
            Ground = new(.08f, .05f, .15f),
            Sky = new(.20f, .18f, .36f),
            FogColour = Deep(.3f),
            FogFrom = 12.4f,
            FogTo = 17,
            ShadowWidth = 14,
            Backdrop = new()
            {
                Top = Deep(.2f),
                Bottom = Deep(.36f),
                Rays = 18,
                RayColour = colour.Lighter(.45f).Cover(.42f),
                RayMiddle = new(.5f, .27f),
            },
        };
        // The colour is built into the shape, so each call makes a new stand.
        _stand.Shape = Masonry.Dais(1.22f, colour);
        _glow.Colour = colour.Cover(.45f);
        _sparks.StartColour = colour.Lighter(.3f);
        foreach (var lamp in _lamps)
            lamp.Colour = colour;
    }

    void BuildWalls(Random random)
    {
        // Half the width of the walls, in metres.
        const float Half = 8.4f;
        Colour Stone() => Colour.Hex(0x4a4068).Shade(random.Between(.85f, 1.15f));
        // The foot starts at -.4, just under the floor at -.36, so that no gap shows.
        var column = new Shape()
            .Loft(Colour.Hex(0x443a68), 8, 3.5f, (-.4f, .42f, .42f), (-.05f, .42f, .42f), (0, .36f, .36f))
            .Loft(Colour.Hex(0x3a3160), 8, 3.5f, (0, .3f, .3f), (5, .3f, .3f));
        var walls = new Shape();
        foreach (var (from, to, side) in (ReadOnlySpan<(float, float, int)>)[(-Half, -1.75f, -1), (1.75f, Half, 1)])
        {
            walls.Add(Masonry.Wall(from, to, static _ => 5, new(.62f, .36f, 1), Stone, random), Move(0, Floor, Back - .5f));
            // With a radius of .42 at its foot, the column reaches from x = 1.2 to 2.04 and covers
            // the wall's end at 1.75.
            walls.Add(column, Move(side * 1.62f, 0, Back));
        }
        // 24 tiles of .7 make 16.8, the full width from -8.4 to 8.4.
        var floor = Masonry.Floor(-Half, -4.9f, 24, 16, .7f, (_, _) => Colour.Hex(0x453d62).Shade(random.Between(.85f, 1.1f)), random);
        Object.NewChild("Walls", default).Add<MeshRenderer>(renderer => (renderer.Shape, renderer.IsStill) = (walls, true));
        Object.NewChild("Floor", At(0, Floor, 0))
            .Add<MeshRenderer>(renderer => (renderer.Shape, renderer.IsStill, renderer.Shadows) = (floor, true, ShadowMode.Off));
    }

    void BuildLights()
    {
        // The last lamp, the strongest, stands behind the walls at z = -3.6 and shines through the
        // gap between the columns.
        ReadOnlySpan<(Vector3, float)> lamps =
            [(At(-1.3f, 1.9f, -1.3f), 1.7f), (At(1.3f, 1.7f, -1.3f), 1.7f), (At(0, .35f, 1.5f), .7f), (At(0, 2.4f, -3.6f), 3)];
        foreach (var (place, strength) in lamps)
            _lamps.Add(Object.NewChild("Lamp", place).Add<Lamp>(lamp => lamp.Intensity = strength));
        _glow = Object.NewChild("Glow", At(0, 1.6f, -1.6f)).Add<Glow>(static glow => glow.Size = 3.4f);
        // The sparks are behind the hero, so that they never cover his face.
        _sparks = Object.NewChild("Sparks", At(0, 1, -.8f)).Add<ParticleSystem>(static sparks =>
        {
            (sparks.Loops, sparks.IsPrewarmed, sparks.Duration, sparks.Rate, sparks.Lifetime) = (true, true, 4, 9, (3, 4));
            (sparks.Shape, sparks.Box, sparks.Way, sparks.StartSpeed) = (ParticleShape.Box, At(2.8f, 2, .8f), Vector3.UnitY, (.05f, .2f));
            (sparks.StartSize, sparks.StartColourTo, sparks.ColourOverLife) = ((.04f, .12f), Colour.Hex(0xffe0a0), Gradient.FadeInOut);
        });
    }
}
