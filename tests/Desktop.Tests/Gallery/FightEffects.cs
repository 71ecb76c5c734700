namespace Desktop.Tests;

/// <summary>
/// What blows, spells and ranks look like. Every call makes an object that can be shown again and again: put it somewhere and call Play.
/// Sparks are small and few, and light stands behind a figure, never over its face.
/// </summary>
static class FightEffects
{
    public static readonly Colour Fire = Colour.Hex(0xff9028), Arcane = Colour.Hex(0x5a78ff), EliteLight = Colour.Hex(0xb45cff), BossLight = Colour.Hex(0xff7a2c);

    static readonly Shape Crescent = MakeCrescent();

    /// <summary>A blow that swings around the object and is seen for a blink. It opens along +z.</summary>
    public static ParticleSystem Slash(Transform? parent = null, float radius = 1.35f) => Make("Slash", parent, slash =>
    {
        slash.IsLocal = true;
        slash.Bursts = [new(0, 1)];
        slash.Lifetime = .24f;
        slash.StartSpeed = 0;
        slash.StartSize = radius;
        slash.SizeOverLife = new((0, .86f), (.3f, 1), (1, 1.06f));
        slash.ColourOverLife = new((0, Colour.White), (.55f, Colour.White), (1, Colour.White.Cover(0)));
        slash.Look = ParticleLook.Mesh;
        slash.Mesh = Crescent;
    });

    /// <summary>Where a blow lands: a flash, and sparks that fly off.</summary>
    public static ParticleSystem Sparks(Colour colour, Transform? parent = null, float size = 1)
    {
        var sparks = Make("Sparks", parent, sparks =>
        {
            sparks.Bursts = [new(0, 26)];
            sparks.Shape = ParticleShape.Sphere;
            sparks.Radius = .16f * size;
            sparks.Lifetime = (.22f, .55f);
            sparks.StartSpeed = (.8f * size, 4.2f * size);
            sparks.Drag = 4;
            sparks.Gravity = .35f;
            sparks.StartSize = (.08f * size, .25f * size);
            sparks.SizeOverLife = new((0, 1), (1, .35f));
            sparks.StartColour = colour;
            sparks.StartColourTo = Colour.Hex(0xfff4c8);
        });
        Make("Flash", sparks.Transform, flash =>
        {
            flash.Bursts = [new(0, 1)];
            flash.Lifetime = .3f;
            flash.StartSpeed = 0;
            flash.StartSize = 1.5f * size;
            flash.StartColour = colour.Cover(.65f);
            flash.ColourOverLife = new((0, Colour.White), (1, Colour.White.Cover(0)));
        });
        return sparks;
    }

    /// <summary>A spell on its way: a bright head that draws a tail. Whoever owns it moves it.</summary>
    public static SceneObject Missile(Colour colour, Transform? parent = null)
    {
        var missile = new SceneObject("Missile", parent);
        missile.Add<Glow>(glow => (glow.Size, glow.Colour) = (1.3f, colour.Cover(.7f)));
        new SceneObject("Heart", missile.Transform).Add<Glow>(glow => (glow.Size, glow.Colour) = (.46f, Colour.White));
        missile.Add<TrailRenderer>(trail =>
        {
            trail.Lifetime = .42f;
            trail.Width = .5f;
            trail.ColourOverLength = new((0, colour.Lighter(.45f)), (.25f, colour.Cover(.8f)), (1, colour.Cover(0)));
        });
        return missile;
    }

    /// <summary>The light around whoever has something to say: violet sparks for an elite, embers for a boss. None for a minion.</summary>
    /// <param name="on">The figure.</param>
    /// <param name="rank">The louder, the more light.</param>
    /// <param name="height">Of the figure, in units of the world.</param>
    /// <param name="element">Colour of a miniboss.</param>
    public static ParticleSystem? Aura(Transform on, Rank rank, float height, Colour? element = null)
    {
        if (rank == Rank.Minion)
            return null;
        var colour = rank switch { Rank.Elite => EliteLight, Rank.Boss => BossLight, _ => element ?? Colour.Hex(0x3fc8f0) };
        float grown = on.Scale.X;
        var haze = new SceneObject("Haze", on);
        haze.Transform.LocalPosition = new(0, height * .45f / grown, 0);
        haze.Add<Glow>(glow => (glow.Size, glow.Colour, glow.Behind) = (height * 1.35f, colour.Cover(.34f), height * .5f));
        return Make("Aura", on, embers =>
        {
            embers.Loops = embers.IsPrewarmed = embers.PlaysWhenShown = true;
            embers.Duration = 2;
            embers.Rate = 13;
            embers.Shape = ParticleShape.Ring;
            embers.Radius = height * .32f / grown;
            embers.Lifetime = (1.1f, 2.1f);
            embers.StartSpeed = (.02f, .2f);
            embers.Gravity = -.075f;
            embers.Turbulence = .25f;
            embers.StartSize = (height * .03f / grown, height * .075f / grown);
            embers.StartColour = colour;
            embers.StartColourTo = Colour.Hex(0xfff0d0);
            embers.ColourOverLife = Gradient.FadeInOut;
        });
    }

    static ParticleSystem Make(string name, Transform? parent, Action<ParticleSystem> setUp) => new SceneObject(name, parent).Add<ParticleSystem>(system =>
    {
        system.Duration = .5f;
        system.Rate = 0;
        system.PlaysWhenShown = false;
        setUp(system);
    });

    static Shape MakeCrescent()
    {
        const int Steps = 14;
        const float HalfSweep = 75;
        static Vector3 Point(int step, float distance)
        {
            var (sine, cosine) = MathF.SinCos(Radians(-HalfSweep + step * 2 * HalfSweep / Steps));
            return At(sine * distance, .19f * sine, cosine * distance);
        }
        static float Width(int step) => .25f * MathF.Sin(MathF.PI * MathF.Pow((float)step / Steps, .6f));

        var white = Colour.Hex(0xf4fdff, 0);
        var crescent = new Shape();
        for (int i = 0; i < Steps; i++)
            crescent.Sheet(Point(i, 1), Point(i, 1 - Width(i)), Point(i + 1, 1 - Width(i + 1)), Point(i + 1, 1), white, white);
        return crescent;
    }
}
