/*
 * Builds the party screen's controls, and a separate 3D stage where the heroes stand in front of
 * the dungeon's landmark. Build only prepares the parts and fills the panel's fields; Show later
 * puts in the heroes, names, ratings and colours. BuildStage comes first, because the row of slots
 * is made from its spawn locations, one slot for each. The panel, the stage with its camera and
 * the clouds of smoke are inactive until a dungeon is shown.
 */
namespace Game;

partial class MapHeroSelectPanel
{
    /// <summary>Size of the landmark behind the party. 1 is the usual size of landmarks on the map.</summary>
    const float LandmarkSize = 2.3f;

    /// <summary>
    /// Greatest height of the landmark, in units. Higher landmarks are made smaller, because the dungeon's name would cover their roofs.
    /// </summary>
    const float LandmarkHeight = 2.9f;

    /// <summary>Where the party stands, far away from everything else on the same layer.</summary>
    static readonly Vector3 StagePlace = At(220, 0, 0);

    static readonly Sign EqualSign = new("Level", "M3 5.5 L21 5.5 L21 10.2 L3 10.2 Z M3 13.8 L21 13.8 L21 18.5 L3 18.5 Z");

    /// <summary>Border of the fields. It is white here, and gets a colour that depends on the dungeon.</summary>
    static readonly Piece Rim = new("Rim", new(new(-1.5f), 13, Theme.Ink), new(default, 12, Colour.White));

    static readonly Piece Field = new("Field", new Field(new(2), 10, Theme.Inset, Theme.Ink));

    /// <summary>
    /// The list of controls is kept and not copied, so a control that the caller adds to it later
    /// is also hidden while the panel is open.
    /// </summary>
    public static MapHeroSelectPanel Build(Ui ui, SceneObject map, MenuCameraController cameras, SceneObject banner, List<SceneObject> controls) =>
        ui.Part<MapHeroSelectPanel>("Map Hero Select", panel =>
        {
            (panel.map, panel.mainCam, panel.mapCam, panel.mapBanner, panel.mapControls) =
                (map, cameras.mainCamera, cameras.mapCamera, banner, controls);
            panel.BuildStage();
            panel.closeButton = ClosePanelButton.Build(ui, panel.Object).At(Theme.Margin, TopPanel.Height + 15, 40, 40);
            panel.BuildNames(ui);
            // The height is the sum of the parts: the slots, 52 for the ratings, 52 for the button
            // and two gaps of 9, which makes HeroSlotPanel.Height + 122. Change it together with
            // them.
            ui.Column(() =>
            {
                ui.Row(() => panel.heroSlotPanels = [.. panel.spawnLocations.Select(_ => HeroSlotPanel.Build(ui))], gap: 7, name: "Slots");
                panel.BuildRatings(ui);
                panel.enterDungeonButtonUi = EnterDungeonButtonUi.Build(ui);
            }, gap: 9).Bottom(HeroSlotPanel.Height + 122, up: 12, aside: Theme.Margin);
        }, hidden: true).Fill();

    /// <summary>
    /// Puts the rim behind the field and adds it to the list that SetNames colours, so the frame
    /// follows the type of dungeon. Call it before adding the box's contents, or it would cover
    /// them.
    /// </summary>
    void Framed(Ui ui)
    {
        imagesToChangeColorForMainQuest.Add(ui.Shade(Rim));
        ui.Shade(Field);
    }

    void BuildNames(Ui ui) => ui.Box("Dungeon", () =>
    {
        (normalBiomeBg, mainQuestBiomeBg, offlineEarningsBiomeBg) = (StageBands.Normal, StageBands.MainQuest, StageBands.Expedition);
        Framed(ui);
        Stages.Names(ui, out biomeBg, out chapterText, out biomeText).Fill(new(10, 10, 10, 8));
        chapterTextTMP = chapterText.tmpUi!;
    }).Top(64, down: TopPanel.Height + 4, aside: 58);

    void BuildRatings(Ui ui) => ui.Box("Ratings", () =>
    {
        (arrowSprite, equalSprite) = (Signs.Up, EqualSign);
        Framed(ui);
        totalRating = Rating("Your power", Anchor.MiddleLeft);
        requiredrating = Rating("Recommended", Anchor.MiddleRight);
        successChanceImage = ui.Picture(arrowSprite, outline: 1.4f).At(Anchor.MiddleCenter, 0, 0, 28, 28);

        Label Rating(string name, Anchor side)
        {
            // Set inside the callback, so Box has to run that before it returns.
            Label value = null!;
            ui.Box(name, () =>
            {
                ui.Label(name, Text.Small).Top(15, down: 1);
                value = ui.Label("", Text.Heading.Sized(25)).Bottom(27);
            }).At(side, 20, 0, 140, 43);
            return value;
        }
    }).Tall(52);

