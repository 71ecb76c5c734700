namespace Engine.Tests;

public sealed class LoadingTests : IDisposable
{
    readonly IDisposable _world = World.Start();
    int _made;

    public LoadingTests()
    {
        Assets.Register("sounds/growl", () => Silence($"growl {++_made}"), "beasts");
        Assets.Register("sounds/bark", Silence("bark"), "beasts", "dogs");
        Assets.Register("pictures/dog", new Sprite("dog"), "dogs");
    }

    public void Dispose() => _world.Dispose();

    static SoundClip Silence(string name) => new(name, 0, static () => new(0, static _ => 0));

    [Fact]
    public async Task AnAssetComesInALaterFrameAndStaysWhileSomebodyHoldsIt()
    {
        var first = Assets.Load<SoundClip>("sounds/growl");
        Assert.Equal((false, true, 0), (first.IsDone, first.IsValid, _made));
        World.Step(.1);
        var second = Assets.Load<SoundClip>(new AssetReference("sounds/growl"));
        World.Step(.1);
        Assert.True(first.Succeeded);
        Assert.Same(first.Result, await second.Task);

        first.Release();
        first.Release();
        Assert.False(first.IsValid);
        var third = Assets.Load<SoundClip>("sounds/growl");
        World.Step(.1);
        Assert.Same(second.Result, third.Result);
        second.Release();
        third.Release();
        var fourth = Assets.Load<SoundClip>("sounds/growl");
        World.Step(.1);
        Assert.Equal("growl 2", fourth.Result!.Name);
    }

    [Fact]
    public void AReleasedLoadAndAMissingAssetEndWithoutResult()
    {
        var released = Assets.Load<SoundClip>("sounds/growl");
        released.Release();
        var missing = Assets.Load<Sprite>("sounds/growl");
        var unnamed = Assets.Load<Sprite>(default(AssetReference));
        World.Step(.1);
        Assert.Equal((true, false, 0), (released.IsDone, released.Succeeded, _made));
        Assert.Equal((true, false, true), (missing.IsDone, missing.Succeeded, missing.IsValid));
        Assert.Equal((true, false), (unnamed.IsDone, unnamed.Succeeded));
    }

    [Fact]
    public void WhatIsDrawnFromItsNameNeedsNoRegistering()
    {
        Assets.Resolve(address => address.StartsWith("icon/") ? new Sprite(address) : null);
        var handle = Assets.Load<Sprite>("icon/sword");
        World.Step(.1);
        Assert.Equal("icon/sword", handle.Result!.Name);
        Assert.Equal((true, false, true, false), (
            Assets.Has<Sprite>("icon/axe"), Assets.Has<Sprite>("axe"), Assets.Has<SoundClip>("sounds/growl"), Assets.Has<Sprite>("sounds/growl")));
        Assert.Equal(0, _made);
    }

    [Fact]
    public void ALabelLoadsEverythingOfOneType()
    {
        var clips = Assets.LoadAll<SoundClip>("beasts");
        var dogs = Assets.LoadAll<SoundClip>("dogs");
        World.Step(.1);
        Assert.Equal(["growl 1", "bark"], clips.Result!.Select(clip => clip.Name));
        Assert.Equal(["bark"], dogs.Result!.Select(clip => clip.Name));
    }
}
