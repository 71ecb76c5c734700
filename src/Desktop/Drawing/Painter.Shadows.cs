using System.Runtime.InteropServices;
using Raylib_cs;

namespace Desktop.Drawing;

// Draws the shadow map. The world's map is only drawn again if something in it may have changed.
sealed partial class Painter
{
    /// <summary>
    /// Hash of the view from the sun and of all meshes in the world's current shadow map. Null if the map has to be drawn again.
    /// </summary>
    int? _castFrom;

    /// <summary>
    /// Matrices of the things in the world's current shadow map, except for the scenery. Outdated while <see cref="_castFrom"/> is null.
    /// </summary>
    readonly List<Matrix4x4> _castPlaces = new(256);

    void DrawShadows(ShadowMap shadows)
    {
        var grain = new Grain(default, Vector3.Normalize(_mood.Direction), _mood.ShadowWidth / shadows.Pixels * ShadowGrain, 0);
        _scenery?.FindCasters(_shadowed, _shading, grain, _view.Layers, _runs);
        if (shadows == _worldShadows && AreShadowsAsTheyWere() && !Display.DrawsAll)
        {
            _runs.Clear();
            return;
        }
        uint target = Rlgl.GetActiveFramebuffer();
        shadows.Open();
        DrawShadows(_jointedCaster);
        DrawShadows(_rigidCaster);
        SetPlace(_rigidCaster.Joints, Matrix4x4.Identity);
        DrawRuns();
        Rlgl.EnableFramebuffer(target);
    }

    void DrawShadows(Caster caster)
    {
        caster.Program.Use();
        ShaderProgram.Set(caster.Seen, _shadowSeen);
        foreach (ref readonly var solid in CollectionsMarshal.AsSpan(_solids))
        {
            if (solid.Joints is not null == (caster == _jointedCaster) && Casts(solid))
            {
                SetJoints(caster.Joints, solid);
                solid.Mesh.Draw();
            }
        }
    }

    bool Casts(in Solid solid) => solid is { Shadows: not ShadowMode.Off, Look: { Opacity: > .3f, Adds: false } } && Shades(solid.Low, solid.High);

    /// <summary>
    /// Returns whether the world's shadow map is still valid. It isn't if a figure casts a shadow, if the map covers another area, if other
    /// things cast shadows than before, or if one of them has moved by at least half a pixel of the map.
    /// </summary>
    bool AreShadowsAsTheyWere()
    {
        var from = new HashCode();
        from.Add((_shadowSeen, _worldShadows.Pixels));
        float moved = 0;
        int things = 0;
        foreach (ref readonly var solid in CollectionsMarshal.AsSpan(_solids))
        {
            if (!Casts(solid))
                continue;
            if (solid.Joints is not null)
            {
                _castFrom = null;
                return false;
            }
            from.Add(solid.Mesh);
            if (things < _castPlaces.Count)
                moved = MathF.Max(moved, Moved(solid, _castPlaces[things++]));
        }
        foreach (var run in _runs)
            from.Add(run);
        int now = from.ToHashCode();
        if (now == _castFrom && moved < _mood.ShadowWidth / _worldShadows.Pixels / 2)
            return true;
        _castFrom = now;
        _castPlaces.Clear();
        foreach (ref readonly var solid in CollectionsMarshal.AsSpan(_solids))
        {
            if (Casts(solid))
                _castPlaces.Add(solid.Place);
        }
        return false;
    }

    /// <summary>Returns the largest distance, in units, by which a corner of a thing's bounds has moved.</summary>
    static float Moved(in Solid solid, in Matrix4x4 before)
    {
        if (!Matrix4x4.Invert(solid.Place, out var back))
            return float.MaxValue;
        var (way, most) = (back * before, 0f);
        for (int i = 0; i < 8; i++)
        {
            var corner = At(((i & 1) == 0 ? solid.Low : solid.High).X, ((i & 2) == 0 ? solid.Low : solid.High).Y, (i < 4 ? solid.Low : solid.High).Z);
            most = MathF.Max(most, Vector3.Distance(corner, Vector3.Transform(corner, way)));
        }
        return most;
    }
}
