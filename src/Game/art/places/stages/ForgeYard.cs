namespace Game;

/// <summary>
/// The scenery of the smithy: a yard at night, with the smith between furnace and anvil. Only the smithy's own camera shows this scenery.
/// </summary>
public sealed class ForgeYard : Component
{
    const float SmithSize = 1.3f, SmithTurn = 38, WallZ = -3.1f;

    static readonly Vector3 SmithPlace = At(-.3f, 0, -.45f);

    /// <summary>Place on the anvil that the hammer hits.</summary>
    static readonly Vector3 Workpiece = SmithPlace + Vector3.Transform(At(-.1f, .66f, 1.02f) * SmithSize, TurnY(SmithTurn));

    /// <summary>Camera position that shows the smith in the upper half of the screen, above the menu.</summary>
    public static readonly (Vector3 place, Quaternion turn) AboveMenu = View(At(0, -.55f, 0), 12.6f, 17);

    /// <summary>Camera position that shows the smith in the middle of the screen.</summary>
    public static readonly (Vector3 place, Quaternion turn) AtAnvil = View(At(.05f, 1.45f, 0), 10.2f, 9);

    /// <summary>Camera position for a close view of the finished item.</summary>
    public static readonly (Vector3 place, Quaternion turn) AtResult = View(At(.15f, 1.5f, 0), 8.8f, 8);

    public Camera camera;
    public SceneObject smith;

    SceneObject _tap, _blow;
    List<SceneObject> _results = [];

    /// <summary>Creates the smithy and its camera, both hidden.</summary>
    public static ForgeYard Build()
    {
        SceneObject place = new("Smithy"), eye = new("Forge Camera");
        place.SetActive(false);
        eye.SetActive(false);
        return place.Add<ForgeYard>(yard =>
        {
            yard.camera = eye.Add<Camera>(static camera => (camera.FieldOfView, camera.CullingMask) = (38, 1 << SceneLayers.Smithy));
            yard.smith = new("Smith", place.Transform) { Transform = { Position = SmithPlace, Rotation = Euler(0, SmithTurn, 0) } };
        });
    }

    public void Tap() => Replay(_tap);

    public void Strike() => Replay(_blow);

    /// <summary>Shows the light over a finished item, in the colour of its rarity.</summary>
    public void Announce(Rarity rarity) => Replay(_results[(int)rarity]);

    /// <summary>Builds the scenery when the smithy is first shown, and not before, because many visits to the camp never open it.</summary>
    protected override void Created()
    {
        var site = new Site("Yard", Transform, middle: default, new([]), new(11));
        LayGround(site);
        BuildWall(site);
        Furnish(site);
        Light(site);
        site.Finish();
        Figure.Add("Smith", smith.Transform).Transform.LocalScale = new(SmithSize);

        SceneObject OnAnvil(string effect) => Instantiate(Effects.Get(effect), Workpiece, Quaternion.Identity, Transform);
        (_tap, _blow, _results) = (OnAnvil("Smith's Tap"), OnAnvil("Smith's Blow"), Rarities.Each(rarity => OnAnvil($"Crafted {rarity}")));
        // The moon is low, so that the wall hides it from the camera position AboveMenu.
        var sky = Camp.Mood.Backdrop! with { Moon = new(.5f, .21f) };
        Object.Add<Sunlight>(moon => moon.Mood = Camp.Mood with { ShadowWidth = 16, FogFrom = 15, FogTo = 36, Backdrop = sky });
        Object.SetLayer(SceneLayers.Smithy);
    }

    /// <summary>Ends the light over a finished item. Otherwise it would go on at the next visit.</summary>
    protected override void Disabled() => _results.ForEach(static light => light.OrNull()?.SetActive(false));

    static (Vector3, Quaternion) View(Vector3 target, float distance, float down)
    {
        var turn = Euler(down, 180, 0);
        return (target - Vector3.Transform(Vector3.UnitZ, turn) * distance, turn);
    }

    static void Replay(SceneObject effect)
    {
        effect.SetActive(false);
        effect.SetActive(true);
    }

