/*
 * Checks three separate pieces of rendering data without drawing anything: materials shared by
 * renderers, light gathered by direction, and the bounds of meshes.
 */
namespace Engine.Tests;

public sealed class RenderingTests
{
    [Fact]
    public void ARendererTakesItsOwnCopyOfASharedMaterialOnlyWhenAsked()
    {
        using var world = World.Start();
        var shared = new Material("Armour");
        shared.Set("_Color_Skin", Colour.Hex(0xf0c8a4));
        var (one, other) = (new SceneObject("One").Add<MeshRenderer>(), new SceneObject("Other").Add<MeshRenderer>());
        (one.SharedMaterial, other.SharedMaterial) = (shared, shared);

        // Reading Material gives this renderer its own copy and puts it in the place of the shared
        // one. A second read must return that same copy, or the change made here would be lost.
        one.Material.Set("_Color_Skin", Colour.Black);
        Assert.NotSame(shared, one.SharedMaterial);
        Assert.Same(one.Material, one.SharedMaterial);
        Assert.Same(shared, other.SharedMaterial);
        Assert.Equal(Colour.Hex(0xf0c8a4), other.SharedMaterial!.GetColour("_Color_Skin"));
    }

    [Fact]
    public void ProbesAddUpLightFromWhereItComes()
    {
        var light = new SphereLight();
        light.AddAmbient(new(.2f, .2f, .2f));
        Assert.Equal(.2f, light.On(Vector3.UnitX).R, .001f);
        light.AddDirectional(Vector3.UnitY, new(1, .5f, 0), 2);
        var (above, below) = (light.On(Vector3.UnitY), light.On(-Vector3.UnitY));
        // Red gets the most of the directional light and blue none, so blue stays near the ambient
        // .2. The side facing away must stay near .2 as well.
        Assert.True(above.R > 1.5f && above.R > above.G && above.G > above.B);
        Assert.InRange(below.R, .1f, .4f);
        light.Clear();
        Assert.Equal(0, light.On(Vector3.UnitY).R);
    }

    [Fact]
    public void AMeshKnowsItsBoundsOnlyAfterTheyWereWorkedOut()
    {
        using var world = World.Start();
        var mesh = new Mesh();
        mesh.SetCorners([At(-1, 0, 0), At(1, 0, 2), At(0, 1, 0)]);
        Assert.Equal(default, mesh.Bounds);
        mesh.RecomputeBounds();
        var decal = new SceneObject("Decal").Add<DecalRenderer>(decal => decal.SharedMesh = mesh);
        decal.Transform.Position = At(10, 0, 0);
        decal.Transform.Rotation = Euler(0, 90, 0);
        // The corners span a box with its middle at (0, .5, 1). A quarter turn about y swings that
        // 1 from z to x, which gives 10 + 1 = 11.
        Assert.Equal(At(11, .5f, 0).X, decal.Bounds.Middle.X, .001f);
        Assert.Equal(1, decal.Bounds.Extents.X, .001f);
        mesh.Clear();
        Assert.Equal(0, mesh.Corners.Length + mesh.Order.Length);
    }
}
