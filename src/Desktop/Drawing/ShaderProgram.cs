using System.Text;
using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>
/// A vertex shader and a fragment shader that were compiled together. Uniforms are found by name once, and then set by their location.
/// </summary>
sealed unsafe class ShaderProgram
{
    readonly uint _id;

    /// <param name="switches">Names that both shaders can use as constants, each true or false.</param>
    public ShaderProgram(string vertex, string fragment, params (string name, bool isOn)[] switches)
    {
        string head = "#version 330\n" + string.Concat(switches.Select(static one => $"#define {one.name} {(one.isOn ? "true" : "false")}\n"));
        fixed (byte* first = Encoding.UTF8.GetBytes(head + vertex + '\0'), second = Encoding.UTF8.GetBytes(head + fragment + '\0'))
            _id = Rlgl.LoadShaderCode((sbyte*)first, (sbyte*)second);
        if (_id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException("The graphics driver refuses a shader of the game; its log says why. OpenGL 3.3 is needed.");
    }

    public void Use() => Rlgl.EnableShader(_id);

    public int Find(string name)
    {
        fixed (byte* text = Encoding.UTF8.GetBytes(name + '\0'))
            return Rlgl.GetLocationUniform(_id, (sbyte*)text);
    }

    // The methods below set a uniform of the program that is currently in use.

    public static void Set(int place, int value) => Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Int, 1);

    public static void Set(int place, float value) => Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Float, 1);

    public static void Set(int place, Vector2 value) => Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Vec2, 1);

    public static void Set(int place, Vector3 value) => Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Vec3, 1);

    public static void Set(int place, Vector4 value) => Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Vec4, 1);

    public static void Set(int place, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values)
            Rlgl.SetUniform(place, first, (int)ShaderUniformDataType.Vec4, values.Length);
    }

    /// <summary>Sets a matrix. It is transposed first, because Raylib swaps rows and columns.</summary>
    public static void Set(int place, in Matrix4x4 value) => Rlgl.SetUniformMatrix(place, Matrix4x4.Transpose(value));
}