    static void LayGround(Site site)
    {
        const float Stone = .62f;
        static bool IsPaved(float x, float z) => z > WallZ - .3f && x * x / 20 + MathF.Max(z, 0) * z / 9 < 1 + Jitter(At(x, 0, z), 2).X * .25f;

        site.Land.Join(Terrain.Field(-24, -22, 24, 8, 1, static (_, _) => -.06f,
            static place => Colour.Mix(Colour.Hex(0x4c8f4e), Colour.Hex(0x6fae56), .5f + .5f * Jitter(place, 7).X)));
        for (float x = -5.5f; x < 5.5f; x += Stone)
        {
            for (float z = WallZ; z < 3.5f; z += Stone)
            {
                if (IsPaved(x + Stone / 2, z + Stone / 2))
                    Masonry.Paver(site.Ground, x, z, Stone, site.Pick(0x6e6684, 0x5f5878, 0x79708c, 0x686080), site.Random);
            }
        }
        for (int i = 0; i < 320; i++)
        {
            var place = At(site.Random.Between(-9, 9), -.06f, site.Random.Between(-2.4f, 6.5f));
            if (IsPaved(place.X, place.Z))
                continue;
            if (i % 9 == 0)
                Terrain.Flower(site.Ground, place, site.Pick(0xf2a0c8, 0xfff0b0), site.Random);
            else
                Terrain.Tuft(site.Ground, place, .28f, Colour.Hex(0x6fae54, .85f), site.Random);
        }
    }

    /// <summary>Adds the ruined wall behind the smith, and the forest behind the wall.</summary>
    static void BuildWall(Site site)
    {
        Colour Stone() => site.Random.Next(14) == 0 ? Colour.Hex(0x4a6658) : site.Pick(0x645e80, 0x4f4a6a, 0x706a8c, 0x585374);
        site.Walls.Add(Masonry.Wall(-11, 11, static x => 2.3f - MathF.Abs(x) * .09f + MathF.Sin(x * 1.9f + 2) * .4f, At(.74f, .4f, .7f), Stone,
            site.Random), Move(0, -.05f, WallZ));
        site.Put("Ivy", At(.35f, 2.2f, WallZ + .4f), size: 1.1f);
        site.Put("Ivy", At(3.4f, 1.9f, WallZ + .4f), size: 1.3f);
        for (float z = -6; z > -20; z -= 4)
        {
            for (float x = -21 - z % 3; x < 22; x += 3)
                site.Put("Pine", site.Near(At(x, -.1f, z), .9f), site.Random.Next(360), site.Random.Between(.95f, 1.4f));
        }
    }

    static void Furnish(Site site)
    {
        site.Put("Forge", At(-1.7f, 0, -1.9f), 26, 1.12f, "Sooty");
        site.Put("AnvilBlock", Workpiece with { Y = 0 }, SmithTurn - 30);
        site.Put("Anvil", Workpiece - At(0, .54f, 0), SmithTurn - 30, palette: "BlackIron");
        site.Put("HotIron", Workpiece, SmithTurn - 40);
        site.Put("WeaponRack", At(1.55f, 0, WallZ + .75f), -4);
        site.Put("Torch", At(2.5f, 1.55f, WallZ + .5f));
        site.Put("QuenchTub", At(1.75f, 0, -.3f), 20);
        site.Put("Ingots", At(-1.55f, 0, .55f), 24);
        site.Put("Ingots", At(1.35f, 0, 2.5f), 150, .9f);
        site.Put("Fern", At(-1.35f, 0, 3.2f), size: .8f);
        site.Put("Barrel", At(2.75f, 0, -1.5f));
        site.Put("Crate", At(-3.2f, 0, -.5f), 20);
        site.Put("WoodPile", At(-3.9f, 0, -2), 10);
        site.Put("Chest", At(3.5f, 0, .3f), -40, .8f);
        site.Things.Add(Props.Get("Shield", "Legendary"), TurnX(-16) * TurnY(-24) * Move(2.3f, .46f, -.95f));
    }

    /// <summary>Adds the lights. The furnace is the main light, and the hot iron lights the smith's face from below.</summary>
    static void Light(Site site)
    {
        var mouth = At(-1.4f, .7f, -1.1f);
        site.Lamp(mouth, new(2.6f, .95f, .24f), 0xff8a30, 2.4f, range: 6);
        site.Lamp(At(2.5f, 1.8f, WallZ + .8f), new(2, .78f, .2f), 0xffb050, 1.8f, range: 4);
        site.Lamp(Workpiece + At(.2f, .5f, .7f), new(.7f, .32f, .1f), 0, 0, .3f, range: 4);
        site.Lamp(At(0, 2.2f, 2), new(1.5f, 1.1f, .8f), 0, 0, 0, range: 6);
        site.Glow(Workpiece, .9f, 0xff8a30, .5f);
        Instantiate(Effects.Get("Furnace"), mouth, Quaternion.Identity, site.Object.Transform);
    }
}
