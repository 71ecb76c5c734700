namespace Engine.Tests;

/// <summary>A new world with a canvas in a window of 400 by 800 pixels. At this size, a canvas unit is a pixel.</summary>
sealed class Screen : IDisposable
{
    readonly IDisposable _world = World.Start(new() { Seed = 1 });

    public Screen()
    {
        Input.ScreenSize = new(400, 800);
        Root = new SceneObject("Canvas", isRect: true).Rect;
        Root.Object.Add<Canvas>();
        World.Step(0);
    }

    public RectTransform Root { get; }

    /// <summary>Adds an image that catches the pointer. Its position is measured from the upper left corner of its parent.</summary>
    public RectTransform Field(string name, float x, float y, float width, float height, Transform? parent = null)
    {
        var field = new SceneObject(name, parent ?? Root, isRect: true).Rect.Pin(Anchor.UpperLeft, x, y, width, height);
        field.Object.Add<Image>();
        return field;
    }

    public Button Button(string name, float x, float y, Action click, Transform? parent = null)
    {
        var button = Field(name, x, y, 100, 40, parent).Object.Add<Button>();
        button.Clicked.Bind(click);
        return button;
    }

    public void Dispose() => _world.Dispose();
}
