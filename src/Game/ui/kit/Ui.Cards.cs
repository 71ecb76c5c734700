namespace Game;

// Small elements, such as the marks on cards.
public sealed partial class Ui
{
    /// <summary>Creates an image whose sprite is loaded by its address later.</summary>
    public AddressableImage LoadedPicture(string name = "Icon")
    {
        var image = Picture(null).Named(name);
        image.IsEnabled = false;
        return image.Object.Add<AddressableImage>(made => made.image = image);
    }

    /// <summary>Adds an image that fills the container and ignores the pointer.</summary>
    public Image Layer(Sprite? piece, string name) => Picture(piece).Named(name).Fill();

    /// <summary>
    /// Creates one hidden icon for each element, from fire to poison. All icons lie in the same place and fill the container.
    /// </summary>
    public List<SceneObject> ElementMarks() =>
    [
        .. Enum.GetValues<ElementType>().Where(static element => element > ElementType.Normal).Select(element =>
            Layer(Assets.Get<Sprite>($"icons/elements/{element}/back"), $"{element}").Hidden()),
    ];

    /// <summary>Creates a toggle that looks like a button, and has the colour <paramref name="lit"/> while it is on.</summary>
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

    /// <summary>Creates the label "Simulated", for something that comes from a simulated service.</summary>
    public RectTransform SimulatedMark() => Box("Mark", () =>
    {
        Layer(Pieces.BarBack, "Back");
        Layer(Pieces.Bar(Theme.Simulated), "Field");
        Label("Simulated", Text.Small.Of(Theme.White)).Fill();
    });

    /// <summary>
    /// Creates a red badge with the word "NEW", for something that the player hasn't seen yet. The badge is hidden until code shows it.
    /// </summary>
    public SceneObject NewMark() => Box("New", () =>
    {
        Layer(Pieces.Badge, "Field");
        Label("NEW", Text.Small.Of(Theme.White).Sized(12)).Fill(new(3, 3, 0, 0));
    }).At(Anchor.UpperRight, -3, -6, 34, 16).Hidden();
}
