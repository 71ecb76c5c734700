using Game;

namespace Desktop.Tests;

/// <summary>
/// A staged fight in which figures, lamps, numbers and effects do the same in every round. After the first rounds, nothing new should be
/// created. A real fight can't show that, because it never repeats.
/// </summary>
sealed class Bout
{
    /// <summary>Length of a round in frames.</summary>
    public const int Round = 140;

    /// <summary>Number of effects that are shown in each round.</summary>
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

    /// <summary>Starts the movements and effects that are due. Called before every frame.</summary>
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
