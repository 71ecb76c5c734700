/*
 * Builds a mock hero screen with fixed texts and empty button actions over a lit 3D stage. Build
 * sets up the stage first, then lays the header, the gear, the power and the details over it.
 * Knight, called by Stage, fills the fields that Move needs, so Move can only run after Build.
 * Move then puts sword and shield back into the hands of the breathing figure.
 */
using Game;

namespace Desktop.Tests;

/// <summary>A hero with everything it wears, built from theme pieces alone.</summary>
public sealed class HeroScreen : Exhibit
{
    /// <summary>
    /// These serve as indexes into Theme.Rarity and Theme.RarityText and as the rarity of the
    /// cards, so they must match the order there.
    /// </summary>
    const int Epic = 2, Rare = 1, Legendary = 3;

    const float Yaw = 20;

    /// <summary>
    /// Kept as a field so that Move can refill the same array each time.
    /// </summary>
    readonly Matrix4x4[] _joints = new Matrix4x4[Skeleton.Joints];
    Animator _knight;
    Transform _sword, _shield;

    public override void Build()
    {
        Stage();
        var ui = Ui.Canvas("Main Canvas");
        ui.Shade(Pieces.TopShade).Top(84);
        Header(ui);
        Gear(ui);
        Power(ui);
        ui.Box("Details", () =>
        {
            ui.Tabs((Signs.Helm, "Equipment", _ => { }), (Signs.Book, "Skills", _ => { }), (Signs.Weight, "Training", _ => { }), (Signs.Bars, "Stats", _ => { }));
            // Child 0 is the row of tabs, as it was added first. Its height of 41 returns as the
            // top inset of the sheet, and as 51, with a margin of 10, in Details.
            ui.Here.GetChild(0).Top(41, aside: 6);
            ui.Shade(Pieces.Sheet).Fill(new(0, 0, 41, 0));
            Details(ui);
        }).Bottom(293);
    }

    static void Header(Ui ui)
    {
        ui.SignButton(Signs.Back, () => { }).At(10, 10, 40, 42);
        // The returned element sits inside a larger one, and it is the parent that has to be
        // placed.
        ui.Money(new ModelSprite("Coin"), "12.4K").Transform.Parent!.At(Anchor.UpperRight, 10, 14, 84, 28);
        ui.Row(() =>
        {
            ui.Picture(Pieces.Medallion(Theme.Rarity[Epic], Colour.Hex(0x3a2168)), 27);
            // Child 0 is the medallion just added, so the sword lands on it instead of becoming
            // another item of the row.
            ui.Within(ui.Here.GetChild(0), () => ui.Picture(Signs.Sword).At(Anchor.MiddleCenter, 0, 0, 15, 15));
            ui.Label("Hadrun", Text.Title);
        }).Top(30, down: 8);
        ui.Label("Epic Warrior", Text.Label.Of(Theme.RarityText[Epic]).Sized(16)).Top(16, down: 37);
        var experience = ui.Bar(Theme.Experience, 15, ui.Label("1,840 / 2,600", Text.Label.Of(Theme.White))).At(116, 58, 182, 15);
        // Worked out by hand from the label: 1,840 / 2,600 is about .71. Change both together.
        experience.Value = .71f;
        // Reaches from 92 to 132 and so overlaps the start of the bar at 116, which is why it is
        // added after the bar.
        ui.Box("Level", () => ui.Label("24", Text.Value).Fill()).At(92, 55, 40, 21)
            .Object.Add<Image>(image => image.Sprite = Pieces.Plate(Colour.Hex(0x3a55b0)));
    }

    static void Gear(Ui ui)
    {
        (string item, int rarity, string level, string plus)[] worn =
        [
            ("CrestedHelm", Epic, "22", "+4"), ("Armour", Epic, "24", "+6"), ("Gloves", Epic, "21", "+3"), ("Boots", Rare, "19", "+2"),
            ("SweptSword", Epic, "24", "+7"), ("Shield", Epic, "23", "+5"), ("Cape", Legendary, "24", "+5"),
        ];
        // The first four items go down the left side and the other three down the right: i = 5
        // gives 326 and 84 + 1 * 72 = 156.
        for (int i = 0; i < worn.Length; i++)
        {
            var (item, rarity, level, plus) = worn[i];
            var card = ui.Card(rarity, new ModelSprite(item, rarity == Rare ? "Rare" : rarity == Epic ? "Epic" : "Legendary"), level, plus, () => { })
                .At(i < 4 ? 10 : 326, 84 + i % 4 * 72, 64, 66);
            // Marks the helm, to agree with the hint about a better helm in Details.
            if (i == 0)
                ui.BetterMark(card);
        }
        // Takes the free fourth place on the right: 84 + 3 * 72 = 300.
        ui.PictureButton("Best", Signs.Up, () => { }, Theme.Confirm).At(326, 300, 64, 66);
    }

