/*
 * Builds tiny scenes from boxes, figures, lamps and cameras and checks a few pixels of what the
 * stage draws. The helpers Thing, Box, Eye and Sun put objects into the scene that the gallery
 * window has just opened, and Look photographs it and returns one pixel. A typical test looks
 * once, changes a component or material, looks again and compares the two colours. Each call of
 * Look draws a new picture, so a change has to be made before the call that is meant to show it.
 */
using Desktop.Drawing;

namespace Desktop.Tests;

/// <summary>Tests that the picture shows what components and materials describe. In most tests, the camera looks down at a box.</summary>
public sealed class StageTests(GalleryTests.Shared shared) : IClassFixture<GalleryTests.Shared>
{
    const int Size = 64, Middle = Size / 2;

    /// <summary>
    /// The stone is a neutral grey, so any tint comes from the material or the light. The sky has
    /// far more blue than red, which tells it from the stone.
    /// </summary>
    static readonly Colour Stone = Colour.Hex(0x909090), Sky = Colour.Hex(0x204080);

    readonly GalleryWindow _gallery = Display.WhatIsMissing() is null ? shared.Window : null!;

    static SceneObject Thing(string name, Vector3 at, int layer = 0) => new(name) { Layer = layer, Transform = { Position = at } };

    /// <summary>
    /// The edge of the box is twice as long as half, and the position is its centre.
    /// </summary>
    static MeshRenderer Box(Vector3 at, float half, Colour colour, bool isStill = false, int layer = 0) =>
        Thing("Box", at, layer).Add<MeshRenderer>(box => (box.Shape, box.IsStill) = (new Shape().Box(new(-half), new(half), colour), isStill));

    /// <summary>
    /// Looks down from 10 units above the place. The small offset in z keeps the view from being
    /// exactly vertical, where the upward direction would be undefined. The default of -1 has every
    /// bit set, so the camera sees all layers.
    /// </summary>
    static Camera Eye(Vector3 at, int layers = -1)
    {
        var eye = Thing("Eye", at + At(0, 10, .01f));
        eye.Transform.LookAt(at);
        return eye.Add<Camera>(camera => (camera.FieldOfView, camera.CullingMask, camera.Background) = (30, layers, Sky));
    }

    /// <summary>
    /// The light moves .6 units to the right for each unit it falls, which
    /// ShadowsCanBeAllThatIsSeen relies on. The fog starts far behind everything that the camera
    /// sees.
    /// </summary>
    static void Sun(int layer = 0) =>
        Thing("Sun", default, layer).Add<Sunlight>(sun => sun.Mood = Mood.Day with { Direction = new(.6f, -1, 0), FogFrom = 900, FogTo = 1000 });

    Colour Look(int x = Middle, int y = Middle) => _gallery.Photograph(Size, Size, 1)[x, y];

    /// <summary>
    /// Adds the three channels, so the result lies between 0 and 3 for ordinary colours.
    /// </summary>
    static float Light(Colour colour) => colour.R + colour.G + colour.B;

    static bool IsSky(Colour colour) => MathF.Abs(colour.R - Sky.R) + MathF.Abs(colour.G - Sky.G) + MathF.Abs(colour.B - Sky.B) < .03f;

    /// <summary>
    /// Each row has a name for the failure message, a change to the material, and a condition on
    /// the colours before and after it. The conditions compare channels instead of exact colours,
    /// so they don't depend on the precise lighting.
    /// </summary>
    public static TheoryData<string, Action<Material>, Func<Colour, Colour, bool>> Changes => new()
    {
        { "a status covers", static m => m.Set("_StatusColor", Colour.Hex(0xff0000)), static (_, now) => now.R > now.G * 3 },
        { "a hit flashes", static m => m.Set("_FresnelPower", 1), static (before, now) => Light(now) > Light(before) + .2f },
        { "grey", static m => { m.Set("_Color", Colour.Hex(0xff8000)); m.Set("_Grey", 1); }, static (_, now) => MathF.Abs(now.R - now.B) < .02f },
        { "a colour multiplies", static m => m.Set("_Color", Colour.Hex(0x00ff00)), static (_, now) => now.G > now.R * 3 },
        { "a ghost lets the sky through", static m => m.Set("_Opacity", .5f),
            static (before, now) => now.B > now.R + .1f && !IsSky(now) && Light(now) < Light(before) },
        { "gone", static m => m.Set("_Opacity", 0), static (_, now) => IsSky(now) },
        { "light only adds", static m => m.Shader = Shader.Glowing, static (_, now) => now.B > Sky.B && now.R > Sky.R },
    };

