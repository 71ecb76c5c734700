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

    int _frameRate;
    bool _hasShown;

    public Window(string title, (int width, int height)? size)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // Always running: a minimised window must still hear that the program shall end.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow);
        var (width, height) = size ?? (Across * 60, Down * 60);
        Raylib.InitWindow(width, height, title);
        IsOpen = Raylib.IsWindowReady();
        if (!IsOpen)
            return;
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(Across * 30, Down * 30);
        if (size is null)
            FitScreen();
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        World.Draw = Draw;
    }

    public bool IsOpen { get; }

    public event Action? FirstFrame;

    /// <summary>Plays until the window is closed or the program shall end.</summary>
    public void Run()
    {
        var heartbeat = new Heartbeat();
        while (!Raylib.WindowShouldClose() && !World.WantsToQuit)
        {
            if (heartbeat.Next(DateTime.UtcNow, Raylib.IsWindowMinimized()) is not { } seconds)
            {
                Raylib.WaitTime(.05);
                Raylib.PollInputEvents();
                continue;
            }
            FeedHands();
            Step(seconds);
            Show();
        }
    }

    public static void Step(double seconds)
    {
        Input.ScreenSize = new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        World.Step(seconds);
    }

    /// <summary>Brings what the last step drew to the screen and waits for the next frame's turn.</summary>
    public void Show()
    {
        if (_frameRate != World.FrameRate)
            Raylib.SetTargetFPS(_frameRate = World.FrameRate);
        if (World.KeepsScreenOn)
            Display.StayOn();
        Raylib.EndDrawing();
        if (_hasShown)
            return;
        _hasShown = true;
        FirstFrame?.Invoke();
    }

    public void Dispose()
    {
        if (IsOpen)
            Raylib.CloseWindow();
    }

    static void Draw()
    {
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Color.Black);
    }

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
    }

    static void FeedHands()
    {
        Input.Feed(Raylib.GetMousePosition(), Raylib.IsMouseButtonDown(MouseButton.Left), Raylib.GetMouseWheelMoveV(), Typed());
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