    static void Power(Ui ui) => ui.Box("Power", () =>
    {
        ui.Picture(Signs.CrossedSwords, colour: Theme.Gold, outline: 1).At(Anchor.MiddleLeft, 14, 0, 17, 17);
        ui.Label("Power", Text.Label, Anchor.MiddleLeft).Fill(new(37, 0, 0, 0));
        ui.Label("4,820", Text.Gold.Sized(22), Anchor.MiddleRight).Fill(new(0, 11, 0, 0));
    }).At(124, 378, 152, 31).Object.Add<Image>(image => image.Sprite = Pieces.GoldPill);

    static void Details(Ui ui)
    {
        ui.Column(() =>
        {
            ui.Panel(() => { }, Pieces.PanelOf(Colour.Hex(0x372d58), Colour.Hex(0x6a5a9a))).Tall(62);
            // Child 0 of the column is the panel above, so the panel has to stay the first thing
            // added. Its content is placed by hand and not by the column.
            ui.Within(ui.Here.GetChild(0), () =>
            {
                ui.Card(Epic, new ModelSprite("WingedHelm", "Epic")).At(7, 6, 50, 50);
                ui.Label("Duskwarden Helm", Text.Value.Of(Theme.RarityText[Epic]), Anchor.MiddleLeft).At(66, 11, 210, 18);
                ui.Label("Better helm in your bag", Text.Sentence.Sized(14), Anchor.MiddleLeft).At(66, 32, 210, 18);
                ui.Button("Equip", () => { }, Theme.Confirm, height: 40).At(Anchor.MiddleRight, 10, 0, 80, 42);
            });
            // Two cells of 188 and the gap of 4 make 380, as wide as the seven cards' outer edges,
            // from 10 to 390.
            ui.Grid(2, 188, 31, () =>
            {
                ui.Stat(Signs.Heart, Colour.Hex(0xff6a6a), "Health", "4,120", hasGains: true).ShowGain("210");
                ui.Stat(Signs.Sword, Colour.Hex(0xffc060), "Attack", "612", hasGains: true);
                ui.Stat(Signs.Shield, Colour.Hex(0x7ab8ff), "Armour", "388", hasGains: true).ShowGain("41");
                ui.Stat(Signs.Bolt, Colour.Hex(0xffe45a), "Speed", "1.20", hasGains: true);
                ui.Stat(Signs.Burst, Colour.Hex(0xff9a4a), "Crit", "14%", hasGains: true);
                ui.Stat(Signs.Boot, Colour.Hex(0x8af0c0), "Dodge", "6%", hasGains: true).ShowGain("2%");
            }, gap: 4);
            ui.Button("Level up", () => { }, Theme.Spend, Signs.Up, 48, more: () =>
            {
                ui.Picture(new ModelSprite("Coin"), 20);
                ui.Label("2,400", Text.Price.Sized(20));
            });
        }, gap: 8).Fill(new(10, 10, 51, 10));
    }

    void Stage()
    {
        Look(new(0, 2.55f, 12), new(0, .02f, 0), 26.5f);
        // Changes a copy, so Mood.Stage keeps its values for other scenes. The camera is about
        // 12.3 from the knight, so the fog starts at him and covers the walls behind.
        Light(Mood.Stage with
        {
            Direction = new(.5f, -1, -.85f),
            Sun = new(1, .92f, .84f),
            Ground = new(.08f, .05f, .15f),
            Sky = new(.20f, .18f, .36f),
            FogColour = Colour.Hex(0x4d2485),
            FogFrom = 12.2f,
            FogTo = 17,
            ShadowWidth = 9,
            Backdrop = new()
            {
                Top = Colour.Hex(0x3a1c6c),
                Bottom = Colour.Hex(0x4a2290),
                Rays = 18,
                RayColour = Colour.Hex(0xe0a8ff, .42f),
                RayMiddle = new(.5f, .27f),
            },
        });
        Hall(new Random(7));
        Knight();
        Lights();
    }

    void Knight()
    {
        // Unarmed, because sword and shield are separate things that Move places.
        var knight = _knight = Figure.Add("Knight", null, palette: "WarriorEpic", armed: false);
        knight.Moveset = Moveset.Get("OnStage");
        knight.Transform.Position = new(-.06f, 0, 0);
        knight.Transform.Rotation = Euler(0, Yaw, 0);
        // Hides the inherited Thing inside this method, hence the call through Exhibit.
        MeshRenderer Thing(string model, string palette) => Exhibit.Thing(model).Add<MeshRenderer>(renderer => renderer.Shape = Props.Get(model, palette));
        _sword = Thing("SweptSword", "Epic").Transform;
        _shield = Thing("Shield", "Epic").Transform;
        _shield.LocalScale = new(.86f);
    }

