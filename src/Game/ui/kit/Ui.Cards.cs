namespace Game;

// The small things that cards of heroes and items are made of.
public sealed partial class Ui
{
    /// <summary>A picture that code loads by its address.</summary>
    public AddressableImage LoadedPicture(string name = "Icon")
    {
        var image = Picture(null).Named(name);
        image.IsEnabled = false;
        return image.Object.Add<AddressableImage>(made => made.image = image);
    }

    /// <summary>A piece that lets the pointer through to what it lies on.</summary>
    public Image Layer(Sprite? piece, string name) => Picture(piece).Named(name).Fill();

    /// <summary>One hidden mark for each element from fire on, all in the container's own place.</summary>
    public List<SceneObject> ElementMarks() =>
    [
        .. Enum.GetValues<ElementType>().Where(static element => element > ElementType.Normal).Select(element =>
            Layer(Assets.Get<Sprite>($"icons/elements/{element}/back"), $"{element}").Hidden()),
    ];

    /// <summary>A plate that lights up in this colour while it is on.</summary>
    public Toggle Tick(string name, Action<bool> changed, Colour lit, Action face)
    {
        Toggle toggle = null!;
        Box(name, () =>
        {
            Here.Object.Add<Image>(image => image.Sprite = Pieces.Plate(Theme.Plain.Shade(.7f)));
            var on = Layer(Pieces.Plate(lit), "On").Hidden();
            face();
            toggle = Clicking(Here).Add<Toggle>(made => made.Mark = on);
        });
        toggle.Changed.Bind(changed);
        return toggle;
    }

    /// <summary>On whatever comes from a stand-in instead of a real service.</summary>
    public RectTransform SimulatedMark() => Box("Mark", () =>
    {
        Layer(Pieces.BarBack, "Back");
        Layer(Pieces.Bar(Theme.Simulated), "Field");
        Label("Simulated", Text.Small.Of(Theme.White)).Fill();
    });

    /// <summary>A word in a red pill, for something that the player hasn't seen yet. Hidden until code shows it.</summary>
    public SceneObject NewMark() => Box("New", () =>
    {
        Layer(Pieces.Badge, "Field");
        Label("NEW", Text.Small.Of(Theme.White).Sized(12)).Fill(new(3, 3, 0, 0));
    }).At(Anchor.UpperRight, -3, -6, 34, 16).Hidden();
}
