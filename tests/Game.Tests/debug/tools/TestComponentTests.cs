namespace Game.Tests;

/// <summary>
/// Checks small helper components, one in a bare `World` and the others on a shared "Bench" object
/// in a developer's game. Results are read from a written file, the spoken lines in
/// `developer.Said` and the state of animator and particles, with the clock advanced in small steps
/// between them.
/// </summary>
public class TestComponentTests
{
    [Fact]
    public void ThePictureIsWrittenIntoANewFolderAndTheCameraDrawsIntoTheWindowAgain()
    {
        using var world = World.Start();
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        RenderTexture? drawnInto = null;
        // Catches the target during the drawing, because the camera has none again by the time the
        // call returns.
        Photographer.Drawer = seeing => drawnInto = seeing.Target;
        TakeCharacterImageFromCamera.SaveCameraImage();
        Photographer.Drawer = null;
        Assert.True(drawnInto is { Width: 800, Height: 800 });
        Assert.Null(camera.Target);
        // A PNG file carries these letters in its bytes 1 to 3, after a first byte that isn't a
        // letter.
        Assert.Equal("PNG"u8, File.ReadAllBytes(Path.Combine(World.DataFolder, "Assets/Textures/UI/Hero Images/image.png")).AsSpan(1, 3));
    }

    [Fact]
    public void TheSmallToolsLoadPlayAndTell()
    {
        using var developer = new Developer();
        var bench = new SceneObject("Bench");
        var pack = Assets.All<Pack_Item_Random_SO>()[0];
        bench.Add<Test>(test => test.itemPack = pack);
        bench.Add<Test_OnDisable>();
        bench.Add<TestMapInstantiator>(static map => map.objects = [new("figures/Goblin")]).Instantiate();
        World.Advance(seconds: .2);
        Assert.Contains(PlayerInventory.Items.Stacks[^1].Item.Name, developer.Said);

        var goblin = Scenes.Current.RootObjects[^1].GetInChildren<Animator>()!;
        // Must not start by itself, or `IsPlaying` would say nothing about the trigger.
        var sparks = new SceneObject("Sparks", bench.Transform).Add<ParticleSystem>(static system => system.PlaysWhenShown = false);
        bench.Add<ParticleTester>(tester =>
            (tester.animator, tester.particle, tester.triggerNumber, tester.actionNumber, tester.timeDelay) = (goblin, bench, 2, 3, .5f)).Trigger();
        // After 0.4 s the animator has its numbers but the 0.5 s delay still holds the particles
        // back; at 0.6 s they play.
        World.Advance(seconds: .4);
        Assert.Equal((2, 3, false), (goblin.GetInteger("TriggerNumber"), goblin.GetInteger("ActionNumber"), sparks.IsPlaying));
        World.Advance(seconds: .2);
        Assert.True(sparks.IsPlaying);

        EngineObject.Destroy(bench);
        World.Advance(seconds: .1);
        Assert.Equal(["Enabled", "Disabled", "Destroyed"], developer.Said.FindAll(static line => line is "Enabled" or "Disabled" or "Destroyed"));
    }
}
