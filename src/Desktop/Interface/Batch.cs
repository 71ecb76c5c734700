using System.Runtime.InteropServices;
using Desktop.Drawing;
using Raylib_cs;

namespace Desktop.Interface;

/// <summary>
/// Everything flat is a rectangle, and the pixel works out what it sees of it: a plain field, a rounded box, a soft glow, a letter or a
/// picture. So a whole screen needs one draw call, and one more wherever a mask or a foreign picture begins or ends.
/// </summary>
sealed unsafe class Batch
{
    public enum Kind : byte { Box, Glow, Ink, Picture }

    /// <summary>
    /// Place in pixels, y down. For boxes and glows, the picture place is measured in pixels from the middle and the box holds half its size,
    /// its radius and the softness of its edge. For ink the box holds where the edge lies and how fast the distance grows.
    /// Colours are multiplied with their cover already; colour without cover adds light.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    public record struct Point(Vector2 Place, Vector2 Picture, Vector4 Box, uint Colour, uint Way)
    {
        public const int Bytes = 40;

        public static Point Between(in Point a, in Point b, float share) => new(
            Vector2.Lerp(a.Place, b.Place, share), Vector2.Lerp(a.Picture, b.Picture, share), a.Box, Mix(a.Colour, b.Colour, share), a.Way);

        static uint Mix(uint a, uint b, float share)
        {
            uint mixed = 0;
            for (int shift = 0; shift < 32; shift += 8)
                mixed |= (uint)MathF.Round(float.Lerp(a >> shift & 255, b >> shift & 255, share)) << shift;
            return mixed;
        }
    }

    readonly record struct Stretch(int First, Area Clip, uint Picture);

    const int Room = 1 << 16;

    const string VertexCode = """
        layout(location = 0) in vec2 cornerPlace;
        layout(location = 1) in vec2 cornerPicture;
        layout(location = 2) in vec4 cornerBox;
        layout(location = 3) in vec4 cornerColour;
        layout(location = 4) in vec4 cornerWay;
        uniform vec2 window;
        out vec2 picturePlace;
        out vec4 colour;
        flat out vec4 box;
        flat out vec4 way;

        void main() {
            gl_Position = vec4(cornerPlace.x / window.x * 2 - 1, 1 - cornerPlace.y / window.y * 2, 0, 1);
            picturePlace = cornerPicture;
            colour = cornerColour;
            box = cornerBox;
            way = cornerWay;
        }
        """;

    const string FragmentCode = """
        in vec2 picturePlace;
        in vec4 colour;
        flat in vec4 box;
        flat in vec4 way;
        uniform sampler2D ink;
        uniform sampler2D picture;
        out vec4 result;

        void main() {
            int kind = int(way.x * 255 + .5);
            if (kind == 0) {
                vec2 beyond = abs(picturePlace) - box.xy + box.z;
                float distance = length(max(beyond, 0)) + min(max(beyond.x, beyond.y), 0) - box.z;
                result = colour * clamp(.5 - distance / box.w, 0, 1);
            } else if (kind == 1) {
                float near = clamp(1 - length(picturePlace / box.xy), 0, 1);
                result = colour * (near * near * (3 - 2 * near));
            } else if (kind == 2) {
                result = colour * clamp((texture(ink, picturePlace).r - box.x) * box.y + .5, 0, 1);
            } else {
                result = colour * texture(picture, picturePlace);
            }
            result.rgb = mix(result.rgb, vec3(dot(result.rgb, vec3(.3, .59, .11))), way.y);
        }
        """;

    readonly ShaderProgram _program = new(VertexCode, FragmentCode);
    readonly int _window, _ink, _picture;
    uint _array, _points;
    readonly List<Point> _all = new(Room);
    readonly List<Stretch> _stretches = [];
    int _room;

    public Batch()
    {
        (_window, _ink, _picture) = (_program.Find("window"), _program.Find("ink"), _program.Find("picture"));
        MakeRoom(Room);
    }

    public int Count => _all.Count;

    public int DrawCalls => _stretches.Count;

