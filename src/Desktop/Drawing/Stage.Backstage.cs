using Raylib_cs;

namespace Desktop.Drawing;

// What is done while nobody sees the world, so that it needn't be done when somebody does.
public sealed partial class Stage
{
    int _fetchedWhenPacked;

    /// <summary>Lets go of the meshes of a scene that has ended, and of the shapes of earlier ones.</summary>
    public void ForgetScene()
    {
        _scenery.DropAllThatIsGone();
        ShelvedShape.Age();
        GpuMesh.FreeAbandoned();
    }

    /// <summary>
    /// Instead of drawing, while the interface hides the world: makes the meshes of all that has come, such as a dungeon that loads.
    /// </summary>
    public void KeepUp()
    {
        for (int i = 0; i < Renderer.All.Count; i++)
        {
            switch (Renderer.All[i])
            {
                case MeshRenderer { IsStill: true } still:
                    _scenery.Keep(still);
                    break;
                case FigureRenderer { Shape: { } shape }:
                    _ = Packed.Of(shape).Mesh;
                    break;
                case MeshRenderer { Shape: { Triangles: > 0 } shape }:
                    _ = Packed.Of(shape).Mesh;
                    break;
            }
        }
        // Also of those who will join the fight later.
        if (_fetchedWhenPacked != ShelvedShape.Fetched)
        {
            foreach (var shape in Figure.Built)
                Packed.Of(shape);
            _fetchedWhenPacked = ShelvedShape.Fetched;
        }
        if (Camera.Main is { } camera)
            _scenery.Update(ViewOf(camera));
    }

    /// <summary>
    /// Drivers compile a shader when it first draws, and anew for every way of blending; each time can cost several frames. This draws a tiny
    /// picture in every way, one with each step. Must not be stepped inside of an open target.
    /// </summary>
    /// <param name="large">Shapes that would halt the game if they were made when they are first shown. They are the last step.</param>
    public IEnumerator<bool> WarmUp(Func<IEnumerable<Shape>> large)
    {
        const int Pixels = 16;
        var target = Raylib.LoadRenderTexture(Pixels, Pixels);
        var box = Packed.Of(new Shape().Box(-Vector3.One, Vector3.One, Colour.White));
        foreach (var look in (Look[])[new(), new() { Opacity = .5f }, new() { Adds = true }])
        {
            foreach (var (isLit, isFigure) in ((bool, bool)[])[(true, false), (true, true), (false, false)])
            {
                Raylib.BeginTextureMode(target);
                Raylib.ClearBackground(Color.Black);
                _painter.Begin(View.At(At(0, 4, 4), default), 1, Mood.Day);
                if (isLit)
                    _painter.Lamp(default, Vector3.One, 5);
                if (isFigure)
                    _painter.Add(box, [Matrix4x4.Identity], look);
                else
                    _painter.Add(box, Matrix4x4.Identity, look);
                _effects.Glow(default, 1, Colour.White);
                _effects.Patch(default, 1, Colour.White);
                foreach (bool isOnTop in (bool[])[false, true])
                    _letters.Add("1", default, 1, Colour.White, TextAnchor.Middle, _painter.View, isOnTop);
                _painter.Finish(0, 0, Pixels, Pixels);
                Raylib.EndTextureMode();
                yield return true;
            }
        }
        Raylib.UnloadRenderTexture(target);
        Chip.DismissCompiler();
        Packed.MakeAll(large());
    }
}
