/*
 * Covers how light probes, lightmaps, reflection probes and mesh merging behave once a scene runs.
 * The small tests build a few objects by hand, let time pass where a component needs it, and read
 * the result. The dungeon test plays the real game on to its result. Much of what is checked lies
 * in the static LightingData, so each test opens its own world, game or tailor and closes it
 * again.
 */
namespace Game.Tests;

public sealed class LightAndBatchTests
{
    [Fact]
    public void AProbeHoldsAmbientAndLamps()
    {
        using var world = World.Start();
        LightingData.Probes = new(default, default, step: 1);
        new SceneObject("Lamp") { Transform = { Position = At(0, 2, 0) } }.Add<Lamp>(lamp => lamp.Intensity = 2);
        new SceneObject("Probes").Add<LightProbeRuntime>(probes => probes.m_Ambient = new(.1f, .1f, .1f));
        World.Advance(.1);
        // Ambient gives .1, so the lamp must add 1: with intensity 2 it does so from 2 above, on a
        // surface that faces it.
        Assert.Equal(1.1f, LightingData.Probes.On(default, Vector3.UnitY).X, .001f);
    }

    [Fact]
    public void ADungeonIsMergedAndLitWhenItIsFinished()
    {
        using var game = RealGame.InDungeon();
        var batched = Scenes.FindAll<StaticBatcher>().Select(batcher => batcher.Object).ToList();
        Assert.NotEmpty(batched);
        // Inactive children are included, so a renderer that is only hidden can't escape the
        // check.
        Assert.All(batched.SelectMany(top => top.GetAllInChildren<MeshRenderer>(inactive: true)), renderer => Assert.True(renderer.IsStill));
        Assert.DoesNotContain(batched.SelectMany(top => top.GetAllInChildren<Component>(inactive: true)),
            part => part is Body or Animator or TweenComponent);

        // On the way to the boss, the light must change, but never suddenly.
        var (from, to) = (SceneObject.FindWithTag(Marks.PartyTag)!.Transform.Position, SceneObject.FindWithTag(Marks.BossTag)!.Transform.Position);
        float[] red = [.. Enumerable.Range(0, 1000).Select(step => LightingData.Probes!.On(Vector3.Lerp(from, to, step / 1000f), Vector3.UnitY).X)];
        Assert.True(red.Max() - red.Min() > .02f);
        // Shifted by one, the array pairs each sample with its successor, which gives 999 pairs.
        Assert.All(red.Zip(red[1..]), pair => Assert.Equal(pair.First, pair.Second, .02f));

        var torch = Light.All.OfType<Lamp>().MaxBy(lamp => lamp.Colour.R - lamp.Colour.B)!.Transform.Position;
        // The average over all probes is the base level, which the place of the reddest lamp must
        // beat by .1.
        float[] warmth = [.. LightingData.Probes!.Positions.Select(Warmth)];
        Assert.True(Warmth(torch) > warmth.Average() + .1f);

        // The pattern matches any value and only names it, so the 0 is never returned.
        static float Warmth(Vector3 place) => LightingData.Probes!.On(place, Vector3.UnitY) is var light ? light.X - light.Z : 0;

        game.Win();
        game.WaitForResult();
        Assert.Null(LightingData.Probes);
    }

    [Fact]
    public void AMergedFigureFollowsItsModelsLayer()
    {
        using var tailor = new Tailor();
        var model = Tailor.Dress(1).characterLimbs.Object;
        model.Layer = 13;
        model.Get<MeshCombiner>()!.Combine();
        Assert.Equal(13, model.Get<MeshCombiner>()!.Combined.Object.Layer);
    }

    [Fact]
    public void ARendererFindsAReflectionProbeThatIsBuiltAfterIt()
    {
        using var world = World.Start();
        var renderer = new SceneObject("Puddle").Add<MeshRenderer>();
        // The adder comes before the probe's object, so it has to find the probe later, within the
        // .1 seconds.
        renderer.Object.Add<ReflectionProbeAdder>();
        var probe = new SceneObject("Reflection Probe");
        World.Advance(.1);
        Assert.Same(probe.Transform, renderer.ProbeAnchor);
    }

    [Fact]
    public void TemplatesThatShareALightmapAddItOnce()
    {
        using var world = World.Start();
        Sprite own = new RenderTexture(8, 8), shared = new RenderTexture(8, 8);
        // The index counts within a template's own list, the result within the global one. The
        // second tile asks for entry 1 of [own, shared], which is already global entry 0. The
        // third asks for own, which is global entry 1.
        Assert.Equal([0, 0, 1], [Put(0, shared), Put(1, own, shared), Put(0, own)]);
        Assert.Equal([shared, own], LightingData.Lightmaps.Select(lightmap => lightmap.Colour));
        Assert.Equal(LightmapMode.NonDirectional, LightingData.Mode);

        static int Put(int index, params Sprite[] lightmaps)
        {
            var renderer = new SceneObject("Tile").Add<MeshRenderer>();
            renderer.Object.Add<TemplateLightmapData>(data =>
                (data.m_Lightmaps, data.m_RendererInfo) = ([.. lightmaps], [new(renderer, index, default)]));
            return renderer.LightmapIndex;
        }
    }
}
