namespace Game;

/// <summary>The splash screen: the game's emblem and name above a castle, and three heroes on their way to it.</summary>
public sealed class Splash : Component
{
    /// <summary>The game's emblem. Also used as the icon of the window.</summary>
    public static readonly CoverPicture Emblem = new("Emblem", new(252, 252), outline: 3);

    /// <summary>Canvas units by which the background extends beyond the phone frame, so that it fills a wide window.</summary>
    const float ExtraWidth = 1500;

    /// <summary>Height of the emblem above the middle of the screen, in canvas units.</summary>
    const float EmblemHeight = 172;

    static readonly CoverPicture
        Title = new("CoverTitle", new(392, 172), outline: 3.6f),
        Keep = new("CoverKeep", new(372, 262)),
        Ridge = new("CoverRidge", new(404, 160)),
        Party = new("CoverParty", new(150, 88), outline: 1);

    static readonly Piece
        Night = new("Night", new Field(default, 0, Colour.Hex(0x120c30), Colour.Hex(0x45248c))),
        Dusk = new("Dusk", new Field(default, 0, Colour.Hex(0x9048e0, 0), Colour.Hex(0x8a48dc, .9f))),
        Moon = new("Moon", new Field(default, 999, Colour.Hex(0xf4dcff), Colour.Hex(0xa868f0)) { Softness = 2 }),
        Mist = new("Mist", new Field(default, 0, Colour.Hex(0x8a50d8, 0), Colour.Hex(0x8a50d8, .8f))),
        MoonLight = Light(0xa060ff, .5f),
        FireLight = Light(0xff9a30, .55f);

    RectTransform _emblem = null!;
    Image _mouth = null!, _torch = null!;

    /// <summary>All images that must be rendered before the splash screen is shown.</summary>
    public static IReadOnlyList<CoverPicture> Pictures { get; } = [Emblem, Title, Keep, Ridge, Party];

    /// <summary>Builds the splash screen. It disappears with its scene, unless a <see cref="SplashScreen"/> keeps it.</summary>
    public static SceneObject Build()
    {
        var ui = Ui.Canvas("Splash", CanvasOrder.Splash);
        ui.Here.Object.Add<Splash>(splash =>
        {
            BuildSky(ui);
            splash.BuildLand(ui);
            BuildSparks(ui);
            splash.BuildName(ui);
        });
        return ui.Here.Object;
    }

    /// <summary>
    /// Moves the emblem and lets the lights flicker. Both depend only on the clock, so nothing jumps when the next scene shows the same
    /// splash screen.
    /// </summary>
    protected override void Frame()
    {
        float time = (float)Clock.RealTime;
        _emblem.AnchoredPosition = new(0, EmblemHeight + 3.5f * MathF.Sin(time * 1.7f));
        _mouth.Opacity = .55f + .3f * MathF.Sin(time * 2.6f);
        _torch.Opacity = .75f + .15f * MathF.Sin(time * 9) + .1f * MathF.Sin(time * 23);
    }

    static void BuildSky(Ui ui)
    {
        ui.Shade(Night).Fill(new(-ExtraWidth, -ExtraWidth, 0, 0));
        ui.Shade(Dusk).Bottom(400, 40, -ExtraWidth);
        ui.Rays(Theme.Rarity[(int)Rarity.Epic], 16, .35f).At(Anchor.MiddleCenter, 0, -150, 900, 900);
        ui.Shade(MoonLight).At(Anchor.LowerCenter, 0, 0, 560, 460);
        ui.Shade(Moon).At(Anchor.LowerCenter, 0, 122, 190, 190);
    }

    void BuildLand(Ui ui)
    {
        ui.Picture(Keep).At(Anchor.LowerCenter, 0, 44, Keep.Size.X, Keep.Size.Y);
        ui.Shade(Mist).Bottom(130, 40, -ExtraWidth);
        for (int i = -2; i <= 2; i++)
        {
            // Every second ridge is mirrored, so that the ends fit together.
            var ridge = ui.Picture(Ridge).At(Anchor.LowerCenter, i * (Ridge.Size.X - 10), -30, Ridge.Size.X, Ridge.Size.Y);
            ridge.Transform.LocalScale = new(i % 2 == 0 ? 1 : -1, 1, 1);
        }
        ui.Picture(Party).At(Anchor.LowerCenter, 0, 42, Party.Size.X, Party.Size.Y);
        _torch = ui.Shade(FireLight).At(Anchor.LowerCenter, 68, 76, 80, 80);
    }

    static void BuildSparks(Ui ui)
    {
        var air = ui.Box("Sparks", static () => { }).At(Anchor.LowerCenter, 0, 120, 400, 400).Object;
        air.Add<CanvasParticles>();
        air.Add<ParticleSystem>(static sparks =>
        {
            (sparks.Loops, sparks.IsPrewarmed, sparks.UsesRealTime, sparks.IsLocal) = (true, true, true, true);
            (sparks.Duration, sparks.Rate, sparks.Lifetime, sparks.StartSpeed) = (6, 14, (4, 6), (10, 30));
            (sparks.Shape, sparks.Box, sparks.Way, sparks.Turbulence) = (ParticleShape.Box, new(1100, 320, 1), Vector3.UnitY, 12);
            (sparks.StartSize, sparks.StartColour, sparks.StartColourTo) = ((4, 10), Colour.Hex(0xffb050), Colour.Hex(0xe090ff));
        });
    }

    void BuildName(Ui ui)
    {
        _emblem = ui.Box("Emblem", () =>
        {
            ui.Picture(Emblem).Fill();
            _mouth = ui.Shade(FireLight).At(Anchor.MiddleCenter, 0, 55, 90, 70);
        }).At(Anchor.MiddleCenter, 0, -EmblemHeight, Emblem.Size.X, Emblem.Size.Y);
        ui.Picture(Title).At(Anchor.MiddleCenter, 0, -14, Title.Size.X, Title.Size.Y).Object.Add<ShineEffect>(static shine =>
            (shine.PlaysOnEnable, shine.Duration, shine.Pause) = (true, 1.1f, 1.6f));
    }

    static Piece Light(uint colour, float strength) => new("Light", new Field(default, 0, Colour.Hex(colour, strength)) { IsGlow = true });
}
