using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>
/// Draws the world into the window. At the lowest quality, the world is drawn smaller and then enlarged. Otherwise, edges are smoothed: by
/// the graphics chip, or by a shader if there is no chip.
/// </summary>
sealed class Finisher
{
    /// <summary>Width and height of the world's picture at the lowest quality, as a share of the window's size.</summary>
    const float Small = .6f;

    const string VertexCode = """
        out vec2 place;

        void main() {
            place = vec2(gl_VertexID == 1 ? 2.0 : 0.0, gl_VertexID == 2 ? 2.0 : 0.0);
            gl_Position = vec4(place * 2.0 - 1.0, 0, 1);
        }
        """;

    /// <summary>Shader that smooths edges. Where light and dark meet, a pixel is mixed with its neighbours along the edge.</summary>
    const string Smoothing = """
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

    const string Enlarging = """
        in vec2 place;
        uniform sampler2D picture;
        out vec4 result;

        void main() { result = vec4(texture(picture, place).rgb, 1); }
        """;

    readonly ShaderProgram _smoothing = new(VertexCode, Smoothing), _enlarging = new(VertexCode, Enlarging);
    readonly int _pixel;
    readonly uint _array = Rlgl.LoadVertexArray();
    RenderTexture2D _target;

    public Finisher() => _pixel = _smoothing.Find("pixel");

    /// <summary>Draws the world into the whole window. The size is that of the window, in pixels.</summary>
    public void Draw(Stage stage, int width, int height)
    {
        bool isSmall = Quality.Level == 0;
        if (!isSmall && Display.HasGraphicsChip)
        {
            Raylib.ClearBackground(Color.Black);
            stage.Draw(width, height);
            return;
        }
        if (isSmall)
            (width, height) = ((int)MathF.Ceiling(width * Small), (int)MathF.Ceiling(height * Small));
        Fit(width, height);
        Raylib.BeginTextureMode(_target);
        Raylib.ClearBackground(Color.Black);
        stage.Draw(width, height);
        Raylib.EndTextureMode();

        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        (isSmall ? _enlarging : _smoothing).Use();
        if (!isSmall)
            ShaderProgram.Set(_pixel, new Vector2(1f / width, 1f / height));
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(_target.Texture.Id);
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.DisableVertexArray();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
        Chip.HandOver();
    }

    void Fit(int width, int height)
    {
        if (_target.Texture.Width == width && _target.Texture.Height == height)
            return;
        if (_target.Id != 0)
            Raylib.UnloadRenderTexture(_target);
        _target = Raylib.LoadRenderTexture(width, height);
        Raylib.SetTextureFilter(_target.Texture, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(_target.Texture, TextureWrap.Clamp);
    }
}
