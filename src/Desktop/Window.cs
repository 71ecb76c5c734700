using Desktop.Drawing;
using Desktop.Interface;
using Game;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// The game's window. It passes input to the engine, advances the world by the time that has passed, and shows what was drawn.
/// </summary>
sealed class Window : IDisposable
{
    /// <summary>Shape of a phone: 9 wide and 16 high.</summary>
    const int Across = 9, Down = 16;

    /// <summary>
    /// Largest share of the screen's width and height that the window takes at first. The rest is for the title bar and the task bar.
    /// </summary>
    const float PartOfScreen = .88f;

    /// <summary>Milliseconds per frame for rendering icons, so that opening a full inventory doesn't freeze the game.</summary>
    const double IconBudget = 5;

    /// <summary>Milliseconds between two checks whether a minimised window has been restored.</summary>
    const int MinimisedInterval = 125;

    readonly Mouse _mouse;
    readonly Heartbeat _heartbeat = new();
    readonly Collector _collector = new();
    readonly InterfacePainter _interface;
    Stage? _stage;
    Finisher? _finisher;

    /// <summary>Prepares the drawing of the world, one step per frame. Null if there is nothing to prepare.</summary>
    IEnumerator<bool>? _warmUp;
    int _frameRate;
    bool _isSeen, _hasShown;

    /// <param name="size">Size of the window in pixels. With null, the window has the shape of a phone and fits on the screen.</param>
    /// <param name="overhearsButtons">Whether to read clicks directly from the X server, if there is one.</param>
    public Window(string title, (int width, int height)? size, bool overhearsButtons = true)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // Without AlwaysRunWindow, a minimised window wouldn't notice that the program should end.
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

    /// <summary>
    /// Prepares to draw the world. Before this call, only the user interface is drawn, so that the splash screen appears at once.
    /// </summary>
    public void OpenStage()
    {
        (_stage, _finisher) = (new(), new());
        if (IsHurried)
            return;
        _stage.Studio.Patience = IconBudget;
        _warmUp = _stage.WarmUp(GameStart.LargeShapes);
    }

    /// <summary>Provides the images of the splash screen, which is shown before <see cref="OpenStage"/> is called.</summary>
    public CoverStudio? Cover { get; set; }

    /// <summary>If true, the frame rate has no limit, and icons are rendered at once instead of a few per frame.</summary>
    public bool IsHurried { get; init; }

    /// <summary>Raised after the first frame has been shown.</summary>
    public event Action? FirstFrame;

    /// <summary>Runs the game until the player closes the window or the program should end.</summary>
    public void Run()
    {
        while (!World.WantsToQuit)
            RunFrame();
    }

    /// <summary>
    /// Runs one frame with the time that has passed since the previous one. While the window is minimised, only checks for events.
    /// </summary>
    public void RunFrame()
    {
        if (_heartbeat.Next(DateTime.UtcNow, Raylib.IsWindowMinimized()) is not { } seconds)
        {
            // Sleeps here, because Raylib's own waiting would keep the processor busy for a part of the time.
            Thread.Sleep(MinimisedInterval);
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

    /// <summary>Shows what the last step drew, and waits until the next frame is due.</summary>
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
        // A window manager may resize the window as it appears. The frame is then drawn again, because the next one may come much later.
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

    /// <summary>Frees the memory of the old scene before the next one is built.</summary>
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
            // Shows the window, which was hidden until there was something to draw.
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
    /// Ends the game if the player has closed the window. Must be called after each poll for events, because Raylib resets this state at
    /// the next poll.
    /// </summary>
    static void CheckForClose() => World.WantsToQuit |= Raylib.WindowShouldClose();

    /// <summary>
    /// Gives the window the shape of a phone, as large as <see cref="PartOfScreen"/> allows, and centres it on the screen.
    /// </summary>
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
        // Ends an empty frame while the window is still hidden, because Raylib and the graphics driver only then notice the new size.
        Raylib.SwapScreenBuffer();
        Raylib.PollInputEvents();
    }

    /// <summary>Returns the characters typed since the previous frame, with '\b' for Backspace and '\n' for Enter.</summary>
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
