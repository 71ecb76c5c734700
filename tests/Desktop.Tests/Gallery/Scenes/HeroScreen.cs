using Game;

namespace Desktop.Tests;

/// <summary>A hero with everything it wears, built from theme pieces alone.</summary>
public sealed class HeroScreen : Exhibit
{
    const int Epic = 2, Rare = 1, Legendary = 3;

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
            ui.Shade(Pieces.Backdrop).Fill(new(0, 0, 41, 0));
            ui.Tabs((Signs.Helm, "Equipment", _ => { }), (Signs.Book, "Skills", _ => { }), (Signs.Weight, "Training", _ => { }), (Signs.Bars, "Stats", _ => { }));
            ui.Here.GetChild(1).Top(41, aside: 6);
            Details(ui);
        }).Bottom(293);
    }

    static void Header(Ui ui)
    {
        ui.SignButton(Signs.Back, () => { }).At(10, 10, 40, 42);
        ui.Money(new ModelSprite("Coin"), "12.4K").Transform.Parent!.At(Anchor.UpperRight, 10, 14, 84, 28);
        ui.Row(() =>
        {
            ui.Picture(Pieces.Medallion(Theme.Rarity[Epic], Colour.Hex(0x3a2168)), 27);
            ui.Within(ui.Here.GetChild(0), () => ui.Picture(Signs.Sword).At(Anchor.MiddleCenter, 0, 0, 15, 15));
            ui.Label("Hadrun", Text.Title);
        }).Top(30, down: 8).Object.Get<LineGroup>()!.ChildAlignment = Anchor.MiddleCenter;
        ui.Label("Epic Warrior", Text.Label.Of(Theme.RarityText[Epic]).Sized(16)).Top(16, down: 37);
        var experience = ui.Bar(Theme.Experience, 15, ui.Label("1,840 / 2,600", Text.Label.Of(Theme.White))).At(116, 58, 182, 15);
        experience.Value = .71f;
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
        for (int i = 0; i < worn.Length; i++)
        {
            var (item, rarity, level, plus) = worn[i];
            var card = ui.Card(rarity, new ModelSprite(item, rarity == Rare ? "Rare" : rarity == Epic ? "Epic" : "Legendary"), level, plus, () => { })
                .At(i < 4 ? 10 : 326, 84 + i % 4 * 72, 64, 66);
            if (i == 0)
                ui.BetterMark(card);
        }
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
            ui.Within(ui.Here.GetChild(0), () =>
            {
                ui.Card(Epic, new ModelSprite("WingedHelm", "Epic")).At(7, 6, 50, 50);
                ui.Label("Duskwarden Helm", Text.Value.Of(Theme.RarityText[Epic]), Anchor.MiddleLeft).At(66, 11, 210, 18);
                ui.Label("Better helm in your bag", Text.Sentence.Sized(14), Anchor.MiddleLeft).At(66, 32, 210, 18);
                ui.Button("Equip", () => { }, Theme.Confirm, height: 40).At(Anchor.MiddleRight, 10, 0, 80, 42);
            });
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

    static void Stage()
    {
        Look(new(0, 2.55f, 12), new(0, .02f, 0), 26.5f);
        Light(Mood.Stage);
        Figure.Add("KnightUpClose", null, palette: "Epic").Transform.Rotation = Euler(0, 20, 0);
    }
}
