namespace Desktop.Tests;

/// <summary>Dressed heroes as large as on their own screen.</summary>
public sealed class HeroUpClose : Exhibit
{
    public override void Build()
    {
        Wardrobe.Open();
        Light(Mood.Stage);
        Look(new(0, 3.1f, 15), new(0, 1.55f, 0), 22);
        Wardrobe.Hero(26, "Warrior Legendary 2", new(-1.1f, 2.2f, 0), 20, "KingSword Legendary");
        Wardrobe.Hero(16, "Mage Epic 2", new(0, 2.2f, 0), 20, "SunStaff Epic");
        Wardrobe.Hero(6, "Rogue Legendary 2", new(1.1f, 2.2f, 0), 20, "Cutlass Legendary", "Dagger Legendary");
        Wardrobe.Hero(7, "Warrior Mythic", new(-1.1f, 0, 0), 20, "Axe Mythic", "TowerShield Mythic");
        Wardrobe.Hero(3, "Mage Legendary", new(0, 0, 0), 20, "Staff Legendary");
        Wardrobe.Hero(12, "Rogue Mythic", new(1.1f, 0, 0), 20, "Kris Mythic", "Kris Mythic");
    }
}