    /// <summary>What follows is only seen here, in pixels with y down, and its pictures come from this texture.</summary>
    public void Continue(Area clip, uint picture)
    {
        if (_stretches.Count > 0 && _stretches[^1] is var last && last.Clip == clip && last.Picture == picture)
            return;
        if (_stretches.Count > 0 && _stretches[^1].First == _all.Count)
            _stretches.RemoveAt(_stretches.Count - 1);
        _stretches.Add(new(_all.Count, clip, picture));
    }

    /// <summary>Four corners, one after the other around the rectangle.</summary>
    public void Add(in Point a, in Point b, in Point c, in Point d)
    {
        _all.Add(a);
        _all.Add(b);
        _all.Add(c);
        _all.Add(a);
        _all.Add(c);
        _all.Add(d);
    }

    /// <summary>Any part of a rectangle that bends outwards everywhere.</summary>
    public void Add(ReadOnlySpan<Point> corners)
    {
        for (int i = 2; i < corners.Length; i++)
        {
            _all.Add(corners[0]);
            _all.Add(corners[i - 1]);
            _all.Add(corners[i]);
        }
    }

    /// <summary>Draws all into the open target and forgets it.</summary>
    public void Draw(int width, int height, uint ink)
    {
        if (_all.Count > 0)
        {
            Begin(width, height, ink);
            for (int i = 0; i < _stretches.Count; i++)
                Draw(_stretches[i], i + 1 < _stretches.Count ? _stretches[i + 1].First : _all.Count, width, height);
            Rlgl.DisableScissorTest();
            Rlgl.DisableVertexArray();
            Rlgl.ActiveTextureSlot(1);
            Rlgl.DisableTexture();
            Rlgl.ActiveTextureSlot(0);
            Rlgl.DisableTexture();
            Rlgl.DisableShader();
            Raylib.EndBlendMode();
            Rlgl.EnableBackfaceCulling();
        }
        Clear();
    }

    public void Clear()
    {
        _all.Clear();
        _stretches.Clear();
    }

    void Begin(int width, int height, uint ink)
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Raylib.BeginBlendMode(BlendMode.AlphaPremultiply);
        _program.Use();
        ShaderProgram.Set(_window, new Vector2(width, height));
        ShaderProgram.Set(_ink, 0);
        ShaderProgram.Set(_picture, 1);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(ink);
        MakeRoom(_all.Count);
        Rlgl.EnableVertexArray(_array);
        fixed (Point* first = CollectionsMarshal.AsSpan(_all))
            Rlgl.UpdateVertexBuffer(_points, first, _all.Count * Point.Bytes, 0);
    }

    /// <summary>The buffer only ever grows, to twice its size.</summary>
    void MakeRoom(int points)
    {
        if (points <= _room)
            return;
        if (_room > 0)
        {
            Rlgl.UnloadVertexArray(_array);
            Rlgl.UnloadVertexBuffer(_points);
        }
        _room = Math.Max(points, _room * 2);
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        _points = Rlgl.LoadVertexBuffer(null, _room * Point.Bytes, true);
        Chip.Attribute(0, 2, Chip.Float, Point.Bytes, 0);
        Chip.Attribute(1, 2, Chip.Float, Point.Bytes, 8);
        Chip.Attribute(2, 4, Chip.Float, Point.Bytes, 16);
        Chip.Attribute(3, 4, Chip.Byte, Point.Bytes, 32);
        Chip.Attribute(4, 4, Chip.Byte, Point.Bytes, 36);
        Rlgl.DisableVertexArray();
    }

    static void Draw(in Stretch stretch, int end, int width, int height)
    {
        if (end == stretch.First)
            return;
        var seen = stretch.Clip.Overlap(new(0, 0, width, height));
        int left = (int)MathF.Round(seen.X), top = (int)MathF.Round(seen.Y);
        int right = (int)MathF.Round(seen.Right), low = (int)MathF.Round(seen.Top);
        if (right <= left || low <= top)
            return;
        Rlgl.EnableScissorTest();
        // The graphics side counts rows from below.
        Rlgl.Scissor(left, height - low, right - left, low - top);
        Rlgl.ActiveTextureSlot(1);
        Rlgl.EnableTexture(stretch.Picture);
        Rlgl.DrawVertexArray(stretch.First, end - stretch.First);
    }
}
