namespace Desktop.Drawing;

// Sets the uniforms of the shaders: mood, look, lamps and positions.
partial class Painter
{
    void SetMood(SolidProgram at)
    {
        const float Gamma = 2.2f;
        var fog = _mood.FogColour;
        at.Program.Use();
        ShaderProgram.Set(at.Seen, _seen);
        ShaderProgram.Set(at.Eye, _view.Eye);
        ShaderProgram.Set(at.SunWay, Vector3.Normalize(_mood.Direction));
        ShaderProgram.Set(at.Sun, _mood.Sun);
        ShaderProgram.Set(at.Ground, _mood.Ground);
        ShaderProgram.Set(at.Sky, _mood.Sky);
        ShaderProgram.Set(at.FogColour, new Vector3(MathF.Pow(fog.R, Gamma), MathF.Pow(fog.G, Gamma), MathF.Pow(fog.B, Gamma)));
        ShaderProgram.Set(at.Fog, new Vector2(_mood.FogFrom, _mood.FogTo));
        ShaderProgram.Set(at.Rim, _mood.Rim);
        ShaderProgram.Set(at.Foot, _mood.Foot);
        ShaderProgram.Set(at.Mist, _mood.Mist.ToVector4());
        if (_shadows is null)
            return;
        ShaderProgram.Set(at.ShadowSeen, _shadowSeen);
        ShaderProgram.Set(at.Pixels, (float)_shadows.Pixels);
        _shadows.Bind(at.ShadowMap);
    }

    static void SetLook(SolidProgram at, in Look look)
    {
        ShaderProgram.Set(at.Status, look.Status.ToVector4());
        ShaderProgram.Set(at.Wash, look.Wash.ToVector4());
        ShaderProgram.Set(at.Fill, look.Fill);
        ShaderProgram.Set(at.Flash, look.Flash);
        ShaderProgram.Set(at.Bright, look.Bright);
        ShaderProgram.Set(at.Grey, look.Grey);
        ShaderProgram.Set(at.Opacity, look.Opacity);
        ShaderProgram.Set(at.Cover, look.Adds ? 0f : 1);
    }

    /// <summary>Passes the lights that matter most within these bounds to the shader, 8 at most. All others are ignored.</summary>
    void SetLamps(SolidProgram at, Vector3 low, Vector3 high)
    {
        Span<float> strengths = stackalloc float[MostLamps];
        int count = 0;
        for (int i = 0; i < _lights.Count; i++)
        {
            var light = _lights[i];
            float far = Vector3.DistanceSquared(light.Place, Vector3.Clamp(light.Place, low, high)), range = light.Range * light.Range;
            if (far >= range)
                continue;
            float strength = light.Weight * (1 - far / range) / (.7f + far * .42f);
            int rank = count;
            while (rank > 0 && strengths[rank - 1] < strength)
                rank--;
            if (rank == MostLamps)
                continue;
            count = Math.Min(count + 1, MostLamps);
            for (int j = count - 1; j > rank; j--)
                (strengths[j], _lampPlaces[j], _lampColours[j], _lampCones[j]) =
                    (strengths[j - 1], _lampPlaces[j - 1], _lampColours[j - 1], _lampCones[j - 1]);
            (strengths[rank], _lampPlaces[rank], _lampColours[rank], _lampCones[rank]) =
                (strength, new(light.Place, 1 / (range * range)), new(light.Colour, 0), light.Cone);
        }
        _lampColours.AsSpan(count).Clear();
        ShaderProgram.Set(at.LampPlaces, _lampPlaces);
        ShaderProgram.Set(at.LampColours, _lampColours);
        ShaderProgram.Set(at.LampCones, _lampCones);
    }

    void SetJoints(int at, in Solid solid)
    {
        if (solid.Joints is not { } joints)
        {
            SetPlace(at, solid.Place);
            return;
        }
        for (int i = 0; i < joints.Length; i++)
            ToRows(joints[i], _rows.AsSpan(i * 3));
        ShaderProgram.Set(at, _rows.AsSpan(0, joints.Length * 3));
    }

    void SetPlace(int at, in Matrix4x4 place)
    {
        ToRows(place, _rows);
        ShaderProgram.Set(at, _rows.AsSpan(0, 3));
    }

    static void ToRows(in Matrix4x4 place, Span<Vector4> rows)
    {
        rows[0] = new(place.M11, place.M21, place.M31, place.M41);
        rows[1] = new(place.M12, place.M22, place.M32, place.M42);
        rows[2] = new(place.M13, place.M23, place.M33, place.M43);
    }
}
