namespace Game;

/// <summary>
/// Builds the scenes for runs, one for each landscape. A scene has no tiles at first: they are generated as children of the object
/// "[Dungeon]". This object is destroyed when the result is shown, so everything that is still needed then must be outside of it.
/// </summary>
static class DungeonScene
{
    public static void DescribeAll()
    {
        foreach (var landscape in GameConstants.Instance.biomes)
            Scenes.Describe(landscape.sceneName, () => Build(landscape));
    }

    static void Build(Biome_SO landscape)
    {
        var run = Run();
        int island = GlobalVariables.Instance.currentDungeon_SO?.islandIndex ?? 0;
        new SceneObject("Sun").Add<Sunlight>(sun => sun.Mood = Place.Of(landscape.biomeType, island).Mood);
        run.dungeon.Add<DungeonProbes>();
        Projectors.BuildPool();
        PlayableCharacterLightObject.Build();
        InGameAudioManager.Build();
        CameraAndScreens(run);
    }

    /// <summary>Adds the objects that control the run.</summary>
    static DungeonManager Run()
    {
        var generator = new SceneObject("Dungeon Generator");
        generator.Add<RuntimeDungeon>();
        generator.Add<DungeonGeneratorCustom>();
        new SceneObject("EnemySpawner").Add<EnemySpawner>();
        new SceneObject("CharacterInstantiator").Add<CharacterInstantiator>();
        new SceneObject("InGameStats").Add<InGameStats>();
        new SceneObject("Chests").Add<InGameChestManager>(static manager => manager.chests = [.. Furnishings.Chests]);
        new SceneObject("Surprise Boss").Add<SurpriseBossManager>(static manager =>
            manager.bossSOs = GameConstants.Instance.allEnemies.enemies.FindAll(static enemy => enemy.onlySpawnAsSurpriseBoss));
        new SceneObject(DropManager.ObjectName).Add<DropManager>(static drops => drops.gold_obj_small = Assets.Get<Template>("drops/Gold"));
        new SceneObject("Gold Texts").Add<GoldPickupTextManager>(static texts => texts.goldAmountText = Assets.Get<Template>("numbers/Gold"));
        var taps = new SceneObject("Taps");
        taps.Add<InGameTouchDamageController>(static blows => blows.particle = Effects.Get("Tap"));
        taps.Add<FingerTap>(static finger =>
        {
            (finger.LayerMask, finger.LooksThroughScenery) = (1 << Marks.PropLayer, true);
            (finger.ForgivesSlips, finger.Signed) = (true, HeroRescueCage.SignedAt);
        });
        return new SceneObject(DungeonManager.ObjectName).Add<DungeonManager>(static run => run.dungeon = new(RuntimeDungeon.RootName));
    }

    /// <summary>Adds the camera and the screens of the run.</summary>
    static void CameraAndScreens(DungeonManager run)
    {
        var camera = CameraInGame.Build();
        DamageNumbersManager.Build();
        DamageEffectsManager.Build();
        var ui = Ui.Canvas("Main Canvas");
        ui.Here.Object.Tag = "MainCanvas";
        var fight = InGame_MainCanvas.Build(ui, run, camera);
        var film = FilmFrame.Build(ui);
        InGameTimelineController.Build(film);
        // The pause menu must be in front of the film frame, which can show the title of the place.
        fight.pauseMenu.Transform.SiblingIndex = film.Transform.SiblingIndex;
        StoreConfirmPanel.Build(ui);
        TestButtonReferences_GameScene.Build(ui.Here.Object);
        TutorialPanel.Build(ui, fight);
        FirstTimePlayInGameController.Build(run, camera);
    }
}
