using Desktop.Drawing;

namespace Desktop.Interface;

sealed partial class Batch
{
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
            int kind = BOX ? 0 : GLOW ? 1 : INK ? 2 : PICTURE ? 3 : int(way.x * 255 + .5);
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

    /// <summary>A program, and where its values are.</summary>
    sealed class Brush
    {
        readonly ShaderProgram _program;
        readonly int _window, _ink, _picture;

        /// <param name="only">The one kind that it can draw. None: all of them.</param>
        public Brush(Kind? only)
        {
            _program = new(VertexCode, FragmentCode, [.. Enum.GetValues<Kind>().Select(kind => (kind.ToString().ToUpperInvariant(), kind == only))]);
            (_window, _ink, _picture) = (_program.Find("window"), _program.Find("ink"), _program.Find("picture"));
        }

        public void Fit(int width, int height)
        {
            Use();
            ShaderProgram.Set(_window, new Vector2(width, height));
            ShaderProgram.Set(_ink, 0);
            ShaderProgram.Set(_picture, 1);
        }

        public void Use() => _program.Use();
    }
}
