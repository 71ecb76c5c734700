using System.Diagnostics;
using Desktop.Drawing;
using Desktop.Interface;
using Raylib_cs;
using Tests;

namespace Desktop.Tests;

/// <summary>Shows the scenes of the gallery in a window, takes pictures of them, or measures how long they take to draw.</summary>
public sealed class GalleryWindow : IDisposable
{
    /// <summary>Size of the window in pixels. Benchmarks use the same size.</summary>
    public const int Width = 720, Height = 1280;

    readonly Stage _stage;
    readonly Finisher _finisher;
    readonly InterfacePainter _interface;
    IDisposable? _world;

    public GalleryWindow(bool isHidden = true)
    {
        if (Display.WhatIsMissing() is { } missing)
            throw new InvalidOperationException(missing);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (Display.HasGraphicsChip)
            Raylib.SetConfigFlags(ConfigFlags.Msaa4xHint);
        if (isHidden)
            Raylib.SetConfigFlags(ConfigFlags.HiddenWindow);
        Raylib.InitWindow(Width, Height, "Gallery");
        Engine.Model.ReadAll(Shortcut.Content);
        _stage = new();
        _finisher = new();
        _interface = new(sprite => sprite is RenderTexture texture ? _stage.Textures.Find(texture) : _stage.Studio.Find(sprite));
    }

