/*
 * Splits the picture between five cameras: four small ones along the top for the moods, and a
 * large one below for the dark room. Layers keep the scenes apart. Build sets Layer before it
 * creates the light and the figures of a scene, and the camera of that scene draws only this
 * layer. Room then sets up one station per kind of lamp, and Move swings the spotlight that Room
 * has stored.
 */
using Game;

namespace Desktop.Tests;

/// <summary>All kinds of light: at the top the four moods side by side, below them all kinds of lamps in a dark room.</summary>
public sealed class Lights : Exhibit
{
    static readonly (string name, Mood mood)[] Moods =
        [("Dungeon", Mood.Dungeon), ("Night", Mood.Night with { Mist = Colour.Hex(0x3d858c, .4f) }), ("Day", Mood.Day), ("Stage", Mood.Stage)];

    /// <summary>
    /// The spotlight that Move turns. Room sets it, so Build must have run before the first Move.
    /// </summary>
    Transform _spot;

    public override void Build()
    {
        // The part of the picture's height that the moods take. The dark room gets the other 0.73.
        const float Share = .27f;
        for (int i = 0; i < Moods.Length; i++)
        {
            var (name, mood) = Moods[i];
            // The moods get layers 12 to 15. This must come before the light and the figures,
            // which would otherwise land on the layer of the previous scene.
            Layer = 12 + i;
            Light(mood);
            Corner(i * 40);
            Words(name, new(i * 40, 3.15f, 0), .55f);
            // The scenes stand 40 units apart and the cameras move along with them. Mood 2, for
            // example, is at x = 80 and fills the quarter of the strip that starts at 0.5.
            var camera = Look(new(i * 40 + 1.5f, 5, 8), new(i * 40, 1.25f, 0), 36);
            (camera.CullingMask, camera.Viewport) = (1 << Layer, new(i / 4f, 1 - Share, 1 / 4f, Share));
        }
        // Back to layer 0 for the dark room. Its camera has the mask 1, which is the bit of layer
        // 0.
        Layer = 0;
        Light(Mood.Dungeon with { Sun = new(.08f, .09f, .16f), Ground = new(.02f, .015f, .04f), Sky = new(.05f, .055f, .12f) });
        var eye = Look(new(0, 14, 12.5f), new(0, .2f, .3f), 42);
        (eye.CullingMask, eye.Viewport) = (1, new(0, 0, 1, 1 - Share));
        Room();
    }

    static void Corner(float x)
    {
        Still(Masonry.Floor(x - 3, -3, 6, 7, 1, (_, _) => Colour.Hex(0x7b7a86), new Random(2)), shadows: ShadowMode.Off);
        Fighter("Knight", new(x, 0, .6f), 20, isHero: true);
        Still(Props.Get("Barrel"), new(x + 1.2f, 0, -.8f));
        Still(Props.Get("Chest"), new(x - 1.1f, 0, -.9f), 25);
    }

    void Room()
    {
        Still(Masonry.Floor(-6, -8, 12, 15, 1, (_, _) => Colour.Hex(0x767484), new Random(2)), shadows: ShadowMode.Off);
        Still(Masonry.Wall(-6, 6, static _ => 2, At(1, .5f, .6f), static () => Colour.Hex(0x7c7890), new Random(1)), new(0, 0, -6.4f));

        Lamp.Torch(Station("Torch", -3.3f, -3.6f, 1.9f));
        Station("Campfire", 0, -3.6f, .5f)
            .Add<Lamp>(static lamp => (lamp.Colour, lamp.Halo, lamp.Flicker) = (new(4.6f, 1.8f, .45f), Colour.Hex(0xffa040), .6f));
        Still(Props.Get("Campfire"), new(0, 0, -3.6f));
        Station("Magic", 2.9f, -3.6f, 1.4f)
            .Add<Lamp>(static lamp => (lamp.Colour, lamp.Halo, lamp.Flicker) = (new(.2f, 1.2f, 1), Colour.Hex(0x40ffe0), .1f));
        _spot = Station("Spotlight", -3.3f, .4f, 5)
            .Add<Spotlight>(spot => (spot.Colour, spot.Angle, spot.Range) = (new(9, 7.4f, 5), 30, 12)).Transform;
        Station("Small", 0, .4f, .8f)
            .Add<Lamp>(lamp => (lamp.Colour, lamp.Range, lamp.Halo, lamp.HaloSize) = (new(3, .5f, 1.4f), 2.2f, Colour.Hex(0xff5a9a), 1.2f));
        Station("Glow alone", 2.9f, .4f, 1.2f).Add<Glow>(glow => (glow.Size, glow.Colour) = (2.6f, Colour.Hex(0x7a8aff, .8f)));

        // These gems have a glowing colour. They are bright without a lamp, but don't light anything else.
        Station("Self-lit", -3.3f, 4, 0);
        // Five crystals in a fan: they lean from 32 to -32 degrees and stand from x = -0.5 to 0.5,
        // and the two colours alternate.
        var gems = new Shape();
        for (int i = 0; i < 5; i++)
            gems.Add(new Shape().Loft(Colour.Hex(i % 2 == 0 ? 0x40ffe0u : 0xb060f0, 0), 5, 2, (0, .16f, .16f),
                (.5f + i * .12f, .12f, .12f), (.8f + i * .15f, .01f, .01f)), TurnZ((2 - i) * 16) * Maths.Move((i - 2) * .25f, 0, 0));
        Still(gems, new(-3.3f, 0, 4.6f));
        // The two extremes of flicker side by side, set after Lamp.Torch so that they replace
        // whatever value it has chosen.
        Lamp.Torch(Station("Flicker 1", 0, 4, 1.5f)).Flicker = 1;
        Lamp.Torch(Station("Flicker 0", 2.9f, 4, 1.5f)).Flicker = 0;
    }

    /// <summary>
    /// Puts a name and a skeleton next to the place, so that the light has something to fall on,
    /// and returns an empty object at the given height. The caller adds the lamp to it.
    /// </summary>
    static SceneObject Station(string name, float x, float z, float height)
    {
        Words(name, new(x, .25f, z + 1.6f), .4f, 0xcfc4ee);
        Fighter("Skeleton", new(x + .8f, 0, z + .2f), -25, ring: .4f);
        return Thing(name, new(x, height, z));
    }

    /// <summary>
    /// The target swings between x = -3.6 and -2.4, once in 2π / 1.4, or about 4.5 seconds.
    /// </summary>
    public override void Move(float time) => _spot.LookAt(new(-3 + .6f * MathF.Sin(time * 1.4f), 0, .7f));
}
