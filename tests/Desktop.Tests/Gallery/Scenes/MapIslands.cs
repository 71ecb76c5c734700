using Game;

namespace Desktop.Tests;

/// <summary>The islands of the map one after the other, with the landmarks of their dungeons.</summary>
public sealed class MapIslands : Exhibit
{
    Camera _camera;

    public override float[] Moments => [.. Islands.All.Select(static (_, index) => index + .5f)];

    public override void Build()
    {
        _camera = Look(default, Vector3.UnitZ, 37.6f);
        _camera.Object.Tag = "MainCamera";
        Thing("Archipelago").Add<Archipelago>();
    }

    public override void Move(float time)
    {
        var middle = Islands.All[(int)time % Islands.All.Length].Middle;
        _camera.Transform.Position = middle + new Vector3(0, 28, 22.7f);
        _camera.Transform.LookAt(middle);
    }
}
