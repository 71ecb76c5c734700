using Game;

namespace Desktop.Tests;

/// <summary>Everything that heroes hold, in the colours of every rarity, as icons and in the hand.</summary>
public sealed class Armoury : Exhibit
{
    static readonly string[] Things =
    [
        "Sword", "SweptSword", "KingSword", "Axe", "Hammer", "Shield", "Buckler", "TowerShield", "Staff", "SunStaff", "SkullStaff",
        "Dagger", "Cutlass", "Kris",
    ];

    public override void Build()
    {
        Wardrobe.Open();
        var ui = Ui.Canvas("Main Canvas");
        ui.Grid(7, 54, 56, () =>
        {
            for (int i = 0; i < Things.Length * 5; i++)
                ui.Card(i / Things.Length, new ModelSprite(Things[i % Things.Length], ((Rarity)(i / Things.Length)).ToString()));
        }, gap: 2).Fill(new(4, 4, 6, 0));

        Light(Mood.Stage);
        Look(new(0, 9, 46), new(0, 5.6f, 0), 16.4f);
        for (int i = 0; i < Things.Length; i++)
        {
            bool isShield = Things[i].Contains("Shield") || Things[i] == "Buckler";
            string thing = $"{Things[i]} {(Rarity)(i % 5)}", armour = i < 8 ? "Warrior Rare" : i < 11 ? "Mage Rare" : "Rogue Rare";
            Wardrobe.Hero(i + 1, armour, new((i % 7 - 3) * 1.06f, i < 7 ? 2.1f : 0, 0), 16, isShield ? null : thing, isShield ? thing : null, "Helm Cape");
        }
    }
}
