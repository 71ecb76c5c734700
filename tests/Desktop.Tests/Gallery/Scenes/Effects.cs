using Game;

namespace Desktop.Tests;

/// <summary>
/// Shows effects as film strips: each row shows one effect at four moments, seen from the camera of a fight. A fighter beside the effect
/// shows its scale.
/// </summary>
public abstract class EffectsExhibit(params string[] names) : Exhibit
{
    const int Columns = 4, Rows = 7;

    /// <summary>Units between two cells of the picture. Each cell has its own camera, which must not see the next cell.</summary>
    const int Apart = 60;

    static readonly Vector3 FromCorner = new(-.24f, 0, .5f);

    protected virtual float[] Ages => [.07f, .17f, .32f, .6f];

    /// <summary>Whether looping effects are shown from their first moment on. If false, they are already running.</summary>
    protected virtual bool ShowsOpenings => false;

    /// <summary>Seconds until the picture. By then, looping effects look the same all the time.</summary>
    public override float Moment => 1.6f;

    /// <summary>Units per second at which the effects fly. 0 for effects that stay in their place.</summary>
    protected virtual float Speed => 0;

    /// <summary>Offset from the effect to the fighter who shows its scale.</summary>
    protected virtual Vector3 Stands => default;

    /// <summary>Width of the ground that a cell of the picture shows, in units.</summary>
    protected virtual float Wide => 5.6f;

    readonly List<(float at, Vector3 place, string name)> _due = [];
    readonly List<Transform> _flying = [];

    public override void Build()
    {
        Effects.Register();
        Light(Mood.Dungeon);
        Thing("Edges").Add<PostVolume>(volume => volume.Profile = new() { Top = 0, Bottom = 0 });
        var floor = Paving(-7, -7, 14, 14);
        for (int cell = 0; cell < names.Length * Columns; cell++)
        {
            var (row, column) = (cell / Columns, cell % Columns);
            var middle = new Vector3(cell * Apart, 0, 0);
            Still(floor, middle, shadows: ShadowMode.Off);
            Fighter(Speed > 0 ? "Goblin" : "Knight", middle + Stands, 23.5f, isHero: Speed == 0);
            if (column == 0)
                Thing("Name", middle + FromCorner * Wide)
                    .Add<TextMesh>(text => (text.Text, text.Size, text.IsOnTop, text.Anchor) = (names[row], Wide * .085f, true, TextAnchor.Left));
            var eye = Look(middle + new Vector3(5.2f, 14.6f, 14.2f) + new Vector3(.2f, .6f, -.2f), middle + new Vector3(.2f, .6f, -.2f), Wide * 2.7f);
            eye.Viewport = new(column / (float)Columns, 1 - (row + 1) / (float)Rows, 1f / Columns, 1f / Rows);
            // Looping effects start early, so that they have been running for a while when the picture is taken.
            bool isLooping = Speed == 0 && !ShowsOpenings && IsLooping(names[row]);
            _due.Add((isLooping ? Ages[column] : Moment - Ages[column], middle, names[row]));
        }
    }

    static bool IsLooping(string name)
    {
        var trial = EngineObject.Instantiate(Effects.Get(name));
        bool isLooping = trial.GetAllInChildren<ParticleSystem>().Any(static system => system.Loops);
        EngineObject.Destroy(trial);
        return isLooping;
    }

    public override void Move(float time)
    {
        for (int i = _due.Count - 1; i >= 0; i--)
        {
            var (at, place, name) = _due[i];
            if (time < at)
                continue;
            _due.RemoveAt(i);
            var made = Effects.Show(name, place + new Vector3(Speed * -.4f, 0, 0), Speed > 0 ? Euler(0, 90, 0) : null);
            if (Speed > 0)
                _flying.Add(made.Transform);
            foreach (var system in made.GetAllInChildren<ParticleSystem>())
                system.Play();
        }
        foreach (var one in _flying)
            one.Position += one.Forward * (Speed / 60);
    }
}

public sealed class EffectsOfWarriors()
    : EffectsExhibit("Cleave", "Reaping Swing", "Shield Bash", "Sunder", "Ember Strike", "Battle Roar", "Leaping Slam");

public sealed class EffectsOfRogues()
    : EffectsExhibit("Twin Fangs", "Poisoned Edge", "Open Vein", "Hamstring", "Shadow Step", "Knife Fan", "Dance of Knives");

public sealed class EffectsOfMages()
    : EffectsExhibit("Frost Nova", "Venom Cloud", "Mending Light", "Mirror Ward", "Fire Bolt Hit", "Chain Spark Hit", "Ball Lightning")
{
    protected override float Wide => 7.5f;
}

public sealed class EffectsOfUltimates()
    : EffectsExhibit("Whirlwind", "Earthbreaker", "Falling Stars", "Endless Winter", "Black Rain", "Frost Flask", "Explosion")
{
    protected override float Wide => 10;
}

public sealed class EffectsOfMonsters()
    : EffectsExhibit("Ground Slam", "Ring of Embers", "Shards of Winter", "Storm Spikes", "Plague Breath", "Dark Prayer", "Summon")
{
    protected override float Wide => 7.5f;
}

public sealed class EffectsOfStates() : EffectsExhibit("Burning", "Poisoned", "Electrified", "Bleeding", "Slowed", "Stunned", "Taunted")
{
    protected override float Wide => 3.6f;
}

public sealed class EffectsOfHelp() : EffectsExhibit("Brace", "Killing Mood", "Sundered", "Revive", "Level Up", "Upgrade", "Teleport")
{
    protected override float Wide => 4.6f;
}

public sealed class EffectsOfLastingAffixes()
    : EffectsExhibit("Last Breath", "Not Today", "Stone Skin", "Blood Rush", "Rising Storm", "Red Cape", "Slip Away")
{
    protected override float[] Ages => [.12f, .35f, .8f, 1.5f];

    protected override bool ShowsOpenings => true;
}

public sealed class EffectsOfBriefAffixes()
    : EffectsExhibit("Cornered", "Feeding Frenzy", "Marching Song", "Hardened", "Echo", "Kindling", "Festering Wounds");

public sealed class EffectsOfStrikes()
    : EffectsExhibit("Short Temper", "Cinder Trail", "Matador", "Drumbeat", "Bad Blood", "Fifth Hammer", "Shockwave");

public sealed class EffectsOfLoot()
    : EffectsExhibit("Loot Common", "Loot Rare", "Loot Epic", "Loot Legendary", "Loot Mythic", "Gold Spawn", "Chest Glow")
{
    protected override Vector3 Stands => new(-1.2f, 0, -.6f);

    protected override float Wide => 4.6f;
}

public sealed class EffectsOfSmallThings() : EffectsExhibit("Hit", "Tap", "Gold Arrival", "Experience", "Vase Dust", "Shockwave", "Enrage")
{
    protected override float Wide => 4.6f;
}

public sealed class EffectsThatFly()
    : EffectsExhibit("Staff Spark", "Fire Bolt", "Chain Spark", "Ball Lightning Flight", "Arrow", "Frost Flask Flight")
{
    protected override float Speed => 9;

    protected override Vector3 Stands => new(0, 0, -1);

    protected override float Wide => 7;
}
