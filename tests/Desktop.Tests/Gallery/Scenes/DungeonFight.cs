using Game;

namespace Desktop.Tests;

/// <summary>A fight indoors: cold violet stone, four warm torches, and a lighter carpet of tiles towards the gate.</summary>
public sealed class DungeonFight : Exhibit
{
    /// <summary>A figure turned this far looks straight down the picture.</summary>
    const float Towards = 23.5f;

    public override float Moment => .75f;

    /// <summary>A place as the player sees it: right and up in the picture, in units.</summary>
    static Vector3 Spot(float right, float up, float y = 0) => new(-.75f + .917f * right - .398f * up, y, .5f - .398f * right - .917f * up);

    public override void Build()
    {
        Look(new(5.2f, 14.6f, 14.2f), new(-.75f, .2f, .5f));
        Light(Mood.Dungeon);
        Thing("Edges").Add<PostVolume>(volume => volume.Profile = new());
        Room(new Random(4));
        Furniture();
        Fight();
    }

    static void Room(Random random)
    {
        // Tile by tile, as a dungeon is built.
        for (int x = -9; x < 9; x += 3)
        {
            for (int z = -11; z < 12; z += 3)
            {
                var floor = Masonry.Floor(x, z, 3, 3, 1, (x, z) => x is >= -1 and <= 0 && z > -9
                    ? Colour.Hex(random.Pick<uint>(0x7b6a62, 0x857268))
                    : Colour.Hex(random.Pick<uint>(0x59566b, 0x625f74, 0x514e63, 0x5d5a6c, 0x67627a)), random);
                Still(floor, shadows: ShadowMode.Off);
            }
        }

        const float Height = 2.5f;
        var brick = At(1, .5f, .6f);
        Colour Stone() => Colour.Hex(random.Pick<uint>(0x6c6880, 0x757189, 0x615d75));
        foreach (var (from, to) in (ReadOnlySpan<(float, float)>)[(-6, -1.6f), (1.6f, 9)])
            Still(Masonry.Wall(from, to, _ => Height, brick, Stone, random), new(0, 0, -8.3f));
        Still(Masonry.Wall(-12, 9, _ => Height, brick, Stone, random), new(-6.3f, 0, 0), turn: 90);

        var gate = new Shape();
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            gate.Box(At(side * 1.95f - .35f, 0, -.4f), At(side * 1.95f + .35f, 2.7f, .6f), Colour.Hex(0x8a8298));
        gate.Box(At(-2.5f, Height, -.4f), At(2.5f, 3, .6f), Colour.Hex(0x9a91a8));
        gate.Add(Masonry.Portcullis(1.6f, .15f, _ => Height, 7, Colour.Hex(0x4a4254)), Maths.Move(0, 0, .1f));
        Still(gate, new(0, 0, -8.3f));
    }

    static void Furniture()
    {
        Prop("Barrel", -5.4f, -7.3f);
        Prop("Barrel", -4.7f, -7.5f, 30);
        Prop("Barrel", -5.5f, -6.5f, 60);
        Prop("Chest", -4.6f, -4.9f, 35, 1.15f);
        Prop("Vase", 4.4f, -7.2f);
        Prop("Vase", 5.1f, -6.8f, palette: "RedGlaze");
        Prop("Vase", -5.4f, 5.2f);
        foreach (var place in (ReadOnlySpan<Vector3>)[At(-3.2f, 2, -7.7f), At(3.2f, 2, -7.7f), At(-5.7f, 2, -3), At(-5.7f, 2, 3)])
            Lamp.Torch(Still(Props.Get("Torch"), place).Object);
    }

    Animator _knight, _mage, _goblin, _boss;
    ParticleSystem _slash, _sparks;
    SceneObject _missile;
    Lamp _flash;

    /// <summary>Seconds of one exchange of blows, and when in it they land.</summary>
    const float Round = 2.2f, Strike = .44f, Threat = .5f, Blow = .62f, Flight = .3f;