    public static IEnumerable<string> Names =>
        typeof(Exhibit).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Exhibit)) && !type.IsAbstract).Select(type => type.Name).Order();

    /// <summary>Draw calls of the interface in the last frame, and the number of pixel rows that were drawn anew.</summary>
    public (int Draws, int Rows) Interface => (_interface.DrawCalls, _interface.RowsDrawn);

    /// <summary>Builds a scene and lets it run until this game time in seconds. Null stands for the time of its first picture.</summary>
    public Exhibit Open(string name, float? moment = null)
    {
        var type = typeof(Exhibit).Assembly.GetTypes()
            .FirstOrDefault(type => type.IsSubclassOf(typeof(Exhibit)) && type.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
            ?? throw new ArgumentException($"There is no scene called \"{name}\". There are: {string.Join(", ", Names)}.");
        var exhibit = (Exhibit)Activator.CreateInstance(type)!;
        Open(exhibit.Build, exhibit.Seed);
        Advance(exhibit, moment ?? exhibit.Moments[0]);
        return exhibit;
    }

    static void Advance(Exhibit exhibit, float moment)
    {
        while (Clock.Time < moment)
            Step(exhibit);
    }

    /// <summary>Builds a scene and takes its picture. If the scene has several moments, their small pictures become one.</summary>
    public Picture Photograph(string name)
    {
        const int Across = 3;
        var exhibit = Open(name);
        if (exhibit.Moments is [_])
            return Photograph();
        var strip = new Picture(Width, Height, new byte[Width * Height * 4]);
        for (int i = 3; i < strip.Pixels.Length; i += 4)
            strip.Pixels[i] = 255;
        int width = Width / Across, height = Height / Across;
        for (int i = 0; i < exhibit.Moments.Length; i++)
        {
            Advance(exhibit, exhibit.Moments[i]);
            var picture = Photograph(width - 2, height - 2, 3);
            int corner = (i / Across * height * Width + i % Across * width) * 4, row = picture.Width * 4;
            for (int y = 0; y < picture.Height; y++)
                picture.Pixels.AsSpan(y * row, row).CopyTo(strip.Pixels.AsSpan(corner + y * Width * 4));
        }
        return strip;
    }

    /// <summary>Takes pictures of a running scene, with <paramref name="every"/> frames from one picture to the next.</summary>
    public IEnumerable<Picture> Film(string name, int pictures, int every)
    {
        var exhibit = Open(name);
        for (int i = 0; i < pictures; i++)
        {
            yield return Screenshot();
            for (int frame = 0; frame < every; frame++)
                Step(exhibit);
        }
    }

    /// <summary>Starts a new world and builds a scene in it.</summary>
    public void Open(Action build, int seed = 7)
    {
        EndWorld();
        _world = World.Start(new() { Seed = seed });
        Input.ScreenSize = new(Width, Height);
        build();
        World.Step(1 / 60.0);
    }

    public static void Step(Exhibit exhibit)
    {
        exhibit.Move((float)Clock.Time);
        World.Step(1 / 60.0);
    }

    /// <summary>
    /// Takes a picture of the current scene. It is drawn larger and then shrunk, so that edges are smooth with every graphics driver.
    /// </summary>
    public unsafe Picture Photograph(int width = Width, int height = Height, int oversize = 2)
    {
        _stage.Prepare();
        _interface.Prepare(width * oversize, height * oversize);
        var target = Raylib.LoadRenderTexture(width * oversize, height * oversize);
        Raylib.BeginTextureMode(target);
        Raylib.ClearBackground(Color.Black);
        _stage.Draw(width * oversize, height * oversize);
        _interface.Draw();
        Raylib.EndTextureMode();
        var image = Raylib.LoadImageFromTexture(target.Texture);
        Raylib.ImageFlipVertical(ref image);
        if (oversize > 1)
            Raylib.ImageResize(ref image, width, height);
        var pixels = new Span<byte>(image.Data, width * height * 4).ToArray();
        for (int i = 3; i < pixels.Length; i += 4)
            pixels[i] = 255;
        Raylib.UnloadImage(image);
        Raylib.UnloadRenderTexture(target);
        return new(width, height, pixels);
    }

    /// <summary>
    /// Milliseconds that it takes to draw a frame: the median, the shortest time, and the work of all processors together. A busy machine
    /// changes the work less than the times.
    /// </summary>
    public readonly record struct FrameTimes(double Median, double Best, double Work)
    {
        public override string ToString() => $"{Median:0.0} ms a frame, the best {Best:0.0} ms; {Work:0.0} ms of work on all processors together";
    }

    /// <summary>Draws a moving scene in the window, and measures how long its frames take.</summary>
    public FrameTimes Measure(string name, int frames = 90)
    {
        const int WarmUp = 8;
        var exhibit = Open(name);
        var times = new double[frames];
        var work = TimeSpan.Zero;
        for (int i = -WarmUp; i < frames; i++)
        {
            Step(exhibit);
            var before = Process.GetCurrentProcess().TotalProcessorTime;
            long start = Stopwatch.GetTimestamp();
            Show();
            // The graphics driver draws in the background. Reading a pixel waits until it has finished.
            WaitForPixels();
            if (i < 0)
                continue;
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            work += Process.GetCurrentProcess().TotalProcessorTime - before;
        }
        Array.Sort(times);
        return new(times[frames / 2], times[0], work.TotalMilliseconds / frames);
    }

    static unsafe void WaitForPixels() => Raylib.MemFree(Rlgl.ReadScreenPixels(1, 1));

    public void Play(string name)
    {
        var exhibit = Open(name, 0);
        Raylib.SetTargetFPS(60);
        while (!Raylib.WindowShouldClose())
        {
            exhibit.Move((float)Clock.Time);
            World.Step(Math.Clamp(Raylib.GetFrameTime(), .001, .1));
            Show();
        }
    }

    /// <summary>Draws and shows a frame in the same way as the game's window.</summary>
    public void Show()
    {
        Draw();
        Raylib.EndDrawing();
    }

    /// <summary>Draws a frame in the same way as the game's window, and returns it as a picture.</summary>
    public unsafe Picture Screenshot()
    {
        Draw();
        Rlgl.DrawRenderBatchActive();
        byte* seen = Rlgl.ReadScreenPixels(Width, Height);
        var picture = new Picture(Width, Height, new Span<byte>(seen, Width * Height * 4).ToArray());
        Raylib.MemFree(seen);
        Raylib.EndDrawing();
        return picture;
    }

    void Draw()
    {
        int width = Raylib.GetRenderWidth(), height = Raylib.GetRenderHeight();
        _stage.Prepare();
        _interface.Prepare(width, height);
        Raylib.BeginDrawing();
        bool isAlone = _interface.HidesWorld;
        if (isAlone)
            _stage.KeepUp();
        else
            _finisher.Draw(_stage, width, height);
        _interface.Draw(isAlone);
    }

    /// <summary>
    /// Ends the world of the last scene and resets the debug options, which would otherwise stay as the scene has set them. The option
    /// GodMode is switched off first, because it has registered an event handler.
    /// </summary>
    void EndWorld()
    {
        if (_world is null)
            return;
        Game.DebugOptions.Current.GodMode = false;
        Game.DebugOptions.Current = new();
        _world.Dispose();
    }

    public void Dispose()
    {
        EndWorld();
        Raylib.CloseWindow();
    }
}
