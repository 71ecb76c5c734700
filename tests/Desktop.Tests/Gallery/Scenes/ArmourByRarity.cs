/*
 * Builds five rows of six heroes: the row chooses the rarity, the column chooses class and variant
 * together, and the lineup is shown after its last row has been added.
 */
namespace Desktop.Tests;

/// <summary>Heroes in both variants of every armour: a row for each rarity, two columns for each class.</summary>
public sealed class ArmourByRarity : Exhibit
{
    public override void Build()
    {
        Wardrobe.Open();
        Light(Mood.Stage);
        var lineup = new Lineup(8.6f);
        string[] classes = ["Warrior", "Mage", "Rogue"], rarities = ["Common", "Rare", "Epic", "Legendary", "Mythic"];
        string[][] weapons =
        [
            ["Sword", "Axe", "SweptSword", "KingSword", "Hammer"], ["Staff", "Staff", "Staff", "Staff", "Staff"],
            ["Dagger", "Dagger", "Cutlass", "Dagger", "Cutlass"],
        ];
        for (int row = 0; row < rarities.Length; row++)
        {
            // Column / 2 picks the class and column % 2 the variant, so column 3 in row 2 becomes
            // "Mage Epic 2" with "Staff Epic". A shield goes to the first Warrior alone, a second
            // dagger to both Rogues.
            lineup.AddRow(1, [.. Enumerable.Range(0, 6).Select(column => Wardrobe.Hero(
                column % 2 + 1,
                $"{classes[column / 2]} {rarities[row]}{(column % 2 == 0 ? "" : " 2")}",
                turn: 18,
                weapon: weapons[column / 2][row] + " " + rarities[row],
                offHand: column == 0 ? "Shield " + rarities[row] : column >= 4 ? "Dagger " + rarities[row] : null))]);
        }
        lineup.Show();
    }
}
