/*
 * Seats three heroes on the first seats of the camp, lets all of them relax, and gives each a
 * delayed call that starts his own act.
 */
using Game;

namespace Desktop.Tests;

/// <summary>Heroes who sit by a fire, warm their hands, laugh and get up.</summary>
public sealed class Campfire : Exhibit
{
    /// <summary>
    /// Two acts begin at second 2 and are under way by now. The third begins at 4, so the picture
    /// still shows the Rogue sitting; he gets up in a window.
    /// </summary>
    public override float Moment => 3.1f;

    public override void Build()
    {
        Wardrobe.Open();
        Light(Camp.Mood);
        Look(new(.15f, 7.9f, 15.4f), new(.15f, 1.2f, -1.2f), 44);
        Camp.Build();
        (int look, string armour, string act, float at)[] heroes = [(1, "Warrior Rare", "WarmHands", 2), (3, "Mage Rare", "Laugh", 2), (6, "Rogue Rare", "RelaxedToIdle", 4)];
        for (int i = 0; i < heroes.Length; i++)
        {
            var (look, armour, act, at) = heroes[i];
            var hero = Wardrobe.Hero(look, armour, Camp.Seats[i].place, Camp.Seats[i].turn);
            hero.Transform.LocalScale *= 1.2f;
            hero.Moveset = Moveset.Get("Camper");
            hero.Play("Relaxed");
            hero.CallLater(at, () => hero.Play(act));
        }
    }
}
