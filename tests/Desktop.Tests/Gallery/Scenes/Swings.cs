using Game;

namespace Desktop.Tests;

/// <summary>
/// The trails that weapons leave in the air, seen from the camera of a fight. A hero's trail has the colour of his weapon, an enemy's trail
/// that of his rank.
/// </summary>
public sealed class Swings : Exhibit
{
    readonly List<Animator> _fighters = [];

    public override float Moment => .4f;

    public override void Build()
    {
        Effects.Register();
        LookAsInAFight(At(-.75f, .2f, .5f));
        Wardrobe.Open();
        Light(Mood.Dungeon);
        Still(Paving(-12, -14, 24, 26), shadows: ShadowMode.Off);
        _fighters.Add(Wardrobe.Hero(1, "Warrior Epic", new(-2.6f, 0, .9f), 196, "SweptSword Epic", "Shield Epic", isFar: true));
        _fighters.Add(Wardrobe.Hero(2, "Warrior Legendary", new(.8f, 0, 2.6f), 150, "KingSword Legendary", isFar: true));
        _fighters.Add(Wardrobe.Hero(6, "Rogue Rare", new(-1.9f, 0, 3.9f), 190, "Dagger Rare", "Dagger Rare", isFar: true));
        Enemy("Goblin", new(-4, 0, -2.2f), 10);
        Enemy("Skeleton Elite", new(-1.2f, 0, -2.6f), 0);
        Enemy("Bandit Miniboss Fire", new(1.8f, 0, -1.4f), -20);
        foreach (var (fighter, move) in _fighters.Zip(["Slash", "Chop", "Stab", "Slash", "Sweep", "Slash"]))
            fighter.Play(move);
    }

    /// <summary>Adds an enemy together with the trail of his weapon. In the game, he gets the trail when he joins a fight.</summary>
    void Enemy(string name, Vector3 place, float turn)
    {
        var model = EngineObject.Instantiate(Assets.Get<Template>("figures/" + name), place, Euler(0, turn, 0));
        model.Get<WeaponTrailController>()!.trail.AddRange(model.GetAllInChildren<ParticleSystem>(inactive: true)
            .Where(static effect => effect.Object.Tag == "WeaponTrail"));
        _fighters.Add(model.Get<Animator>()!);
    }

    /// <summary>
    /// Reads the position of each weapon in every frame. Otherwise poses would only be computed for the picture, and a movement begins with
    /// the pose that was computed last.
    /// </summary>
    public override void Move(float time)
    {
        foreach (var fighter in _fighters)
            _ = fighter.Get<CharacterLimbs>()!.weapon.Transform.Position;
    }
}
