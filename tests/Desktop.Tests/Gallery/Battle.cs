using Game;

namespace Desktop.Tests;

/// <summary>
/// What all fights share: the camera, places as the player sees them, fighters on their rings, and an exchange of blows that repeats.
/// Places are (right, up) in the picture, in units; (0, 0) is where the camera looks.
/// </summary>
public abstract class Battle : Exhibit
{
    /// <summary>A figure turned this far looks straight down the picture.</summary>
    protected const float Towards = 23.5f;

    /// <summary>Seconds of one exchange, and how fast a spell flies.</summary>
    const float Round = 2.2f, Flight = 9;

    readonly List<(float at, Action happens)> _round = [];
    Transform? _missile;

    public override float Moment => .75f;

    /// <summary>Where the camera looks.</summary>
    protected virtual Vector3 Middle => new(-.75f, 0, .5f);

    protected Vector3 Spot(float right, float up, float y = 0) => Middle + At(.917f * right - .398f * up, y, -.398f * right - .917f * up);

    public override void Build()
    {
        Effects.Register();
        LookAsInAFight(Middle + At(0, .2f, 0));
        Thing("Edges").Add<PostVolume>(static volume => volume.Profile = new());
    }

    protected Animator Hero(string who, float right, float up, float turn) => Fighter(who, Spot(right, up), turn + Towards, isHero: true, ring: .62f);

    /// <param name="height">Of the figure as it stands. Whoever has a rank is seen by its light.</param>
    protected Animator Foe(string who, float right, float up, float turn, Rank rank = Rank.Minion, float ring = .45f, float size = 1, float height = 1.6f)
    {
        var foe = Fighter(who, Spot(right, up), turn + Towards, rank: rank, ring: ring * size);
        foe.Transform.LocalScale *= size;
        RankLight.AddTo(foe.Object, rank, height);
        return foe;
    }

    protected void Number(string text, float right, float up, float y, float size, uint colour) => Words(text, Spot(right, up, y), size, colour);

    /// <summary>At this second of every exchange.</summary>
    protected void When(float at, Action happens) => _round.Add((at, happens));

    protected void Strikes(Animator one, string move, float at) => When(at, () => one.Play(move));

    protected void Shows(string effect, float at, Vector3 place, float turn = 0) =>
        When(at, () => Effects.Show(effect, place, Euler(0, turn + Towards, 0)).Transform.Position = place);

    /// <summary>A spell on its way.</summary>
    protected void Casts(string effect, float at, Vector3 from, Vector3 to) => When(at, () =>
    {
        _missile = EngineObject.Instantiate(Effects.Get(effect), from, Quaternion.Identity).Transform;
        _missile.LookAt(to);
        EngineObject.Destroy(_missile.Object, Vector3.Distance(from, to) / Flight);
    });

    public override void Move(float time)
    {
        float now = time % Round;
        foreach (var (at, happens) in _round)
        {
            if (now >= at && now - Clock.Delta < at)
                happens();
        }
        if (_missile.OrNull() is { } missile)
            missile.Position += missile.Forward * (Flight * Clock.Delta);
    }
}
