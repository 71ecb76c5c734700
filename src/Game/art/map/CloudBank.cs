namespace Game;

/// <summary>The clouds over an island that the player hasn't reached yet, with a question mark.</summary>
public sealed class CloudBank : Component
{
    const float PartingSeconds = 1.7f;

    static readonly Dictionary<IslandArt, (Vector3 place, Shape shape)[]> Known = [];

    public IslandArt island;

    TextMesh _question;

    /// <summary>Returns the clouds of an island. They are made on the first call.</summary>
    public static (Vector3 place, Shape shape)[] Over(IslandArt island) => Known.GetValueOrDefault(island) ?? (Known[island] = Gather(island));

    /// <summary>Blows the clouds away to all sides, after a delay in seconds. The returned tween ends when the clouds are gone.</summary>
    public Tween Part(float delay)
    {
        foreach (var cloud in GetAllInChildren<MeshRenderer>())
        {
            var away = (cloud.Transform.Position - island.Middle) with { Y = 0 };
            Tweens.Move(cloud.Transform, cloud.Transform.Position + away * 1.1f + At(0, 1.5f, 0), PartingSeconds).After(delay).With(Ease.InOutSine);
            Tweens.Scale(cloud.Transform, 0, PartingSeconds).After(delay).With(Ease.InCubic);
        }
        Tweens.Scale(_question.Transform, 0, .3f).After(delay).OnComplete(() => _question.IsEnabled = false);
        return Tweens.To(static () => 0f, static _ => { }, 1f, PartingSeconds).After(delay).LivesWith(this);
    }

    protected override void Created()
    {
        foreach (var (place, shape) in Over(island))
            Object.NewChild("Cloud", place).Add<MeshRenderer>(renderer => renderer.Shape = shape);
        _question = Object.NewChild("Question", island.Middle + At(0, 3.4f, 1))
            .Add<TextMesh>(static mark => (mark.Text, mark.Size, mark.Colour) = ("?", 2.7f, Colour.Hex(0xffd050)));
    }

    /// <summary>Makes a cloud over every dungeon, and over every other part of the island that is about as large.</summary>
    static (Vector3, Shape)[] Gather(IslandArt island)
    {
        var random = new Random(island.Road.Length);
        return
        [
            .. island.Land.Discs.Where(static disc => disc.Radius is > 1.3f and < 1.8f)
                .Select(disc => (At(disc.X, island.Land.Height + random.Between(1.5f, 2.1f), disc.Z + 1.1f), Cloud(random))),
        ];
    }

    static Shape Cloud(Random random)
    {
        // Clouds shine a little by themselves. Otherwise their dark sides would look like rock.
        var puff = new Shape().Loft(Colour.Hex(0xe4e8f8, .86f), 8, 2, (-.5f, .6f, .6f), (-.15f, 1, 1),
            (.3f, .92f, .92f), (.64f, .55f, .55f), (.76f, .15f, .15f));
        var cloud = new Shape().Add(puff, Scale(1.3f) * Move(0, .15f, 0));
        for (int i = 0; i < 5; i++)
        {
            var place = OnCircle((i + random.NextSingle() * .6f) * MathF.Tau / 5, random.Between(1.05f, 1.35f), random.Between(-.4f, -.1f));
            cloud.Add(puff, Scale(random.Between(.65f, .95f)) * TurnY(random.Next(90)) * Move(place));
        }
        return cloud;
    }
}