    public override void Move(float time)
    {
        float before = time % Round, now = (time + 1 / 60f) % Round;
        if (before < Strike && now >= Strike)
        {
            _knight.Play("Slash");
            _goblin.Play("Hit");
        }
        if (before < Threat && now >= Threat)
        {
            _boss.Play("Chop");
            _mage.Play("Cast");
        }
        if (before < Blow && now >= Blow)
        {
            _slash.Play();
            _sparks.Play();
        }
        _flash.Intensity = Math.Clamp(1 - MathF.Abs(now - Blow - .1f) * 4, 0, 1);
        // The spell flies from the staff to a goblin in a low arc.
        float way = (now - Flight) / .45f;
        bool flies = way is > 0 and < 1.1f;
        _missile.SetActive(flies);
        _missile.Transform.Position = Vector3.Lerp(Spot(-1.4f, -3.1f, 2.2f), Spot(1, 1.2f, 1.2f), Math.Clamp(way, 0, 1)) + At(0, MathF.Sin(Math.Clamp(way, 0, 1) * MathF.PI) * .9f, 0);
    }

    void Fight()
    {
        _knight = Hero("Knight", -.4f, -.8f, 196);
        _mage = Hero("Mage", -1.9f, -3.3f, 165);
        Hero("Ranger", 1.7f, -2.8f, 185);
        _goblin = Foe("Goblin", -1.3f, 1.5f, 20);
        foreach (var (right, up, turn) in (ReadOnlySpan<(float, float, float)>)[(1.1f, .7f, -26), (-3.3f, -.4f, 60), (3.0f, .2f, -48)])
            Foe("Goblin", right, up, turn);
        FightEffects.Aura(Foe("Goblin", 3.3f, 2.5f, -34, Rank.Elite).Transform, Rank.Elite, 1.6f);
        _boss = Foe("Goblin", 1.2f, 4.6f, 0, Rank.Boss, 1.3f);
        FightEffects.Aura(_boss.Transform, Rank.Boss, 3.3f);

        _slash = FightEffects.Slash();
        _slash.Transform.Position = Spot(-.4f, -.8f, .95f);
        _slash.Transform.Rotation = Euler(0, 196 + Towards, 0);
        _sparks = FightEffects.Sparks(FightEffects.Fire);
        _sparks.Transform.Position = Spot(-1.1f, .9f, .8f);
        _flash = Thing("Flash", Spot(-1.1f, .9f, 1)).Add<Lamp>(lamp => lamp.Colour = new(2.2f, .9f, .2f));
        _missile = FightEffects.Missile(FightEffects.Arcane);
        _missile.Add<Lamp>(lamp => (lamp.Colour, lamp.Range) = (new(.3f, .7f, 1.6f), 5));

        Number("248", -.9f, 4.3f, 2.3f, .85f, 0xffe08a);
        Number("CRIT!", -.9f, 4.3f, 2.95f, .43f, 0xff7a4a);
        Number("31", -1.5f, 1.5f, 1.7f, .55f, 0xffffff);
        Number("+85", -1.9f, -3.3f, 2.6f, .52f, 0x8af07a);
    }

    static Animator Hero(string who, float right, float up, float turn) => Fighter(who, Spot(right, up), turn + Towards, isHero: true, ring: .62f);

    static Animator Foe(string who, float right, float up, float turn, Rank rank = Rank.Minion, float size = 1)
    {
        var foe = Fighter(who, Spot(right, up), turn + Towards, rank: rank, ring: .45f * size);
        foe.Transform.LocalScale *= size;
        return foe;
    }

    static void Number(string text, float right, float up, float y, float size, uint colour) =>
        Thing(text, Spot(right, up, y)).Add<TextMesh>(number => (number.Text, number.Size, number.Colour) = (text, size, Colour.Hex(colour)));
}
