using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>
/// Smooths the steps of slanted edges after the world was drawn. Graphics chips take four samples of every pixel instead;
/// for a processor that draws alone that would double a frame, and this costs a fifth of it.
/// </summary>
sealed class EdgeSmoother
{
    const string VertexCode = """
        out vec2 place;

        void main() {
            place = vec2(gl_VertexID == 1 ? 2.0 : 0.0, gl_VertexID == 2 ? 2.0 : 0.0);
            gl_Position = vec4(place * 2.0 - 1.0, 0, 1);
        }
        """;

    /// <summary>
    /// Where light and dark meet, the pixel is mixed with its neighbours along the edge. Most pixels lie on no edge, and for them the plain
    /// pixels around are enough: a processor reads those much faster than places in between.
    /// </summary>
    const string FragmentCode = """
        in vec2 place;
        uniform sampler2D picture;
        uniform vec2 pixel;
        out vec4 result;

        float brightness(vec3 colour) { return dot(colour, vec3(0.3, 0.59, 0.11)); }
        float beside(int x, int y) { return brightness(texelFetch(picture, ivec2(gl_FragCoord.xy) + ivec2(x, y), 0).rgb); }

        void main() {
            vec3 colour = texelFetch(picture, ivec2(gl_FragCoord.xy), 0).rgb;
            float here = brightness(colour), a = beside(-1, -1), b = beside(1, -1), c = beside(-1, 1), d = beside(1, 1);
            float low = min(here, min(min(a, b), min(c, d))), high = max(here, max(max(a, b), max(c, d)));
            if (high - low > max(0.04, high * 0.11)) {
                vec2 way = vec2(c + d - a - b, a + c - b - d);
                float weak = 1.0 / (min(abs(way.x), abs(way.y)) + max((a + b + c + d) * 0.03, 0.008));
                way = clamp(way * weak, -8.0, 8.0) * pixel;
                vec3 near = (texture(picture, place - way / 6.0).rgb + texture(picture, place + way / 6.0).rgb) * 0.5;
                vec3 far = near * 0.5 + (texture(picture, place - way * 0.5).rgb + texture(picture, place + way * 0.5).rgb) * 0.25;
                float found = brightness(far);
                colour = found < low || found > high ? near : far;
            }
            result = vec4(colour, 1);
        }
        """;

    readonly ShaderProgram _program = new(VertexCode, FragmentCode);
    readonly int _picture, _pixel;
    readonly uint _array = Rlgl.LoadVertexArray();
    RenderTexture2D _target;

    public EdgeSmoother() => (_picture, _pixel) = (_program.Find("picture"), _program.Find("pixel"));

    /// <summary>What is drawn from now on is smoothed by <see cref="End"/>.</summary>
    public void Begin(int width, int height)
    {
        if (_target.Texture.Width != width || _target.Texture.Height != height)
        {
            if (_target.Id != 0)
                Raylib.UnloadRenderTexture(_target);
            _target = Raylib.LoadRenderTexture(width, height);
            Raylib.SetTextureFilter(_target.Texture, TextureFilter.Bilinear);
            Raylib.SetTextureWrap(_target.Texture, TextureWrap.Clamp);
        }
        Raylib.BeginTextureMode(_target);
        Raylib.ClearBackground(Color.Black);
    }

    /// <summary>Brings the picture into the window.</summary>
    public void End()
    {
        Raylib.EndTextureMode();
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        _program.Use();
        ShaderProgram.Set(_pixel, new Vector2(1f / _target.Texture.Width, 1f / _target.Texture.Height));
        ShaderProgram.Set(_picture, 0);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(_target.Texture.Id);
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.DisableVertexArray();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
    }
}
