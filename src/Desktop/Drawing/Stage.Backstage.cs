using Raylib_cs;

namespace Desktop.Drawing;

// Work that is done while the world isn't visible, so that the game doesn't stutter later.
public sealed partial class Stage
{
    int _fetchedWhenPacked;

    /// <summary>Releases the meshes of a scene that has ended, and shapes that weren't used recently.</summary>
    public void ForgetScene()
    {
        _scenery.DropAllThatIsGone();
        ShelvedShape.Age();
        GpuMesh.FreeAbandoned();
    }

    /// <summary>
    /// Creates the meshes of new things, such as a dungeon that is being loaded. Called instead of drawing while the interface hides
    /// the world.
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
        // Also prepares the other figures that were built, such as enemies who appear later.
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
    /// Makes the graphics driver compile the shaders of the world, which would otherwise interrupt the game when they are first used.
    /// Draws tiny pictures, so it must not be continued while a render target is open.
    /// </summary>
    /// <param name="large">
    /// Returns large shapes, which are prepared in the last step, so that the game doesn't freeze when they are first shown.
    /// </param>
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
