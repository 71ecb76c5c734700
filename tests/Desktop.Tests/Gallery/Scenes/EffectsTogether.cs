/*
 * Stages one crowded fight on two grounds, a dungeon floor and a meadow, to compare how well the
 * effects stand out. Build places the fighters and only notes each effect in _due with its time,
 * place and turn. Move shows the entries whose time has come, drops them from the list and pushes
 * the bolts in _flying onward.
 */
using Game;

namespace Desktop.Tests;

/// <summary>More at once than a fight ever shows: everybody must still be seen, and every effect known by its colour and shape.</summary>
public abstract class ManyEffects(Mood mood, uint ground, uint otherGround) : Battle
{
    /// <summary>
    /// Hit, due at 1.12, is .08 old at this moment and Cleave, due at 1.06, is .14, so another
    /// value here changes the age of each effect in the picture.
    /// </summary>
    public override float Moment => 1.2f;

    readonly List<(float at, string name, Vector3 place, float turn)> _due = [];
    readonly List<Transform> _flying = [];

    public override void Build()
    {
        base.Build();
        Light(mood);
        Still(Paving(-12, -14, 24, 26, otherGround, ground), shadows: ShadowMode.Off);
        Lamp.Torch(Thing("Torch", new(-4, 2.2f, -5)));

        Fighter("Knight", Spot(-.4f, -.8f), 180 + Towards, isHero: true);
        Fighter("Mage", Spot(-2.2f, -3.6f), 165 + Towards, isHero: true);
        Fighter("Ranger", Spot(2, -2.9f), 185 + Towards, isHero: true);
        string[] suffering = ["Burning", "Stunned", "Poisoned", "Electrified", "Slowed"];
        for (int i = 0; i < suffering.Length; i++)
        {
            // The goblins form a zigzag: i = 1 gives -1.7 and 1.9, i = 2 gives -.1 and .9, which
            // is the spot of Hit below.
            var place = Spot(i * 1.6f - 3.3f, .9f + i % 2);
            Fighter("Goblin", place, Towards, ring: .45f);
            _due.Add((.1f, suffering[i], place, 0));
        }
        Fighter("Troll", Spot(.8f, 4.9f), Towards, rank: Rank.Boss);

        _due.Add((1.06f, "Cleave", Spot(-.4f, -.8f), 180 + Towards));
        _due.Add((.95f, "Mending Light", Spot(2, -2.9f), 0));
        _due.Add((.9f, "Fire Bolt", Spot(-1.9f, -2.6f), 0));
        _due.Add((.1f, "Mirror Ward", Spot(-2.2f, -3.6f), 0));
        _due.Add((1.12f, "Hit", Spot(-.1f, .9f), 0));
        _due.Add((1, "Frost Nova", Spot(-2.4f, 5.4f), 0));
        _due.Add((.1f, "Enrage", Spot(.8f, 4.9f), 0));
        _due.Add((.1f, "Loot Epic", Spot(3.5f, -.9f), 0));
        _due.Add((.1f, "Loot Legendary", Spot(-3.6f, -1.7f), 0));
        _due.Add((.1f, "Venom Cloud", Spot(-2.2f, -7.4f), 0));
        _due.Add((.1f, "Poisoned", Spot(2, -6.5f), 0));
        _due.Add((1, "Gold Spawn", Spot(.6f, -4.6f), 0));
    }

    public override void Move(float time)
    {
        foreach (var (at, name, place, turn) in _due)
        {
            if (time < at)
                continue;
            var made = Effects.Show(name, place, Euler(0, turn, 0)).Transform;
            if (name == "Fire Bolt")
            {
                // Aiming at a point of the bolt's own height keeps its flight level.
                made.LookAt(Spot(-.1f, 2) with { Y = made.Position.Y });
                _flying.Add(made);
            }
        }
        // Uses the same test as the loop, so that nothing is shown twice. It has to follow the
        // loop, because a list must not shrink while foreach runs over it.
        _due.RemoveAll(due => time >= due.at);
        // The step is fixed for each call and ignores time: 60 calls move a bolt by 10.
        foreach (var one in _flying)
            one.Position += one.Forward * (10 / 60f);
    }
}

public sealed class EffectsInADungeon() : ManyEffects(Mood.Dungeon, 0x59566b, 0x625f74);

/// <summary>Green on green is the hardest.</summary>
public sealed class EffectsOnAMeadow() : ManyEffects(Mood.Day, 0x5fae3c, 0x66b642);