    [WindowFact]
    public void EveryQualityFillsTheWindowWithTheSamePicture()
    {
        _gallery.Open(static () =>
        {
            Sun();
            Eye(default);
            // The top of the picture points towards negative z, so this box appears in the upper
            // right.
            Box(At(.8f, 0, -1.6f), .4f, Stone);
        });
        foreach (int level in (int[])[1, 0, 2])
        {
            Quality.Level = level;
            var window = _gallery.Screenshot();
            // The other points include the mirror images of this one: 1280 - 245 = 1035 and 720 -
            // 560 = 160. A picture that is upside down or reversed would show the box there.
            Assert.False(IsSky(window[560, 245]), $"At quality {level} the box isn't in the upper right.");
            Assert.All([window[1, 1], window[718, 1278], window[360, 640], window[560, 1035], window[160, 245]],
                static sky => Assert.True(IsSky(sky)));
        }
    }

    [WindowTheory]
    [MemberData(nameof(Changes))]
    public void MaterialsChangeWhatIsSeen(string what, Action<Material> change, Func<Colour, Colour, bool> isRight)
    {
        // Runs with a moving and a still box, as a material has to work for both.
        foreach (bool isStill in (bool[])[false, true])
        {
            MeshRenderer box = null!;
            _gallery.Open(() =>
            {
                Sun();
                Eye(default);
                box = Box(default, 1, Stone, isStill);
            });
            var before = Look();
            change(box.Material);
            Assert.True(isRight(before, Look()), $"{what}, still: {isStill}, was {before}, is {Look()}");
            // Without a material of its own, the box looks as before.
            box.SharedMaterial = null;
            // Demands exactly the same colour, so nothing of the change may remain.
            Assert.Equal(before, Look());
        }
    }

    [WindowFact]
    public void AHitLightsUpAMinionAndLeavesABossHisColours()
    {
        var (minion, boss) = (Flash(Rank.Minion), Flash(Rank.Boss));
        Assert.True(minion > .3f, $"A minion is only {minion} brighter.");
        // The lower limit makes sure that a hit on a boss is still noticeable.
        Assert.InRange(boss, .13f, minion / 2);

        // Returns how much brighter a hit makes the chest of a zombie. Zombies of both ranks fill the picture equally.
        float Flash(Rank rank)
        {
            FigureRenderer body = null!;
            _gallery.Open(() =>
            {
                Sun();
                var figure = Figure.Add("Zombie", null, rank);
                body = figure.GetInChildren<FigureRenderer>()!;
                var (size, eye) = (figure.Transform.LocalScale.X, Thing("Eye", default));
                // Distance and height grow with the figure. At a scale of 2, the eye is at (0,
                // 2.4, 8) and looks at a height of 1.8.
                eye.Transform.Position = At(0, 1.2f, 4) * size;
                eye.Transform.LookAt(At(0, .9f, 0) * size);
                eye.Add<Camera>(static camera => (camera.FieldOfView, camera.Background) = (20, Sky));
            });
            float before = Light(Look());
            body.Material.Set("_FresnelPower", 1);
            return Light(Look()) - before;
        }
    }

    [WindowTheory]
    [InlineData(2, false)]
    [InlineData(2, true)]
    // At a height of 6, the box itself is outside the picture, and only its shadow is visible.
    [InlineData(6, false)]
    [InlineData(6, true)]
    public void ShadowsCanBeAllThatIsSeen(float height, bool isStill)
    {
        MeshRenderer box = null!;
        _gallery.Open(() =>
        {
            Sun();
            Eye(default);
            // The top of this floor is at y = -1. It casts no shadow itself, so any shadow comes
            // from the small box.
            Box(At(0, -5, 0), 4, Stone, isStill: true).Shadows = ShadowMode.Off;
            // From its centre, the box is height + 1 above the floor, and its shadow moves .6 to
            // the right per unit. At a height of 2, x is -1.8 and the shadow moves by 1.8, so it
            // lies at 0 in the middle of the picture.
            box = Box(At(-.6f * (height + 1), height, 0), .6f, Stone, isStill);
        });
        // The sun comes from the left, so the shadow lies to the right of the box.
        float shaded = Light(Look());
        box.Shadows = ShadowMode.Off;
        float lit = Light(Look());
        box.Shadows = ShadowMode.ShadowsOnly;
        Assert.True(shaded < lit * .8f, $"{shaded} in the shadow, {lit} in the sun");
        // With ShadowsOnly the box itself vanishes, but its shadow has to be as dark as before.
        Assert.Equal(shaded, Light(Look()), .01f);
    }

