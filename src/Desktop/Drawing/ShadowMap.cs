using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>
/// A depth texture of the world as seen from the sun. Things lie in shadow if they are further from the sun than the depth in the texture.
/// </summary>
/// <param name="size">Width and height in pixels. Null follows the quality setting.</param>
sealed class ShadowMap(int? size = null)
{
    const int Slot = 5;
    const float Far = 40;

    uint _buffer, _map;

    /// <summary>Width and height of the map in pixels.</summary>
    public int Pixels { get; private set; }

    /// <summary>Creates the map, or replaces it if the quality setting has changed.</summary>
    void Fit(int pixels)
    {
        if (pixels == Pixels)
            return;
        // Unloading the old map also closes the current render target, which is opened again at the end.
        uint target = Rlgl.GetActiveFramebuffer();
        if (Pixels > 0)
        {
            Rlgl.UnloadFramebuffer(_buffer);
            Rlgl.UnloadTexture(_map);
        }
        Pixels = pixels;
        _buffer = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(_buffer);
        _map = Chip.DepthTexture(Pixels);
        Rlgl.FramebufferAttach(_buffer, _map, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.EnableFramebuffer(target);
    }

    /// <summary>
    /// Returns the matrix that converts positions in the world to positions on the map. The map follows the camera only in steps of whole
    /// map pixels, so that the edges of shadows don't flicker while the camera moves.
    /// </summary>
    public Matrix4x4 Look(in View view, Mood mood)
    {
        Fit(size ?? (Quality.Level > 1 ? 3072 : 2048));
        var way = Vector3.Normalize(mood.Direction);
        var up = MathF.Abs(way.Y) > .99f ? Vector3.UnitZ : Vector3.UnitY;
        var side = Vector3.Normalize(Vector3.Cross(way, up));
        up = Vector3.Cross(side, way);

        // Centres the map where the camera looks at the ground. If that is too far away, a nearer point on the line of sight is used.
        float down = view.Forward.Y < -.05f ? view.Eye.Y / -view.Forward.Y : float.MaxValue;
        var middle = view.Eye + view.Forward * Math.Clamp(down, 0, mood.ShadowWidth);
        float pixel = mood.ShadowWidth / Pixels, half = mood.ShadowWidth / 2;
        float x = MathF.Round(Vector3.Dot(middle, side) / pixel) * pixel, y = MathF.Round(Vector3.Dot(middle, up) / pixel) * pixel;
        // Rounds the map's depth to whole units, so that shadows don't flicker while the camera moves.
        float depth = MathF.Round(Vector3.Dot(middle, way));
        return new(
            side.X / half, up.X / half, way.X / Far, 0,
            side.Y / half, up.Y / half, way.Y / Far, 0,
            side.Z / half, up.Z / half, way.Z / Far, 0,
            -x / half, -y / half, -depth / Far, 1);
    }

    public void Open()
    {
        Rlgl.EnableFramebuffer(_buffer);
        Rlgl.Viewport(0, 0, Pixels, Pixels);
        Rlgl.ClearScreenBuffers();
    }

    public void Bind(int place)
    {
        Rlgl.ActiveTextureSlot(Slot);
        Rlgl.EnableTexture(_map);
        ShaderProgram.Set(place, Slot);
        Rlgl.ActiveTextureSlot(0);
    }
}
