using System.Runtime.InteropServices;
using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>Collects small flat things that share a texture, such as sparks, rings and letters, and draws all of them at once.</summary>
sealed unsafe class Sheet
{
    const int MostQuads = 16384;

    const string VertexCode = """
        layout(location = 0) in vec3 cornerPlace;
        layout(location = 1) in vec2 cornerPicture;
        layout(location = 2) in vec4 cornerColour;
        layout(location = 3) in float cornerCover;
        uniform mat4 seen;
        out vec2 picturePlace;
        out vec4 colour;
        out float cover;

        void main() {
            gl_Position = seen * vec4(cornerPlace, 1);
            picturePlace = cornerPicture;
            colour = cornerColour;
            cover = cornerCover;
        }
        """;

    /// <summary>
    /// Fragment shader. With a cover of 0, a thing only adds its light to what is behind, so glowing and solid things can be drawn
    /// together.
    /// </summary>
    const string FragmentCode = """
        in vec2 picturePlace;
        in vec4 colour;
        in float cover;
        uniform sampler2D picture;
        out vec4 result;

        void main() {
            vec4 look = texture(picture, picturePlace) * colour;
            result = vec4(look.rgb * look.a, look.a * cover);
        }
        """;

    [StructLayout(LayoutKind.Sequential, Pack = 4)]
    record struct Point(Vector3 Place, Vector2 Picture, uint Colour, float Cover)
    {
        public const int Size = 28;
    }

    readonly ShaderProgram _program = new(VertexCode, FragmentCode);
    readonly int _seen, _picture;
    readonly uint _array = Rlgl.LoadVertexArray(), _texture;
    uint _points, _order;
    Point[] _all;
    int _count;

    /// <param name="quads">
    /// Number of quads for which there is room at the start. Must be a power of two. When the room is full, it is doubled, up to a limit.
    /// </param>
    public Sheet(uint texture, int quads = 256)
    {
        (_texture, _all) = (texture, new Point[quads * 4]);
        (_seen, _picture) = (_program.Find("seen"), _program.Find("picture"));
        MakeBuffers();
    }

    void MakeBuffers()
    {
        Rlgl.EnableVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_points);
        Rlgl.UnloadVertexBuffer(_order);
        _points = Rlgl.LoadVertexBuffer(null, _all.Length * Point.Size, true);
        Chip.Attribute(0, 3, Chip.Float, Point.Size, 0);
        Chip.Attribute(1, 2, Chip.Float, Point.Size, 12);
        Chip.Attribute(2, 4, Chip.Byte, Point.Size, 20);
        Chip.Attribute(3, 1, Chip.Float, Point.Size, 24);
        var order = new ushort[_all.Length / 4 * 6];
        for (int i = 0; i < _all.Length / 4; i++)
        {
            ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
            for (int j = 0; j < 6; j++)
                order[i * 6 + j] = (ushort)(i * 4 + corners[j]);
        }
        fixed (ushort* first = order)
            _order = Rlgl.LoadVertexBufferElement(first, order.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    /// <summary>Adds a rectangle. <paramref name="side"/> and <paramref name="up"/> lead from its middle to its edges.</summary>
    public void Add(Vector3 middle, Vector3 side, Vector3 up, in Cell cell, Colour colour, float cover)
    {
        uint paint = Corner.PackColour(colour);
        Add(middle - side - up, middle + side - up, middle + side + up, middle - side + up, cell, paint, paint, cover);
    }

    /// <summary>
    /// Adds a quad. The first two corners have one colour, the last two another. Ignored if the sheet is full.
    /// </summary>
    public void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 d, in Cell cell, uint near, uint far, float cover)
    {
        if (!MakeRoom())
            return;
        _all[_count++] = new(a, new(cell.Left, cell.Bottom), near, cover);
        _all[_count++] = new(b, new(cell.Right, cell.Bottom), near, cover);
        _all[_count++] = new(c, new(cell.Right, cell.Top), far, cover);
        _all[_count++] = new(d, new(cell.Left, cell.Top), far, cover);
    }

    /// <summary>Adds a triangle, with the positions of its corners in the texture. Ignored if the sheet is full.</summary>
    public void Add(Vector3 a, Vector3 b, Vector3 c, Vector2 pictureA, Vector2 pictureB, Vector2 pictureC, uint colour, float cover)
    {
        if (!MakeRoom())
            return;
        _all[_count++] = new(a, pictureA, colour, cover);
        _all[_count++] = new(b, pictureB, colour, cover);
        // The sheet only holds quads, so a triangle repeats its last corner.
        _all[_count++] = new(c, pictureC, colour, cover);
        _all[_count++] = new(c, pictureC, colour, cover);
    }

    bool MakeRoom()
    {
        if (_count == _all.Length && _count < MostQuads * 4)
        {
            Array.Resize(ref _all, _count * 2);
            MakeBuffers();
        }
        return _count < _all.Length;
    }

    /// <summary>Draws everything that was added and empties the sheet. The blend mode must be set to premultiplied alpha.</summary>
    public void Draw(in Matrix4x4 seen)
    {
        if (_count == 0)
            return;
        _program.Use();
        ShaderProgram.Set(_seen, seen);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(_texture);
        ShaderProgram.Set(_picture, 0);
        Rlgl.EnableVertexArray(_array);
        fixed (Point* first = _all)
            Rlgl.UpdateVertexBuffer(_points, first, _count * Point.Size, 0);
        Rlgl.DrawVertexArrayElements(0, _count / 4 * 6, null);
        _count = 0;
    }
}

/// <summary>A rectangle within a texture. Its edges are shares of the texture's size.</summary>
readonly record struct Cell(float Left, float Top, float Right, float Bottom)
{
    /// <summary>
    /// Converts a position in this rectangle to a position in the texture. (0, 0) is the lower left corner, (1, 1) the upper right one.
    /// </summary>
    public Vector2 At(Vector2 place) => new(float.Lerp(Left, Right, place.X), float.Lerp(Bottom, Top, place.Y));
}
