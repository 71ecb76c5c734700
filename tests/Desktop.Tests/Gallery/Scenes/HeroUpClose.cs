namespace Desktop.Tests;

/// <summary>Three dressed heroes as large as on their own screen.</summary>
public sealed class HeroUpClose : Exhibit
{
    public override void Build()
    {
        Wardrobe.Open();
        Light(Mood.Stage);
        Look(new(0, 3.1f, 15), new(0, 1.55f, 0), 22);
        Wardrobe.Hero(1, null, new(-1.1f, 2.2f, 0), 20);
        Wardrobe.Hero(1, "Warrior Common", new(0, 2.2f, 0), 20, "Sword Common", "Buckler Common", without: "Helm");
        Wardrobe.Hero(2, "Warrior Common", new(1.1f, 2.2f, 0), 20, "Axe Common");
        Wardrobe.Hero(1, "Warrior Rare", new(-1.1f, 0, 0), 20, "Sword Rare", "Shield Rare");
        Wardrobe.Hero(1, "Warrior Epic", new(0, 0, 0), 20, "SweptSword Epic", "Shield Epic");
        Wardrobe.Hero(2, "Warrior Epic", new(1.1f, 0, 0), 200, "SweptSword Epic", "Shield Epic");
    }
}
