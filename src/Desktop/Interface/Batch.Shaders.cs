/*
 * Holds the GLSL for the interface's faces and wraps it in one program per kind of face. The
 * programs share both sources and differ only in the flags passed when they are built, which
 * choose a branch in the shaders. The batch's draw step picks a brush and calls Use before it
 * issues vertices, whose layout must match the attribute locations here.
 */
using Desktop.Drawing;

namespace Desktop.Interface;

sealed partial class Batch
{
    /// <summary>
    /// Shader function that takes away colour. It is called per vertex, except for images, whose colours are only known per pixel.
    /// </summary>
    const string Greying = """
        vec4 greyed(vec4 colour, float share) { return vec4(mix(colour.rgb, vec3(dot(colour.rgb, vec3(.3, .59, .11))), share), colour.a); }
        """ + "\n";

    /// <summary>
    /// Pixel rows count down but clip space points up, so y is flipped: in a window 800 wide and
    /// 600 high, (200, 0) becomes (-0.5, 1). Flat outputs take one corner's value for a whole
    /// triangle, so a face's corners must agree on them.
    /// </summary>
    const string VertexCode = Greying + """
        layout(location = 0) in vec2 cornerPlace;
        layout(location = 1) in vec2 cornerPicture;
        layout(location = 2) in vec4 cornerBox;
        layout(location = 3) in vec4 cornerColour;
        layout(location = 4) in vec4 cornerWay;
        uniform vec2 window;
        noperspective out vec2 picturePlace;
        noperspective out vec4 colour;
        flat out vec4 box;
        flat out float grey;

        void main() {
            gl_Position = vec4(cornerPlace.x / window.x * 2 - 1, 1 - cornerPlace.y / window.y * 2, 0, 1);
            picturePlace = cornerPicture;
            grey = cornerWay.y;
            colour = PICTURE || STAMP ? cornerColour : greyed(cornerColour, grey);
            box = cornerBox;
        }
        """;

    /// <summary>
    /// For a box with half width 50, half height 20, radius 8 and softness 1, the point (50, 0)
    /// gives distance 0 and half coverage; (49, 0) gives -1 and full coverage. Wash and Solid reach
    /// the last branch.
    /// </summary>
    const string FragmentCode = Greying + """
        noperspective in vec2 picturePlace;
        noperspective in vec4 colour;
        flat in vec4 box;
        flat in float grey;
        uniform sampler2D ink;
        uniform sampler2D picture;
        out vec4 result;

        void main() {
            if (BOX) {
                vec2 beyond = abs(picturePlace) - box.xy + box.z;
                float distance = length(max(beyond, 0)) + min(max(beyond.x, beyond.y), 0) - box.z;
                result = colour * clamp(.5 - distance / box.w, 0, 1);
            } else if (GLOW) {
                float near = clamp(1 - length(picturePlace / box.xy), 0, 1);
                result = colour * (near * near * (3 - 2 * near));
            } else if (INK) {
                result = colour * clamp((texture(ink, picturePlace).r - box.x) * box.y + .5, 0, 1);
            } else if (PICTURE) {
                result = colour * texture(picture, picturePlace);
            } else if (STAMP) {
                result = colour * texelFetch(picture, ivec2(picturePlace), 0);
            } else {
                result = colour;
            }
            if (PICTURE || STAMP)
                result = greyed(result, grey);
        }
        """;

    /// <summary>The shader program for one <see cref="Kind"/>.</summary>
    sealed class Brush
    {
        readonly ShaderProgram _program;
        readonly int _window;
        /// <summary>
        /// Size last uploaded to this program; uniforms keep their values per program.
        /// </summary>
        Vector2 _size;

        public Brush(Kind only)
        {
            // The shaders test these upper-case names, so renaming a Kind member means changing
            // them too.
            _program = new(VertexCode, FragmentCode, [.. Enum.GetValues<Kind>().Select(kind => (kind.ToString().ToUpperInvariant(), kind == only))]);
            _window = _program.Find("window");
            _program.Use();
            // Slots 0 and 1 match those that Begin selects.
            ShaderProgram.Set(_program.Find("ink"), 0);
            ShaderProgram.Set(_program.Find("picture"), 1);
        }

        /// <summary>Switches to this program. <paramref name="size"/> is the size of the open render target in pixels.</summary>
        public void Use(Vector2 size)
        {
            _program.Use();
            if (_size != size)
                ShaderProgram.Set(_window, _size = size);
        }
    }
}