    /// <summary>Sword and shield stay in the hands and keep their best side, however the hero breathes.</summary>
    public override void Move(float time)
    {
        // Has to come first, since Palm reads the joints of the current pose from this array.
        _knight.Place(_joints);
        Vector3 Palm(Joint fore) => Vector3.Transform(new(0, -.31f, .015f), _joints[(int)fore]);
        // Only the positions follow the arms. The rotations come from this fixed turn of 20 - 8 =
        // 12 degrees, which also turns the shield's offset.
        var body = Euler(0, Yaw - 8, 0);
        (_sword.Position, _sword.Rotation) = (Palm(Joint.ForeR), body * Euler(0, 0, 18));
        (_shield.Position, _shield.Rotation) = (Palm(Joint.ForeL) + Vector3.Transform(new(.1f, -.02f, .13f), body), body * Euler(0, 30, 0));
    }

    /// <summary>Dark walls that leave the middle open for the light, and a stand in the colour of the hero's rarity.</summary>
    static void Hall(Random random)
    {
        const float Back = -2.6f;
        // Draws a new shade at each call. Walls and floor share one random sequence, so an extra
        // draw changes all that is built after it.
        Colour Stone() => Colour.Hex(0x4a4068).Shade(random.Between(.85f, 1.15f));
        foreach (var (from, to) in (ReadOnlySpan<(float, float)>)[(-5.6f, -1.75f), (1.75f, 5.6f)])
            Still(Masonry.Wall(from, to, static _ => 5, new(.62f, .36f, 1), Stone, random), new(0, -.36f, Back - .5f));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            var column = new Shape()
                .Loft(Colour.Hex(0x443a68), 8, 3.5f, (-.4f, .42f, .42f), (-.05f, .42f, .42f), (0, .36f, .36f))
                .Loft(Colour.Hex(0x3a3160), 8, 3.5f, (0, .3f, .3f), (5, .3f, .3f));
            // The shaft reaches .3 to each side of 1.62, from 1.32 to 1.92, and so hides the end
            // of the wall at 1.75.
            Still(column, new(side * 1.62f, 0, Back));
        }
        var floor = Masonry.Floor(-5.6f, -4.9f, 16, 16, .7f, (_, _) => Colour.Hex(0x453d62).Shade(random.Between(.85f, 1.1f)), random);
        // The floor lies .36 below zero, while the knight stands at zero on the dais.
        Still(floor, new(0, -.36f, 0), shadows: ShadowMode.Off);
        Still(Masonry.Dais(1.22f, Theme.Rarity[Epic]), turn: 9);
    }

    static void Lights()
    {
        void Lamp(Vector3 place, float strength) =>
            Thing("Lamp", place).Add<Lamp>(lamp => (lamp.Colour, lamp.Intensity) = (Theme.Rarity[Epic], strength));
        Lamp(new(-1.3f, 1.9f, -1.3f), 1.7f);
        Lamp(new(1.3f, 1.7f, -1.3f), 1.7f);
        Lamp(new(0, .35f, 1.5f), .7f);
        Lamp(new(0, 2.4f, -3.6f), 3);
        void Shine(Vector3 place, float size, Colour colour) => Thing("Glow", place).Add<Glow>(glow => (glow.Size, glow.Colour) = (size, colour));
        Shine(new(0, 1.6f, -1.6f), 3.4f, Colour.Hex(0xa040ff, .45f));
        // Has its own seed, so that changes to the hall leave the sparks where they are.
        var random = new Random(3);
        // Scatters sparks in a ring around the knight. Those with Z above -.1 and X within .62 of
        // the middle are left out: an angle of a quarter turn gives X = 0 and is dropped. So fewer
        // than 60 can appear.
        for (int i = 0; i < 60; i++)
        {
            float angle = random.Between(0, MathF.Tau), radius = random.Between(.55f, 1.3f);
            var place = new Vector3(MathF.Cos(angle) * radius, random.Between(.05f, 2.35f), MathF.Sin(angle) * radius);
            // Not in front of the hero.
            if (place.Z <= -.1f || MathF.Abs(place.X) >= .62f)
                Shine(place, random.Between(.03f, .1f), Colour.Hex(i % 4 == 0 ? 0xffe0a0u : 0xc07affu));
        }
    }
}
