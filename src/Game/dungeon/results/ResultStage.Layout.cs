/*
 * Builds the scene in which the heroes stand when a run is over. Build prepares the lights, three
 * stands, the effects and the cameras, and returns them inactive. MoodOf, BuildTerrace and
 * BuildStand supply what depends on the result or on a hero's rarity, so they can only run once
 * these are known. Scenery and camera share one layer, and the camera draws nothing else.
 */
namespace Game;

partial class ResultStage
{
    /// <summary>Channel of the stage's cameras. Virtual cameras of the fight have another channel, so the stage ignores them.</summary>
    const int Channel = 1;

    /// <summary>
    /// Height of the ground, shared by the terrace and the embers. The outer stands are .54 above
    /// it and the middle one .74.
    /// </summary>
    const float Floor = -.42f;

    /// <summary>Builds the stage, inactive and without its stones. Those are only added when the result is shown.</summary>
    public static ResultStage Build()
    {
        var top = new SceneObject("Result Stage");
        // Deactivated before anything is added, so that the parts don't start while the stage is
        // still incomplete.
        top.SetActive(false);
        var at = top.Transform;
        var built = top.Add<ResultStage>(stage =>
        {
            stage.sun = new SceneObject("Sun", at).Add<Sunlight>();
            stage.secondaryCamBacklightColor = StageAir.Put(at, "Backlight", At(0, 2.4f, -1.9f))
                .Add<Lamp>(static lamp => (lamp.Intensity, lamp.Range) = (1.5f, 6));
            // The order gives the places of the party: the second stand is the middle one, at x =
            // 0, where a hero who is alone belongs. It is higher and further back than its
            // neighbours, whose turns mirror each other.
            ReadOnlySpan<(Vector3, float)> stands = [(At(-1.5f, .12f, .1f), 14), (At(0, .32f, -.25f), 4), (At(1.5f, .12f, .1f), -14)];
            foreach (var (place, turn) in stands)
            {
                stage.characterSpawnPositions.Add(StageAir.Put(at, "Stand", place).Transform);
                stage.characterSpawnPositions[^1].LocalRotation = Euler(0, turn, 0);
            }
            stage.gameOverBannerAnims = [StageAir.Confetti(at), StageAir.Embers(at, Floor)];

            var eye = new SceneObject("Result Camera", at);
            // Has its own switch, so activating the stage doesn't yet turn on this camera and its
            // audio listener.
            eye.SetActive(false);
            stage.secondaryCam = eye.Add<Camera>(static camera => camera.CullingMask = 1 << SceneLayers.Stage);
            // Must use the same channel as the cameras made by View, or it would ignore them.
            eye.Add<CameraBrain>(static brain => (brain.Channel, brain.DefaultBlend) = (Channel, .9f));
            eye.Add<AudioListener>();
            // Starts closer and from the side. Changing from this view to the resting one blends
            // with the value set above.
            stage.secondaryFadeInVcam = View(at, "Opening View", At(2.6f, 1.2f, 7), At(0, 1.3f, 0));
            // Leaves room above the tallest hat for an achievement's notice, and below the feet for the sheet with the loot.
            stage.secondaryVcam = View(at, "Resting View", At(0, 3.2f, 14.6f), At(0, 0, 0));
            stage.secondaryVcam.Add<CameraShaker>();
        });
        // Follows after the children have been added, and must name the same layer as the camera's
        // mask.
        top.SetLayer(SceneLayers.Stage);
        return built;
    }

    /// <summary>
    /// Changes only the listed settings of the common stage mood. The fog begins at 15, and the
    /// resting camera is about 14.9 from the middle of the stage, so the heroes stay clear while
    /// the wall, about 18.5 away, fades towards a mix of sky and horizon.
    /// </summary>
    static Mood MoodOf(bool isWon)
    {
        var (sky, horizon) = isWon ? (WonSky, Colour.Hex(0x1c5a78)) : (LostSky, Colour.Hex(0x64242c));
        return Mood.Stage with
        {
            Direction = At(.45f, -1, -.85f),
            Sun = isWon ? At(1.25f, 1.1f, .92f) : At(.8f, .66f, .68f),
            Ground = At(.09f, .06f, .15f),
            Sky = At(.2f, .18f, .34f),
            FogColour = Colour.Mix(sky, horizon, .4f),
            FogFrom = 15,
            FogTo = 24,
            ShadowWidth = 10,
            Backdrop = new()
            {
                Top = sky,
                Bottom = horizon,
                Rays = 20,
                RayColour = isWon ? Colour.Hex(0xff8c38, .6f) : Colour.Hex(0xd02818, .22f),
                RayMiddle = new(.5f, .33f),
            },
        };
    }

    /// <summary>
    /// Reads _isWon for the colour of the glow, so the result must be set first.
    /// </summary>
    void BuildTerrace()
    {
        // The fixed seed gives the stones the same look each time. Floor and wall draw from this
        // one sequence, so swapping or adding a call changes the stones that come after it.
        var random = new Random(12);
        Colour Stone(uint colour) => Colour.Hex(colour).Shade(random.Between(.85f, 1.15f));
        // The floor also fills a window that is wider than a phone.
        Show(Transform, Masonry.Floor(-11.2f, -3.5f, 32, 16, .7f, (_, _) => Stone(0x453d62), random), At(0, Floor, 0), ShadowMode.Off);
        // The wall is .6 high along its whole length, and the box lies on top of it as a ledge of
        // .09.
        var wall = Masonry.Wall(-12, 12, static _ => .6f, At(.62f, .3f, .5f), () => Stone(0x514870), random);
        Show(Transform, wall.Box(At(-12, .6f, -.35f), At(12, .69f, .35f), Colour.Hex(0x7a6ea0)), At(0, Floor, -3.65f));
        StageAir.Put(Transform, "Sunrise", At(0, 1.5f, -4.5f))
            .Add<Glow>(glow => (glow.Size, glow.Colour) = (7, _isWon ? Colour.Hex(0xffa060, .7f) : Colour.Hex(0xe03018, .4f)));
    }

    /// <summary>
    /// Uses the rarity's number as an index, so Theme.Rarity must keep the order of the enum. The
    /// stones lie at the spot's own origin and therefore follow its position and turn.
    /// </summary>
    static void BuildStand(Transform spot, Rarity rarity) =>
        Show(spot, Masonry.Dais(.5f, Theme.Rarity[(int)rarity]).Loft(Colour.Hex(0x57507c), 12, 2, (-.9f, .68f, .68f), (-.36f, .62f, .62f)), default);

    static void Show(Transform parent, Shape shape, Vector3 place, ShadowMode shadows = ShadowMode.On) =>
        StageAir.Put(parent, "Stones", place).Add<MeshRenderer>(stones => (stones.Shape, stones.Shadows) = (shape, shadows));

    /// <summary>
    /// The view stays inactive, so it has no say over the picture until it is switched on. It is
    /// placed before LookAt, because the direction depends on the position.
    /// </summary>
    static SceneObject View(Transform parent, string name, Vector3 from, Vector3 at)
    {
        var view = StageAir.Put(parent, name, from);
        view.SetActive(false);
        view.Transform.LookAt(at);
        view.Add<VirtualCamera>(static camera => (camera.Channel, camera.FieldOfView) = (Channel, 35.5f));
        return view;
    }
}
