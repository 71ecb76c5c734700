/*
 * Stages a still fight in a dungeon, with six heroes on one side and five enemies and a troll boss
 * facing them. Build opens the wardrobe before the base scene, then adds light, floor and torch,
 * and then the fighters. Enemies get their ground ring through an argument of Fighter, heroes
 * through Ring.
 */
namespace Desktop.Tests;

/// <summary>Dressed heroes among enemies, from where a fight is seen: everybody must be known at a glance.</summary>
public sealed class PartyFight : Battle
{
    public override void Build()
    {
        Wardrobe.Open();
        base.Build();
        Light(Mood.Dungeon);
        Still(Paving(-12, -14, 24, 26), shadows: ShadowMode.Off);
        Lamp.Torch(Thing("Torch", new(-4, 2.2f, -5)));

        Ring(Wardrobe.Hero(1, "Warrior Epic", Spot(-.4f, -.8f), 196 + Towards, "SweptSword Epic", "Shield Epic", isFar: true));
        Ring(Wardrobe.Hero(2, "Mage Rare", Spot(-1.9f, -3.3f), 165 + Towards, "Staff Rare", isFar: true));
        Ring(Wardrobe.Hero(1, "Rogue Rare", Spot(1.7f, -2.8f), 185 + Towards, "Dagger Rare", "Dagger Rare", isFar: true));
        Ring(Wardrobe.Hero(2, "Warrior Legendary", Spot(-3.4f, -1.8f), 30 + Towards, "KingSword Legendary", isFar: true));
        Ring(Wardrobe.Hero(2, "Mage Mythic", Spot(3.3f, -1.2f), 20 + Towards, "Staff Mythic", isFar: true));
        Ring(Wardrobe.Hero(2, "Rogue Mythic 2", Spot(3.4f, -3.6f), 10 + Towards, "Cutlass Mythic", isFar: true));
        string[] foes = ["Goblin", "Skeleton", "Bandit", "Wolf", "Zombie"];
        // The enemies form a zigzag: x runs from -3.2 to 2.8, odd indexes stand .9 deeper, and the
        // turn falls from 32 to -32 around Towards.
        for (int i = 0; i < foes.Length; i++)
            Fighter(foes[i], Spot(i * 1.5f - 3.2f, 1.1f + i % 2 * .9f), (2 - i) * 16 + Towards, ring: .45f);
        Fighter("Troll", Spot(.6f, 4.4f), Towards, rank: Rank.Boss, ring: .45f);
    }

    static void Ring(Animator hero) => hero.Transform.Parent!.Object.Add<GroundRing>();
}
