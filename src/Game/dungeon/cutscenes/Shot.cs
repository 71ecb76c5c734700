namespace Game;

/// <summary>Position of a camera, relative to the fighter whom it shows.</summary>
/// <param name="Angle">Degrees around the fighter: 0 is in front of the face, 180 behind the back.</param>
/// <param name="Distance">Units between the camera and the fighter, measured along the ground.</param>
/// <param name="Height">Units between the ground and the camera.</param>
/// <param name="Aim">Height of the point that the camera looks at, in units.</param>
public readonly record struct Standpoint(float Angle, float Distance, float Height, float Aim)
{
    public static Standpoint Between(Standpoint from, Standpoint to, float share) => new(
        float.Lerp(from.Angle, to.Angle, share), float.Lerp(from.Distance, to.Distance, share),
        float.Lerp(from.Height, to.Height, share), float.Lerp(from.Aim, to.Aim, share));

    /// <summary>Returns the height from which an obstacle blocks the view, at a given distance from the fighter.</summary>
    public float SightAt(float far) => float.Lerp(Aim * .5f, Height, far / Distance);

    /// <param name="facing">Direction of the fighter, in degrees.</param>
    public Vector3 Offset(float facing) => Vector3.Transform(At(0, Height, Distance), Euler(0, facing + Angle, 0));
}

/// <summary>
/// One move of a camera around the fighter whom its virtual camera follows. Rooms are new in every run, so the shot looks for a side with
/// few obstacles, near the wanted side.
/// </summary>
public sealed class Shot : Component
{
    /// <summary>Height that walls are usually assumed to have, in units.</summary>
    public const float HighWalls = 2.8f;

    /// <summary>Assumed height of the low walls, which are on the side of the usual camera, in units.</summary>
    public const float LowWalls = .7f;

    /// <summary>Angles in degrees by which the camera may move aside to avoid obstacles, the preferred ones first.</summary>
    static readonly float[] Dodges = [0, 15, -15, 30, -30, 50, -50, 70, -70, 95, -95, 120, -120, 150, -150, 180];

    public CutScene scene;
    public VirtualCamera view;
    public Span span;
    public Standpoint from, to;
    public Ease ease = Ease.InOutSine;

    /// <summary>Expected height of the walls and furniture around the fighter, in units.</summary>
    public float walls = HighWalls;

    /// <summary>Lights the fighter's face from the side of the camera, because rooms are lit for a view from above.</summary>
    public Lamp keyLight;

    /// <summary>If true, the fighter turns by as much as the camera moves aside.</summary>
    public bool turnsSubject;

    readonly List<SceneObject> _hiddenEnemies = [];
    float? _facing;

    protected override void Enabled() => _facing = null;

    protected override void LateFrame()
    {
        if (view.Follow.OrNull() is not { } subject || !span.Holds(scene.timeline.Time))
        {
            _hiddenEnemies.ForEach(extra => scene.SetSeen(extra, true));
            _hiddenEnemies.Clear();
            return;
        }
        _facing ??= Prepare(subject);
        var now = Standpoint.Between(from, to, ease.At((scene.timeline.Time - span.Start) / (span.End - span.Start)));
        (view.FollowOffset, view.LookOffset) = (now.Offset(_facing.Value), At(0, now.Aim, 0));
        var beside = now with { Angle = now.Angle + 25, Distance = now.Distance * .6f, Height = now.Aim + 1.6f };
        keyLight.Transform.Position = subject.Position + beside.Offset(_facing.Value);
    }

    /// <summary>
    /// Returns the direction in degrees that counts as the fighter's front in this shot.
    /// Enemies who would still block the view are hidden until the shot ends.
    /// </summary>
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
            _hiddenEnemies.Add(extra.Object);
        }
        return facing;
    }

    /// <returns>
    /// The direction in degrees that counts as the fighter's front in the shot. Differs from his real front if the camera avoids obstacles.
    /// </returns>
    public static float FreeSide(Vector3 subject, Vector3 front, Standpoint from, Standpoint to,
        List<Character_InGame> others, float walls = HighWalls)
    {
        float facing = Degrees(MathF.Atan2(front.X, front.Z));
        // Prefers a small turn of the camera to any obstacle, but a small obstacle to a view from behind.
        return facing + Dodges.MinBy(dodge => MathF.Abs(dodge) / 40 + Way(from, to).Sum(place =>
            (IsBehindWall(subject, place, facing + dodge, walls) ? 2 : 0)
            + others.Count(other => !other.isDead && Hides(other, subject, place, facing + dodge, clearance: .5f))));
    }

    static IEnumerable<Standpoint> Way(Standpoint from, Standpoint to) =>
        Enumerable.Range(0, 4).Select(place => Standpoint.Between(from, to, place / 3f));

    /// <summary>Whether a wall or furniture blocks the view. Assumes that there is one wherever the walkable ground ends.</summary>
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
