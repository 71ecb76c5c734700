namespace Desktop.Tests;

/// <summary>Both cuts of every armour: a row for each rarity, a pair of columns for each class.</summary>
public sealed class ArmourByRarity : Exhibit
{
    public override void Build()
    {
        Wardrobe.Open();
        Light(Mood.Stage);
        Look(new(0, 10.3f, 46), new(0, 5.75f, 0), 16.4f);
        string[] classes = ["Warrior", "Mage", "Rogue"], rarities = ["Common", "Rare", "Epic", "Legendary", "Mythic"];
        string[][] weapons =
        [
            ["Sword", "Axe", "SweptSword", "KingSword", "Hammer"], ["Staff", "Staff", "Staff", "Staff", "Staff"],
            ["Dagger", "Dagger", "Cutlass", "Dagger", "Cutlass"],
        ];
        for (int row = 0; row < rarities.Length; row++)
        {
            for (int column = 0; column < 6; column++)
            {
                string armour = $"{classes[column / 2]} {rarities[row]}{(column % 2 == 0 ? "" : " 2")}";
                var place = new Vector3((column - 2.5f) * 1.2f, (4 - row) * 2.35f, 0);
                Wardrobe.Hero(column % 2 + 1, armour, place, 18, weapons[column / 2][row] + " " + rarities[row],
                    column == 0 ? "Shield " + rarities[row] : column >= 4 ? "Dagger " + rarities[row] : null);
            }
        }
    }
}