    /// <summary>
    /// Builds what is behind the controls: a round stone floor for the party, and behind it the dungeon's landmark in coloured smoke.
    /// </summary>
    void BuildStage()
    {
        characterObj = PlayableCharacter_InHeroDetailsPanel.Template;
        secondaryCam = new("Party Camera") { Transform = { Position = StagePlace } };
        secondaryCam.SetActive(false);
        secondaryCam.Add<Sunlight>(static sun => sun.Mood = Mood.Stage with { ShadowWidth = 20, Backdrop = null });
        var eye = secondaryCam.NewChild("Eye", At(0, 4.4f, 17));
        eye.Transform.LookAt(StagePlace + At(0, .05f, 0));
        cam = eye.Add<Camera>(static camera => (camera.FieldOfView, camera.CullingMask, camera.Far) = (30, 1 << SceneLayers.Stage, 40));
        // A place has the same index as its hero in the party and its slot, so these three entries
        // limit the size of the party. The middle one stands .5 nearer to the camera, and the
        // outer ones are turned by opposite angles.
        foreach (var (x, z, turn) in (ReadOnlySpan<(float, float, float)>)[(-1.6f, .3f, 16), (0, .8f, 0), (1.6f, .3f, -16)])
        {
            spawnLocations.Add(secondaryCam.NewChild("Place", At(x, 0, z)).Transform);
            spawnLocations[^1].LocalEulerAngles = At(0, turn, 0);
        }
        secondaryCam.NewChild("Floor", default).Add<MeshRenderer>(static floor => floor.Shape = Masonry.Dais(2.7f, Theme.Gold));
        landmark = secondaryCam.NewChild("Landmark", At(0, -.3f, -5)).Add<MeshRenderer>();
        (smoke_Blue, smoke_Yellow, smoke_Red, smoke_Purple) = (Smoke(0x48a0e8), Smoke(0xe8b848), Smoke(0xf04434), Smoke(0xa058f8));
        // The camera's culling mask admits only this layer, so the layer is set after the parts of
        // the stage exist.
        secondaryCam.SetLayer(SceneLayers.Stage);
    }

    /// <summary>
    /// Makes one cloud with its own glow and lamp. Both are children of the smoke, so ShowSmoke
    /// changes all three by switching one object.
    /// </summary>
    SceneObject Smoke(uint rgb)
    {
        var smoke = secondaryCam.NewChild("Smoke", At(0, -.4f, -4.2f));
        smoke.Add<ParticleSystem>(puffs =>
        {
            (puffs.Look, puffs.Loops, puffs.IsPrewarmed, puffs.Duration, puffs.Rate, puffs.Lifetime) =
                (ParticleLook.Smoke, true, true, 6, 8, (5, 6));
            (puffs.Shape, puffs.Box, puffs.Way, puffs.StartSpeed) = (ParticleShape.Box, At(20, .6f, 2), Vector3.UnitY, (.15f, .55f));
            (puffs.StartSize, puffs.StartTurn, puffs.Spin) = ((2.4f, 3.8f), (0, 360), (-12, 12));
            (puffs.StartColour, puffs.ColourOverLife) = (Colour.Hex(rgb, .2f), Gradient.FadeInOut);
        });
        // Depths are relative to the smoke at -4.2. The glow is thus at -7.2, behind the landmark
        // at -5, and the lamp at -2.2, between the landmark and the party.
        new SceneObject("Glow", smoke.Transform) { Transform = { LocalPosition = At(0, 2, -3) } }
            .Add<Glow>(glow => (glow.Size, glow.Colour) = (13, Colour.Hex(rgb, .55f)));
        new SceneObject("Lamp", smoke.Transform) { Transform = { LocalPosition = At(0, 2.6f, 2) } }
            .Add<Lamp>(lamp => (lamp.Colour, lamp.Intensity) = (Colour.Hex(rgb), 3));
        smoke.SetActive(false);
        return smoke;
    }
}
