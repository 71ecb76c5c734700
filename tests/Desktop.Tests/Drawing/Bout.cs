using Game;

namespace Desktop.Tests;

/// <summary>
/// Figures, lamps, numbers and effects that do the same in every round. A real fight never does, so it can't tell what is made
/// once from what is made again and again.
/// </summary>
sealed class Bout
{
    /// <summary>In frames.</summary>
    public const int Round = 140;

    /// <summary>Shown in each round.</summary>
    public const int EffectCount = 3;

    Animator _knight, _mage, _goblin, _boss;
    int _frame;

    public void Build()
    {
        Effects.Register();
        var eye = new SceneObject("Camera") { Tag = "MainCamera", Transform = { Position = At(6, 14.5f, 14) } };
        eye.Transform.LookAt(default);
        eye.Add<Camera>();
        new SceneObject("Edges").Add<PostVolume>(static volume => volume.Profile = new());

        var place = Place.Of(Biome.Deep_Dungeons);
        var tile = PlannedTile.Alone(place.Tiles.First(static tile => tile.Kind == TileKind.Boss));
        var room = new SceneObject("Room");
        _ = place.Build(new([tile]), room.Transform, new Random(1)).Count();
        room.Add<Sunlight>(sun => sun.Mood = place.Mood);
        eye.Transform.Position += tile.Middle;

        (_knight, _mage) = (Fighter("Knight", tile.Middle), Fighter("Mage", tile.Middle + At(-1, 0, 3)));
        (_goblin, _boss) = (Fighter("Goblin", tile.Middle + At(-1, 0, -1)), Fighter("Goblin", tile.Middle + At(1, 0, -3), Rank.Boss));
        new SceneObject("Number") { Transform = { Position = tile.Middle + At(0, 2, 0) } }.Add<TextMesh>(static words => words.Text = "248");
    }

    /// <summary>What happens before the next frame.</summary>
    public void Move()
    {
        switch (_frame++ % Round)
        {
            case 5:
                _mage.Play("Cast");
                _boss.Play("Chop");
                EngineObject.Destroy(Effects.Show("Staff Spark", _mage.Transform.Position), .5f);
                break;
            case 25:
                _knight.Play("Slash");
                break;
            case 40:
                _goblin.Play("Hit");
                Effects.Show("Cleave", _knight.Transform.Position);
                Effects.Show("Hit", _goblin.Transform.Position);
                break;
        }
    }

    static Animator Fighter(string model, Vector3 place, Rank rank = Rank.Minion)
    {
        var body = Figure.Add(model, null, rank);
        body.Transform.Position = place;
        Exhibit.Ring(body.Object, .62f, isHero: true);
        RankLight.AddTo(body.Object, rank, 1.6f);
        return body;
    }
}
