namespace Game;

/// <summary>Fills the sides of a wide window with stone walls and torches, where a screen hides the 3D world.</summary>
public sealed class SideWalls : Component
{
    const float StoneWidth = 76, StoneHeight = 38, Joint = 2, Reach = 430;

    /// <summary>
    /// Position of a torch in units: to the side from the edge of the phone frame, and upwards from the middle of the screen.
    /// </summary>
    static readonly Vector2 Torch = new(190, 90);

    static readonly Colour Fire = Colour.Hex(0xffa040);
    static readonly Piece Glow = new("Glow", new Field(default, 0, Fire.Cover(.5f)) { IsGlow = true });
    static readonly Piece Left = Stones(side: -1), Right = Stones(side: 1);

    public SceneObject walls;

    /// <summary>
    /// Builds walls that are only as high as their container, for a sheet that leaves the upper part of the window to the 3D world.
    /// </summary>
    public static void BuildLow(Ui ui, bool hasTorches) =>
        Build(ui, hasTorches).Fill(new(0, 0, 2, 0)).Object.Add<RectMask>(static mask => mask.Overhang = new(2000, 0));

    public static SideWalls Build(Ui ui, bool hasTorches = true) => ui.Part<SideWalls>("Side Walls", both => both.walls = ui.Box("Walls", () =>
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            float edge = side * PhoneFrame.Width / 2, torch = edge + side * Torch.X;
            ui.Picture(side < 0 ? Left : Right).At(Anchor.MiddleCenter, edge, 0, 2, 2);
            if (!hasTorches)
                continue;
            ui.Picture(new ModelSprite("Pennant"), colour: Theme.Quiet).At(Anchor.MiddleCenter, torch, 140 - Torch.Y, 170, 170);
            ui.Picture(Glow).At(Anchor.MiddleCenter, torch, -Torch.Y - 20, 190, 190);
            ui.Picture(new ModelSprite("Torch")).At(Anchor.MiddleCenter, torch, -Torch.Y, 100, 100);
            ui.Picture(new ModelSprite("Flame")).At(Anchor.MiddleCenter, torch, -Torch.Y - 28, 66, 66);
        }
    }).Fill().Hidden()).Fill();

    protected override void Enabled() => Frame();

    /// <summary>Hides the walls in a window that is hardly wider than the phone frame.</summary>
    protected override void Frame() => walls.SetActive(Input.ScreenSize.X > (PhoneFrame.Width + StoneWidth) * PhoneFrame.Scale);

    /// <summary>
    /// Builds the wall of one side. Stones near the phone frame or far from the torch are fainter, so the wall has no visible end.
    /// </summary>
    static Piece Stones(int side)
    {
        // Uses its own random generator, so that the wall always looks the same and the game's random numbers aren't affected.
        var random = new Random(side + 4);
        List<Field> stones = [];
        for (int row = -10; row < 10; row++)
        {
            for (float away = 18 + (row & 1) * StoneWidth / 2; away < Torch.X + Reach; away += StoneWidth)
            {
                var middle = new Vector2(away + StoneWidth / 2, -(row + .5f) * StoneHeight);
                float light = 1 - Vector2.Distance(middle, Torch) / (Reach + 80);
                if (light <= 0)
                    continue;
                var colour = Colour.Mix(Colour.Hex(0x4a4074), Colour.Hex(0x96665e), light * light * light)
                    .Cover(light * MathF.Min(1, middle.X / 170) * random.Between(.5f, .8f));
                float left = side * middle.X - StoneWidth / 2, top = row * StoneHeight;
                var place = new Padding(left + Joint, Joint - left - StoneWidth, top + Joint, Joint - top - StoneHeight);
                stones.Add(new(place, 5, colour, colour.Cover(colour.A * .7f)));
            }
        }
        return new("Stones", [.. stones]);
    }
}
