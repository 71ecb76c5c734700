/*
 * Two exhibits that open the wardrobe and then fill a grid of framed icons on a canvas. The first
 * also lights a stage below the icons and lets one hero hold each thing; the second takes its
 * names from the armour table.
 */
using Game;

namespace Desktop.Tests;

/// <summary>All weapons and shields of heroes, as icons and in their hands.</summary>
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
            for (int i = 0; i < Things.Length * 2; i++)
            {
                // The list is walked twice, first as Rare and then as Legendary: i = 20 gives
                // Things[6], a Legendary Buckler.
                var rarity = i < Things.Length ? Rarity.Rare : Rarity.Legendary;
                ui.Framed(rarity, new ModelSprite(Things[i % Things.Length], $"{rarity}"));
            }
        }, gap: 2).Fill(new(4, 4, 6, 0));

        Light(Mood.Stage);
        Look(new(0, 9.2f, 46), new(0, 5.2f, 0), 16.4f);
        for (int i = 0; i < Things.Length; i++)
        {
            bool isShield = Things[i].Contains("Shield") || Things[i] == "Buckler";
            // The armour follows from the position in Things: 0 to 7 are for Warriors, 8 to 10 for
            // Mages, the rest for Rogues. A thing inserted in the middle moves these borders.
            string thing = $"{Things[i]} {(Rarity)(i % 5)}", armour = i < 8 ? "Warrior Rare" : i < 11 ? "Mage Rare" : "Rogue Rare";
            // Five heroes to a row, from the top down: i = 7 is column 2 of row 1, which gives x =
            // 0 and y = 2.4.
            var place = new Vector3((i % 5 - 2) * 1.4f, (2 - i / 5) * 2.4f, 0);
            Wardrobe.Hero(i + 1, armour, place, 16, isShield ? null : thing, isShield ? thing : null, "Helm Cape");
        }
    }
}

/// <summary>The icons of all armour. The two variants of each rarity are side by side.</summary>
public sealed class ArmourIcons : Exhibit
{
    public override void Build()
    {
        Wardrobe.Open();
        var ui = Ui.Canvas("Main Canvas");
        ui.Grid(10, 38, 46, () =>
        {
            // The second word of a name must be a rarity, or Enum.Parse throws.
            foreach (string name in ArmourTable.Names)
                ui.Framed(Enum.Parse<Rarity>(name.Split(' ')[1]), Assets.Get<Sprite>("icons/armour/" + name));
        }, gap: 1).Fill(new(4, 4, 4, 0));
    }
}
