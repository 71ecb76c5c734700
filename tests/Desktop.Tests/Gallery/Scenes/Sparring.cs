/*
 * Keeps three heroes fighting without opponents. Build places them, and Move gives each hero who
 * has come to rest the next attack from his own list. Attacks, _heroes and _next share one index,
 * so a hero's place in one array must match his place in the others.
 */
using Game;

namespace Desktop.Tests;

/// <summary>Heroes who show all their attacks one after the other. In a window, you can judge how one flows into the next.</summary>
public sealed class Sparring : Exhibit
{
    static readonly (int trigger, int action)[][] Attacks =
    [
        [(2, 1), (2, 4), (2, 2), (2, 3), (2, 9), (2, 5), (2, 6), (7, 1)],
        [(3, 2), (3, 1), (3, 3), (3, 8), (3, 6), (7, 2)],
        [(2, 7), (2, 8), (2, 1), (2, 5), (3, 6), (7, 3)],
    ];

    readonly Animator[] _heroes = new Animator[3];
    readonly int[] _next = new int[3];

    public override float[] Moments => [.12f, .3f, .42f, 1.15f, 1.32f, 2.3f, 2.55f, 3.5f, 3.8f];

    public override void Build()
    {
        Effects.Register();
        Wardrobe.Open();
        Light(Mood.Stage);
        Look(new(0, 8, 24), new(0, 3.3f, 0), 17.5f);
        _heroes[0] = Wardrobe.Hero(1, "Warrior Epic", new(0, 4.8f, 0), 55, "SweptSword Epic", "Shield Epic");
        _heroes[1] = Wardrobe.Hero(4, "Mage Rare", new(0, 2.2f, 0), 40, "SunStaff Rare");
        _heroes[2] = Wardrobe.Hero(6, "Rogue Rare", default, 50, "Dagger Rare", "Dagger Rare");
    }

    public override void Move(float time)
    {
        for (int i = 0; i < _heroes.Length; i++)
        {
            // Waits until the hero is fully at rest, so that an attack is neither cut short nor
            // counted before it can begin.
            if (_heroes[i].GetCurrentState().Name != "Idle" || _heroes[i].IsInTransition())
                continue;
            // The counter only grows, and the remainder wraps it: with 8 attacks, counter 7 gives
            // the last one and counter 8 the first again.
            var (trigger, action) = Attacks[i][_next[i]++ % Attacks[i].Length];
            _heroes[i].SetInteger("TriggerNumber", trigger);
            _heroes[i].SetInteger("ActionNumber", action);
            _heroes[i].SetTrigger("Trigger");
        }
    }
}
