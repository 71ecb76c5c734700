namespace Game;

/// <summary>Where a camera stands, seen from whom it shows.</summary>
/// <param name="Angle">Degrees around him: 0 is in front of his face, 180 behind his back.</param>
/// <param name="Distance">Units over the ground.</param>
/// <param name="Height">Of the camera.</param>
/// <param name="Aim">The height that it looks at.</param>
public readonly record struct Standpoint(float Angle, float Distance, float Height, float Aim)
{
    public static Standpoint Between(Standpoint from, Standpoint to, float share) => new(
        float.Lerp(from.Angle, to.Angle, share), float.Lerp(from.Distance, to.Distance, share),
        float.Lerp(from.Height, to.Height, share), float.Lerp(from.Aim, to.Aim, share));

    /// <summary>How high the line from his knees to the camera is, so many units away from him.</summary>
    public float SightAt(float far) => float.Lerp(Aim * .5f, Height, far / Distance);

    /// <param name="facing">Degrees that the one who is shown is turned.</param>
    public Vector3 Offset(float facing) => Vector3.Transform(At(0, Height, Distance), Euler(0, facing + Angle, 0));
}

/// <summary>
/// One move of a camera around whoever its virtual camera follows. The rooms are new in every run, so it looks for a side from which nothing
/// stands in the way, as near to the wanted one as it can.
/// </summary>
public sealed class Shot : Component
{
    /// <summary>Units. On the side of the usual camera, a room's walls are low.</summary>
    public const float HighWalls = 2.8f, LowWalls = .7f;

    /// <summary>Degrees that are tried, in this order.</summary>
    static readonly float[] Dodges = [0, 15, -15, 30, -30, 50, -50, 70, -70, 95, -95, 120, -120, 150, -150, 180];

    public CutScene scene;
    public VirtualCamera view;
    public Span span;
    public Standpoint from, to;
    public Ease ease = Ease.InOutSine;

    /// <summary>How high it expects whatever stands around to be.</summary>
    public float walls = HighWalls;

    /// <summary>Lights the face from the camera's side: the rooms are lit for a view from above.</summary>
    public Lamp keyLight;

    /// <summary>He turns by as much as the camera has to dodge.</summary>
    public bool turnsSubject;

    readonly List<SceneObject> _sentOff = [];
    float? _facing;

    protected override void Enabled() => _facing = null;

    protected override void LateFrame()
    {
        if (view.Follow.OrNull() is not { } subject || !span.Holds(scene.timeline.Time))
        {
            _sentOff.ForEach(extra => scene.SetSeen(extra, true));
            _sentOff.Clear();
            return;
        }
        _facing ??= Prepare(subject);
        var now = Standpoint.Between(from, to, ease.At((scene.timeline.Time - span.Start) / (span.End - span.Start)));
        (view.FollowOffset, view.LookOffset) = (now.Offset(_facing.Value), At(0, now.Aim, 0));
        var beside = now with { Angle = now.Angle + 25, Distance = now.Distance * .6f, Height = now.Aim + 1.6f };
        keyLight.Transform.Position = subject.Position + beside.Offset(_facing.Value);
    }

    /// <summary>Finds the side, and sends enemies off that would still stand in the picture. After the cut they are back.</summary>
    float Prepare(Transform subject)
    {
        var star = subject.Object.GetInParents<Character_InGame>();
        var others = Scenes.FindAll<Character_InGame>().FindAll(other => other != star);
        var cast = others.FindAll(static other => other is PlayableCharacter_Base);
        float facing = FreeSide(subject.Position, subject.Forward, from, to, cast, walls);
        if (turnsSubject)
            scene.Turn(subject.Object, Vector3.Transform(Vector3.UnitZ, Euler(0, facing, 0)));
        foreach (var extra in others.Except(cast)
            .Where(extra => Way(from, to).Any(place => Hides(extra, subject.Position, place, facing, clearance: 1.6f))))
        {
            scene.SetSeen(extra.Object, false);
            _sentOff.Add(extra.Object);
        }
        return facing;
    }

    /// <returns>The facing, in degrees, with which the fewest places of the way are hidden.</returns>
    public static float FreeSide(Vector3 subject, Vector3 front, Standpoint from, Standpoint to,
        List<Character_InGame> others, float walls = HighWalls)
    {
        float facing = Degrees(MathF.Atan2(front.X, front.Z));
        // Looking a little aside is better than any obstacle, and looking from behind is worse than a small one.
        return facing + Dodges.MinBy(dodge => MathF.Abs(dodge) / 40 + Way(from, to).Sum(place =>
            (IsBehindWall(subject, place, facing + dodge, walls) ? 2 : 0)
            + others.Count(other => !other.isDead && Hides(other, subject, place, facing + dodge, clearance: .5f))));
    }

    static IEnumerable<Standpoint> Way(Standpoint from, Standpoint to) =>
        Enumerable.Range(0, 4).Select(place => Standpoint.Between(from, to, place / 3f));

    /// <summary>Walls and furniture are where nobody can walk.</summary>
    static bool IsBehindWall(Vector3 subject, Standpoint place, float facing, float walls) =>
        Ground.Ray(subject, subject + place.Offset(facing) with { Y = 0 }, out var edge)
        && place.SightAt(FlatDistance(subject, edge.Point) + .5f) < walls;

    static bool Hides(Character_InGame other, Vector3 subject, Standpoint place, float facing, float clearance)
    {
        const float HeightPerRadius = 4.4f;
        Vector3 way = place.Offset(facing) with { Y = 0 }, stands = (other.Transform.Position - subject) with { Y = 0 };
        float along = Math.Min(1, Vector3.Dot(stands, way) / way.LengthSquared());
        return along > -.05f && place.SightAt(along * place.Distance) < HeightPerRadius * other.BodyRadius
            && Vector3.Distance(stands, way * along) < other.BodyRadius + clearance;
    }
}
