using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>The depth of the world as the sun sees it.</summary>
/// <param name="size">Of its sides, in pixels. None: as the player's quality wants.</param>
sealed class ShadowMap(int? size = null)
{
    const int Slot = 5;
    const float Far = 40;

    uint _buffer, _map;

    /// <summary>Its width and height.</summary>
    public int Pixels { get; private set; }

    /// <summary>Made anew only when the player asks for another quality.</summary>
    void Fit(int pixels)
    {
        if (pixels == Pixels)
            return;
        // Unloading the old one closes whatever target is open.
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
    /// From the world to the map. The map follows what the camera looks at in whole pixels of its own,
    /// so the edges of shadows stand still while the camera moves.
    /// </summary>
    public Matrix4x4 Look(in View view, Mood mood)
    {
        Fit(size ?? (Quality.Level > 1 ? 3072 : 2048));
        var way = Vector3.Normalize(mood.Direction);
        var up = MathF.Abs(way.Y) > .99f ? Vector3.UnitZ : Vector3.UnitY;
        var side = Vector3.Normalize(Vector3.Cross(way, up));
        up = Vector3.Cross(side, way);

        // Where the middle of the picture meets the ground, unless that is far away.
        float down = view.Forward.Y < -.05f ? view.Eye.Y / -view.Forward.Y : float.MaxValue;
        var middle = view.Eye + view.Forward * Math.Clamp(down, 0, mood.ShadowWidth);
        float pixel = mood.ShadowWidth / Pixels, half = mood.ShadowWidth / 2;
        float x = MathF.Round(Vector3.Dot(middle, side) / pixel) * pixel, y = MathF.Round(Vector3.Dot(middle, up) / pixel) * pixel;
        // Depth moves in whole units for the same reason.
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