    [WindowFact]
    public void StillThingsAreBuiltOnceAndMayBeHidden()
    {
        MeshRenderer left = null!;
        _gallery.Open(() =>
        {
            Sun();
            Eye(default);
            left = Box(default, .5f, Stone, isStill: true);
            Box(At(1.5f, 0, 0), .5f, Stone, isStill: true);
        });
        // Meshes of still objects are made when they are first drawn, so this picture has to come
        // before the count is read.
        var shown = Look();
        int made = GpuMesh.Made;
        left.Object.SetActive(false);
        Assert.True(IsSky(Look()));
        left.Object.SetActive(true);
        Assert.Equal(shown, Look());
        // Hiding the box and showing it again must not have made a mesh.
        Assert.Equal(made, GpuMesh.Made);

        // A new still object is added without building the others again.
        Box(At(-1.5f, 0, 0), .5f, Stone, isStill: true);
        // Only the drawing matters here, since it builds the mesh of the new box.
        Look();
        Assert.Equal(made + 1, GpuMesh.Made);
    }

    [WindowFact]
    public void CamerasSeeTheirLayersAndDrawOnDemand()
    {
        Camera second = null!;
        _gallery.Open(() =>
        {
            Sun();
            Sun(layer: 15);
            // The mask 1 contains only layer 0, and 1 << 15 contains only layer 15. The box is in
            // layer 15, so this camera can't see it. Each of the two layers gets its own sun.
            Eye(default, layers: 1);
            Box(default, 1, Stone, layer: 15);
            second = Eye(default, layers: 1 << 15);
            // A clear background leaves the sky of the first camera visible wherever the second
            // one sees nothing. The corner at (2, 2) checks that.
            second.Background = Colour.Clear;
            second.Object.SetActive(false);
        });
        Assert.True(IsSky(Look()));
        second.Object.SetActive(true);
        Assert.False(IsSky(Look()));
        Assert.True(IsSky(Look(2, 2)));

        second.Target = new(40, 20);
        second.Background = Colour.Hex(0xff0000);
        // The target has to be drawn before it is read.
        Photographer.Draw(second);
        var picture = Photographer.Read(second.Target);
        Assert.Equal((40, 20), (picture.Width, picture.Height));
        Assert.Equal(Colour.Hex(0xff0000), picture[1, 1]);
        Assert.NotEqual(Colour.Hex(0xff0000), picture[20, 10]);
        // A camera with a target of its own doesn't draw into the window.
        Assert.True(IsSky(Look()));
    }

    [WindowFact]
    public void FiresFlickerWithoutJumps()
    {
        _gallery.Open(static () =>
        {
            Eye(default);
            var floor = new Shape();
            // Makes a floor of six by six tiles that together form one object. Tile 8 reaches from
            // -2 to -1 in x and from -1 to 0 in z.
            for (int i = 0; i < 36; i++)
                floor.Box(At(i / 6 - 3, -1, i % 6 - 3), At(i / 6 - 2, 0, i % 6 - 2), Stone);
            Thing("Floor", default).Add<MeshRenderer>(ground => (ground.Shape, ground.IsStill) = (floor, true));
            // These are more fires than can light a single object.
            for (int i = 0; i < 12; i++)
                Thing("Fire", At(i % 4 - 1.5f, .6f, i / 4 - 1)).Add<Lamp>(static fire => (fire.Intensity, fire.Range, fire.Flicker) = (.3f, 2, 1));
        });
        // There is no sun in this scene, so changes of brightness come from the fires.
        float most = 0, before = Light(Look());
        for (int i = 0; i < 60; i++)
        {
            World.Step(1 / 60.0);
            float now = Light(Look());
            (most, before) = (MathF.Max(most, MathF.Abs(now - before)), now);
        }
        // The limits apply to the largest change between two successive frames within a second.
        // The lower one proves that the fires flicker at all, the upper one that none of them
        // jumps.
        Assert.InRange(most, .001f, .05f);
    }
}
