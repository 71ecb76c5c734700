using Desktop.Drawing;
using Desktop.Interface;
using Game;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// The game's window. It feeds the player's hands to the engine, steps the world with the machine's time and shows what was drawn.
/// </summary>
sealed class Window : IDisposable
{
    /// <summary>The shape of a phone. In a wider window the interface stays in a column of this shape.</summary>
    const int Across = 9, Down = 16;

    /// <summary>Leaves room for title bar and task bar.</summary>
    const float PartOfScreen = .88f;

    /// <summary>Milliseconds of a frame for photographs: a full bag fills within half a second instead of halting the game.</summary>
    const double Photographs = 5;

    /// <summary>Milliseconds between two looks whether a minimised window is back.</summary>
    const int Doze = 125;

    readonly Mouse _mouse;
    readonly Heartbeat _heartbeat = new();
    readonly Collector _collector = new();
    readonly InterfacePainter _interface;
    Stage? _stage;
    Finisher? _finisher;

    /// <summary>A step in each of the first frames, behind the cover.</summary>
    IEnumerator<bool>? _warmUp;
    int _frameRate;
    bool _isSeen, _hasShown;

    /// <param name="size">None: as large as the screen allows.</param>
    /// <param name="overhearsButtons">False: the mouse is read as on a system without an X server.</param>
    public Window(string title, (int width, int height)? size, bool overhearsButtons = true)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // Always running: a minimised window must still hear that the program shall end.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow);
        if (Display.HasGraphicsChip)
            Raylib.SetConfigFlags(ConfigFlags.Msaa4xHint);
        var (width, height) = size ?? (Across * 60, Down * 60);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady())
            throw new RefusedException("No window could be opened: the graphics driver offers no OpenGL 3.3.");
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(Across * 30, Down * 30);
        if (size is null)
            FitScreen();
        _mouse = new(overhearsButtons ? ButtonEvents.Overhear() : null);
        Quality.SystemMemory = (int)Math.Min(int.MaxValue, GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
        _interface = new(sprite => sprite switch
        {
            CoverPicture picture => Cover?.Find(picture),
            RenderTexture texture => _stage?.Textures.Find(texture),
            _ => _stage?.Studio.Find(sprite),
        });
        World.Draw = Draw;
        Scenes.Left += Tidy;
    }

    /// <summary>Makes ready to draw the world. Until then there is only the interface, so the first picture needn't wait.</summary>
    public void OpenStage()
    {
        (_stage, _finisher) = (new(), new());
        if (IsHurried)
            return;
        _stage.Studio.Patience = Photographs;
        _warmUp = _stage.WarmUp(GameStart.LargeShapes);
    }

    /// <summary>What there is to see before the stage is open.</summary>
    public CoverStudio? Cover { get; set; }

    /// <summary>Shows frames as fast as they come.</summary>
    public bool IsHurried { get; init; }

    public event Action? FirstFrame;

    /// <summary>Plays until the window is closed or the program shall end.</summary>
    public void Run()
    {
        while (!World.WantsToQuit)
            RunFrame();
    }

    /// <summary>With the time that has passed since the last one.</summary>
    public void RunFrame()
    {
        if (_heartbeat.Next(DateTime.UtcNow, Raylib.IsWindowMinimized()) is not { } seconds)
        {
            // Not the library's wait, which spins through the last twentieth of its time.
            Thread.Sleep(Doze);
            Raylib.PollInputEvents();
            CheckForClose();
            return;
        }
        _mouse.Feed(Typed());
        Step(seconds);
        Show();
    }

    public static void Step(double seconds)
    {
        Input.ScreenSize = new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        World.Step(seconds);
    }

    /// <summary>Brings what the last step drew to the screen and waits for the next frame's turn.</summary>
    public void Show()
    {
        _collector.Follow();
        int wanted = IsHurried ? 0 : World.FrameRate;
        if (_frameRate != wanted)
            Raylib.SetTargetFPS(_frameRate = wanted);
        if (World.KeepsScreenOn)
            Display.StayOn();
        _mouse.Watch();
        EndFrame();
        if (_hasShown)
            return;
        _hasShown = true;
        // A tiling window manager resizes the window as it appears. The next frame may be a second away, so this one is drawn again.
        if (Raylib.IsWindowResized())
        {
            Step(0);
            EndFrame();
        }
        FirstFrame?.Invoke();
    }

    public void Dispose()
    {
        _collector.Dispose();
        _mouse.Dispose();
        Raylib.CloseWindow();
    }

    /// <summary>Behind the loading screen: two scenes never lie in memory together, and what the old one took goes back to the system.</summary>
    void Tidy()
    {
        if (_stage is null)
            return;
        _stage.ForgetScene();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Allocator.GiveBack();
    }

    void Draw()
    {
        int width = Raylib.GetRenderWidth(), height = Raylib.GetRenderHeight();
        if (_warmUp?.MoveNext() == false)
            _warmUp = null;
        _stage?.Prepare();
        _interface.Prepare(width, height);
        if (!_isSeen)
        {
            // Not before there is something to see.
            _isSeen = true;
            Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        }
        Raylib.BeginDrawing();
        bool isAlone = _stage is not null && _warmUp is null && _interface.HidesWorld;
        if (_stage is null)
            Raylib.ClearBackground(Color.Black);
        else if (isAlone)
            _stage.KeepUp();
        else
            _finisher!.Draw(_stage, width, height);
        _interface.Draw(isAlone && !Raylib.IsWindowResized());
    }

    static void EndFrame()
    {
        Raylib.EndDrawing();
        CheckForClose();
    }

    /// <summary>
    /// Ends the game if the player has closed the window. Must be called after each poll for events, because the next poll makes the library
    /// forget it.
    /// </summary>
    static void CheckForClose() => World.WantsToQuit |= Raylib.WindowShouldClose();

    static void FitScreen()
    {
        int screen = Raylib.GetCurrentMonitor();
        int wide = Raylib.GetMonitorWidth(screen), high = Raylib.GetMonitorHeight(screen);
        float unit = MathF.Min(high * PartOfScreen / Down, wide * PartOfScreen / Across);
        int width = (int)(unit * Across), height = (int)(unit * Down);
        if (width <= 0)
            return;
        var corner = Raylib.GetMonitorPosition(screen);
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowPosition((int)corner.X + (wide - width) / 2, (int)corner.Y + (high - height) / 2);
        // The library and the graphics driver learn the new size at the end of a frame. This frame is empty, and the window is still hidden.
        Raylib.SwapScreenBuffer();
        Raylib.PollInputEvents();
    }

    static string Typed()
    {
        string typed = "";
        for (int letter = Raylib.GetCharPressed(); letter > 0; letter = Raylib.GetCharPressed())
            typed += char.ConvertFromUtf32(letter);
        if (IsStruck(KeyboardKey.Backspace))
            typed += '\b';
        if (IsStruck(KeyboardKey.Enter) || IsStruck(KeyboardKey.KpEnter))
            typed += '\n';
        return typed;
    }

    static bool IsStruck(KeyboardKey key) => Raylib.IsKeyPressed(key) || Raylib.IsKeyPressedRepeat(key);
}
