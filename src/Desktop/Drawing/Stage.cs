using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>
/// Draws the world that the engine's components describe. Each frame begins with <see cref="Prepare"/>. Then comes
/// <see cref="Draw(int, int)"/>, or <see cref="KeepUp"/> if the interface hides the world. Needs an open window.
/// </summary>
public sealed partial class Stage
{
    readonly Painter _painter;
    readonly EffectPainter _effects;
    readonly Letters _letters = new();
    readonly Scenery _scenery = new();

    /// <summary>Shader for plain colours. Raylib's own shader is slower, because it reads a white texture for every pixel.</summary>
    readonly Raylib_cs.Shader _plain = Raylib.LoadShaderFromMemory(null, """
        #version 330
        in vec4 fragColor;
        out vec4 result;

        void main() { result = fragColor; }
        """);

    public Stage()
    {
        GpuMesh.ForgetAll();
        _painter = new(new LookAtlas(), _letters);
        _effects = new(_painter, _letters);
        Studio = new(_painter);
        Photographer.Drawer = Draw;
        Photographer.Reader = Textures.Read;
    }

    /// <summary>Renders icons and portraits of models.</summary>
    public Studio Studio { get; }

    /// <summary>Textures into which cameras draw, to be shown as images of the interface.</summary>
    public RenderTextures Textures { get; } = new();

    /// <summary>Draws the view of every active camera that has a texture. Must not be called while a render target is open.</summary>
    public void Prepare()
    {
        GpuMesh.FreeAbandoned();
        Studio.NextFrame();
        for (int i = 0; i < Camera.All.Count; i++)
        {
            if (Camera.All[i].Target is not null)
                Draw(Camera.All[i]);
        }
    }

    /// <summary>
    /// Draws the views of all cameras without a texture into the open render target. The size is that of the target, in pixels.
    /// </summary>
    public void Draw(int width, int height)
    {
        bool isFirst = true;
        for (int i = 0; i < Camera.All.Count; i++)
        {
            var camera = Camera.All[i];
            if (camera.Target is not null)
                continue;
            var area = camera.Viewport;
            Draw(camera, (int)(area.X * width), (int)(area.Y * height), (int)(area.Width * width), (int)(area.Height * height),
                (width, height), isFirst);
            isFirst = false;
        }
        if (PostVolume.All is { Count: > 0 } volumes && volumes[^1].Profile is { } profile)
            Flat(0, 0, width, height, height, profile, BackdropPainter.Draw);
    }

    /// <summary>Draws the view of a camera into the camera's texture.</summary>
    public void Draw(Camera camera)
    {
        if (camera.Target is not { } target)
            throw new ArgumentException($"{camera.Object.Path} has no texture to draw into.");
        var texture = Textures.Open(target);
        var (width, height) = (texture.Texture.Width, texture.Texture.Height);
        Draw(camera, 0, 0, width, height, (width, height), isFirst: true);
        Textures.Close();
    }

    void Draw(Camera camera, int x, int y, int width, int height, (int width, int height) target, bool isFirst)
    {
        if (width <= 0 || height <= 0)
            return;
        var view = ViewOf(camera);
        var mood = MoodFor(view.Layers);
        if (camera.Background is null && mood.Backdrop is { } backdrop && !BackdropPainter.IsPlain(backdrop))
            Flat(x, y, width, height, target.height, backdrop, BackdropPainter.Draw);
        else if ((camera.Background ?? mood.Backdrop?.Top ?? mood.FogColour) is { A: > 0 } plain)
            Fill(x, y, width, height, target, plain);
        if (!isFirst)
            ForgetDepth();

        _painter.Begin(view, (float)width / height, mood, _scenery);
        GatherLights(view.Layers);
        GatherThings(view.Layers);
        GatherParticles(view.Layers);
        _scenery.Update(view);
        _painter.Finish(x, y, width, height);
        Rlgl.Viewport(0, 0, target.width, target.height);
    }

    static View ViewOf(Camera camera) => new(camera.Transform.Position, camera.Transform.Forward, camera.Transform.Up)
    {
        Lens = camera.FieldOfView,
        Height = camera.IsOrthographic ? camera.OrthographicSize * 2 : 0,
        Near = camera.Near,
        Far = camera.Far,
        Layers = camera.CullingMask,
    };

    /// <summary>
    /// Fills an area with one colour. If the colour is opaque and the area is the whole target, the target is cleared instead, which is
    /// much faster than painting every pixel.
    /// </summary>
    void Fill(int x, int y, int width, int height, (int width, int height) target, Colour plain)
    {
        if (plain.A < 1 || (width, height) != target)
        {
            Flat(x, y, width, height, target.height, plain, BackdropPainter.Draw);
            return;
        }
        var (red, green, blue, cover) = plain.ToBytes();
        Raylib.ClearBackground(new(red, green, blue, cover));
    }

    /// <summary>
    /// Draws something two-dimensional into an area. <paramref name="paint"/> gets the size of the area, and can draw as if the area were
    /// the whole target.
    /// </summary>
    void Flat<T>(int x, int y, int width, int height, int targetHeight, T what, Action<T, int, int> paint)
    {
        int top = targetHeight - y - height;
        Rlgl.PushMatrix();
        Rlgl.Translatef(x, top, 0);
        Raylib.BeginScissorMode(x, top, width, height);
        Raylib.BeginShaderMode(_plain);
        paint(what, width, height);
        Raylib.EndShaderMode();
        Raylib.EndScissorMode();
        Rlgl.PopMatrix();
    }

    /// <summary>
    /// Clears the depth but keeps the colours. Otherwise, things that an earlier camera has drawn would hide what this camera sees.
    /// </summary>
    static void ForgetDepth()
    {
        Rlgl.ColorMask(false, false, false, false);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }

    /// <summary>Returns the mood of the visible sun that was enabled last, or the mood of a dungeon if there is none.</summary>
    static Mood MoodFor(int layers)
    {
        for (int i = Light.All.Count - 1; i >= 0; i--)
        {
            if (Light.All[i] is Sunlight sun && Layers.Contains(layers, sun.Object.Layer))
                return sun.Mood;
        }
        return Mood.Dungeon;
    }

    void GatherLights(int layers)
    {
        for (int i = 0; i < Light.All.Count; i++)
        {
            var light = Light.All[i];
            if (light is Sunlight || !Layers.Contains(layers, light.Object.Layer))
                continue;
            var place = light.Transform.Position;
            float flicker = 1;
            if (light is Lamp lamp)
            {
                flicker -= lamp.Flicker * .22f * FlickerAt(Clock.Time, place);
                if (lamp.Halo.A > 0)
                {
                    var halo = place + Vector3.Normalize(_painter.View.Eye - place) * lamp.HaloNearer;
                    _effects.Glow(halo, lamp.HaloSize * (.85f + .15f * light.Intensity * flicker), lamp.Halo with { A = lamp.Halo.A * .52f });
                    _effects.Glow(halo, lamp.HaloSize * .32f, lamp.Halo);
                }
            }
            var colour = light.Colour.ToVector3() * light.Intensity;
            if (light is Spotlight spot)
                _painter.Spot(place, spot.Transform.Forward, spot.Angle, colour, spot.Range);
            else
                _painter.Lamp(place, colour, light.Range, flicker);
        }
    }

    /// <summary>
    /// Returns a value between 0 and 1 that flickers with the time. The position shifts the flickering, so that lamps don't flicker in
    /// step.
    /// </summary>
    static float FlickerAt(double time, Vector3 place)
    {
        double start = place.X * 2.3 + place.Z * 3.1;
        return (float)(.5 + .22 * Math.Sin(time * 7.3 + start) + .17 * Math.Sin(time * 12.9 + start * 2) + .11 * Math.Sin(time * 23.1 + start * 3));
    }

    void GatherThings(int layers)
    {
        for (int i = 0; i < Renderer.All.Count; i++)
        {
            var renderer = Renderer.All[i];
            // Registers all things that never move, including those on layers that this camera doesn't see. They can then be merged before
            // another camera shows them.
            if (renderer is MeshRenderer { IsStill: true } still)
            {
                _scenery.Keep(still);
                if (still.SharedMaterial is not { IsPlain: false })
                    continue;
            }
            if (!Layers.Contains(layers, renderer.Object.Layer))
                continue;
            switch (renderer)
            {
                case FigureRenderer { Shape: { } shape } figure:
                    Add(figure, Packed.Of(shape));
                    break;
                case MeshRenderer { Shape: { Triangles: > 0 } shape } thing:
                    _painter.Add(Packed.Of(shape), thing.Transform.Matrix, LookOf(thing), thing.Shadows);
                    break;
                case Glow glow:
                    _effects.Glow(glow.Transform.Position + _painter.View.Ahead * glow.Behind, glow.Size, glow.Colour);
                    break;
                case Patch patch:
                    _effects.Patch(patch.Transform.Position, patch.Size, patch.Colour);
                    break;
                case BarRenderer bar:
                    _effects.Bar(bar);
                    break;
                case TextMesh text:
                    _effects.Text(text);
                    break;
                case TrailRenderer trail:
                    _effects.Trail(trail);
                    break;
                case LineRenderer line:
                    _effects.Line(line);
                    break;
                case DecalRenderer decal:
                    _effects.Decal(decal);
                    break;
            }
        }
    }

    /// <summary>Adds a figure if the figure or its shadow may be visible. Only then is its pose calculated, which takes time.</summary>
    void Add(FigureRenderer figure, Packed shape)
    {
        const float WidestFigure = 4, ProbeShare = .14f;
        if (!_painter.MayShow(figure.Transform.Position, WidestFigure))
            return;
        var look = LookOf(figure);
        // Large enemies flash less when they are hit. A boss is hit so often that he would otherwise look pale.
        float size = MathF.Max(figure.Transform.Scale.X, 1);
        look.Flash /= size * size;
        if (LightingData.Probes is { } probes)
            look.Fill = new(Vector3.Max(probes.On(figure.Transform.Position, -_painter.View.Forward), Vector3.Zero), ProbeShare);
        _painter.Add(shape, figure.Joints, look, figure.Shadows);
    }

    void GatherParticles(int layers)
    {
        for (int i = 0; i < ParticleSystem.Active.Count; i++)
        {
            var system = ParticleSystem.Active[i];
            // Particles of the interface are drawn with the interface.
            if (system is not null && system.Transform is not RectTransform && Layers.Contains(layers, system.Object.Layer))
                _effects.Particles(system);
        }
    }

    static Look LookOf(Renderer renderer)
    {
        var look = new Look();
        if (renderer.SharedMaterial is not { } material)
            return look;
        if (material.TryGet("_StatusColor", out Colour status))
            look.Status = status;
        if (material.TryGet("_Color", out Colour wash))
            look.Wash = wash;
        if (material.TryGet("_Opacity", out float opacity))
            look.Opacity = opacity;
        look.Flash = material.GetFloat("_FresnelPower");
        look.Grey = material.GetFloat("_Grey");
        look.Adds = material.Shader == Engine.Shader.Glowing;
        look.Bright = look.Adds || material.Shader == Engine.Shader.Unlit ? 1 : 0;
        return look;
    }
}
