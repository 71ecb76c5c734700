using static Game.CharacterClass;

namespace Game.Tests;

/// <summary>Tests the party at the camp fire, and the cameras around it.</summary>
public sealed class CampSceneTests
{
    static MenuCameraController Rig => Scenes.Find<MenuCameraController>()!;

    static List<PlayableCharacter_InMenu> Campers =>
        [.. SceneObject.Find("CharacterInstantiator")!.Get<MainSceneCharacterInstantiator>()!.instantiatedCharacters.Select(hero =>
            hero!.Get<PlayableCharacter_InMenu>()!)];

    static IEnumerable<bool> Drawn => Campers.Select(hero => Camera.Main!.Draws(hero.GetInChildren<FigureRenderer>()!.Object.Layer));

    static string MoveOf(HeroModelHolder hero) => hero.GetInChildren<Animator>()!.GetCurrentState().Name;

    static RealGame FullCamp()
    {
        var game = RealGame.BeforeDungeon([Mage, Warrior, Rogue]);
        for (int slot = 0; slot < 3; slot++)
            EventManager.CharacterInSelectedGroupChanged(game.State.selectedCharacterGroup[slot], slot);
        game.WaitForCamp();
        return game;
    }

    [Fact]
    public void TheCampComesOutOfTheDarkOncePerLaunch()
    {
        using var game = new RealGame();
        game.Until(() => game.State.gameState == GameState.InMainScene);
        static Canvas Menus() => SceneObject.Find("Main Canvas")!.Get<Canvas>()!;
        World.Advance(seconds: 1.4);
        Assert.Equal((false, true), (Menus().IsEnabled, Rig.splashCamera.ActiveSelf));
        World.Advance(seconds: .5);
        Assert.Equal((true, false), (Menus().IsEnabled, Rig.splashCamera.ActiveSelf));

        Scenes.Load(GameManager.MainScene);
        World.Advance(seconds: .2);
        Assert.Equal((true, false), (Menus().IsEnabled, Rig.splashCamera.ActiveSelf));
        Assert.Null(Hand.TryFind("Splash Fade/Dark"));
    }

    [Fact]
    public void AClickedHeroStandsUpAloneAndSitsDownToHisGesturesAgain()
    {
        using var game = FullCamp();
        var warrior = Campers[1];
        Assert.Equal([12, 13, 14], Campers.Select(hero => hero.GetInChildren<FigureRenderer>()!.Object.Layer));
        Assert.NotNull(warrior.Get<CharacterItemSetter>()!.mainHand);

        Hand.Tap(warrior.Object);
        Assert.Contains(Sound.Playing, voice => voice.Clip.Name == "WarriorForward");
        var drag = Rig.closeUpCameras[1].Get<CameraDrag>()!;
        Assert.False(drag.IsEnabled);
        World.Advance(seconds: 1.5);
        Assert.True(drag.IsEnabled);
        Assert.Equal([false, true, false], Drawn);
        // While the hero is selected, no gesture may make him sit down.
        for (int second = 0; second < 12; second++)
        {
            Assert.Equal("Idle", MoveOf(warrior));
            World.Advance(seconds: 1, frame: .1);
        }

        EventManager.ActivateMainMenuCloseUpCamera(2);
        Assert.Equal([false, false, true], Drawn);
        Hand.Tap("CloseButton");
        Assert.Contains(Sound.Playing, voice => voice.Clip.Name == "WarriorBack");
        Assert.Equal([true, true, true], Drawn);
        game.Until(() => MoveOf(warrior) == "Relaxed", seconds: 2);
        game.Until(() => MoveOf(warrior) != "Relaxed", seconds: 10);
        game.Until(() => warrior.GetInChildren<IKControl>() is { ikActiveLeft: true, ikActiveRight: true }, seconds: 4);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ADragTurnsTheCameraAroundTheFireUnlessAScreenForbidsIt()
    {
        using var game = FullCamp();
        var aim = Rig.groupCamera.Get<VirtualCamera>()!.Aim!;
        EventManager.DeactivateCameraMouseControllsInMenu(true);
        Hand.Drag(Hand.PixelOf(Campers[0].Object), new(80, 0));
        Assert.Equal(-13.25f, aim.horizontal);

        EventManager.DeactivateCameraMouseControllsInMenu(false);
        Hand.Drag(Hand.PixelOf(Campers[0].Object), new(80, 0));
        World.Advance(seconds: 1);
        Assert.InRange(aim.horizontal, -40, -20);
        Assert.InRange(Camera.Main!.WorldToViewport(default).X, .4f, .6f);
        Assert.DoesNotContain(Campers, hero => hero.focused);
        EventManager.DeactivateMainMenuCloseUpCamera();
        Assert.Equal((-13.25f, 10), (aim.horizontal, aim.vertical));
    }

    [Fact]
    public void LevelAndTrainingShowOnEveryModelOfThatHeroOnly()
    {
        using var game = FullCamp();
        var rogue = Campers[2];
        var onStage = EngineObject.Instantiate(PlayableCharacter_InHeroDetailsPanel.Template, HeroStage.DetailsSpot, Quaternion.Identity)
            .Get<PlayableCharacter_InHeroDetailsPanel>()!;
        onStage.Init(rogue.characterData, CharacterAnimationType.Menu_Relaxed);
        World.Advance(seconds: 1);
        Assert.Equal("Relaxed", MoveOf(onStage));

        EventManager.HeroLeveledUp(rogue.characterData);
        Assert.Null(rogue.heroUpgradeParticle!.particle);
        EventManager.Upgrade(rogue.characterData);
        foreach (var (holder, layer) in new (HeroModelHolder, int)[] { (rogue, 14), (onStage, 15) })
            Assert.All([holder.heroLevelUpParticle!.particle!, holder.heroUpgradeParticle!.particle!],
                effect => Assert.Equal((true, layer), (effect.IsPlaying, effect.Object.Layer)));
        Assert.Equal((null, null), (Campers[0].heroLevelUpParticle!.particle, Campers[0].heroUpgradeParticle!.particle));
    }

    [Fact]
    public void CamerasChangeOnlyBehindClosedClouds()
    {
        using var game = RealGame.InCamp();
        foreach (var (button, camera, state) in
            new[] { ("Map", "Map Camera", MainMenuState.Map), ("Leave Map", "Main Camera", MainMenuState.Normal) })
        {
            Hand.Tap(button);
            Assert.Equal(state, game.State.mainMenuState);
            game.Until(() => Camera.Main!.Name == camera, seconds: 1);
            Assert.Equal(1, Rig.curtain.mist.Opacity, .01f);
            World.Advance(seconds: 1);
            Assert.False(Rig.curtain.Object.ActiveSelf);
            Assert.Equal(-13.25f, Rig.groupCamera.Get<VirtualCamera>()!.Aim!.horizontal, .1f);
            Hand.Drag(new Vector2(360, 400), new(60, 0));
            World.Advance(seconds: 1);

            // The camera of the hero details replaces the current camera, whichever that is.
            EventManager.ActivateSecondCameraInMenu(true);
            Assert.Equal([Rig.secondCamera], Camera.All.Select(eye => eye.Transform.Parent?.Object));
            EventManager.ActivateSecondCameraInMenu(false);
            Assert.Equal([camera], Camera.All.Select(eye => eye.Name));
        }
        Assert.NotNull(Hand.Reach("Heroes"));
        Assert.Empty(game.Errors);
    }
}
