namespace Desktop.Tests;

/// <summary>Heroes who sit by a fire, warm their hands, laugh and get up.</summary>
public sealed class Campfire : Exhibit
{
    public override float Moment => 3.1f;

    public override void Build()
    {
        Wardrobe.Open();
        Light(Mood.Night);
        Look(new(0, 4, 10), new(0, .9f, 0), 36);
        Still(new Shape().Box(new(-6, -.2f, -6), new(6, 0, 6), Colour.Hex(0x4a6a4c)), shadows: ShadowMode.Off);
        Thing("Fire", new(0, .6f, .2f)).Add<Lamp>();
        Prop("LitCampfire", 0, .2f);
        (int look, string armour, float x, float z, float turn, string? act)[] heroes =
        [
            (1, "Warrior Rare", -1.6f, .3f, 70, null), (3, "Mage Rare", -.7f, -1.3f, 24, "WarmHands"),
            (6, "Rogue Rare", .8f, -1.3f, -28, "Laugh"), (26, "Warrior Legendary", 1.7f, .3f, -75, "RelaxedToIdle"),
        ];
        foreach (var (look, armour, x, z, turn, act) in heroes)
        {
            Prop("Log", x, z, turn, .7f);
            var hero = Wardrobe.Hero(look, armour, new(x, 0, z), turn, without: "Helm");
            hero.Moveset = Moveset.Get("Camper");
            hero.Play("Relaxed");
            if (act is not null)
                hero.CallLater(act == "RelaxedToIdle" ? 2.7f : 2, () => hero.Play(act));
        }
    }
}
