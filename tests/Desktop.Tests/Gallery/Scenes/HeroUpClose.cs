/*
 * Lines up nine armed heroes in three rows to judge armour and weapons at a large size. Each row
 * holds a warrior, a mage and a rogue in this order, so a column compares one class across
 * rarities. The rows are collected first, and Show comes after the last of them.
 */
namespace Desktop.Tests;

/// <summary>Heroes with armour and weapons, as large as on the screen that shows a single hero.</summary>
public sealed class HeroUpClose : Exhibit
{
    public override void Build()
    {
        Wardrobe.Open();
        Light(Mood.Stage);
        var lineup = new Lineup(3.9f);
        lineup.AddRow(1.1f,
            Wardrobe.Hero(26, "Warrior Legendary 2", turn: 20, weapon: "KingSword Legendary"),
            Wardrobe.Hero(16, "Mage Epic 2", turn: 20, weapon: "SunStaff Epic"),
            Wardrobe.Hero(6, "Rogue Legendary 2", turn: 20, weapon: "Cutlass Legendary", offHand: "Dagger Legendary"));
        // The only row with a mythic set; both off-hand kinds appear, a shield and a second blade.
        lineup.AddRow(1.1f,
            Wardrobe.Hero(7, "Warrior Mythic", turn: 20, weapon: "Axe Mythic", offHand: "TowerShield Mythic"),
            Wardrobe.Hero(3, "Mage Legendary", turn: 20, weapon: "Staff Legendary"),
            Wardrobe.Hero(12, "Rogue Mythic", turn: 20, weapon: "Kris Mythic", offHand: "Kris Mythic"));
        lineup.AddRow(1.1f,
            Wardrobe.Hero(1, "Warrior Rare 2", turn: 20, weapon: "Sword Rare", offHand: "Shield Rare"),
            Wardrobe.Hero(4, "Mage Common", turn: 20, weapon: "Staff Common"),
            Wardrobe.Hero(5, "Rogue Common", turn: 20, weapon: "Dagger Common"));
        lineup.Show();
    }
}
