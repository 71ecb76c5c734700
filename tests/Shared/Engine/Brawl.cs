/*
 * Builds two teams of 18 fighters, a pool of bolts and a camera, then starts one endless routine
 * per fighter. The routine picks an enemy, walks to it and plays an attack animation, but does no
 * damage itself. Damage comes from the animation's event: Blow.Hit calls Strike, which calls
 * Suffer on the victims directly or sends out a Bolt that does so on contact. All fighters share
 * the list of fighters, the spare bolts and the count of blows, which also decides when a blow
 * hits a whole area.
 */
namespace Engine.Tests;

/// <summary>
/// Lets 36 figures fight in a room with pillars and doors, while a camera keeps them in view. They use everything that a fight needs from
/// the engine, such as pathfinding, physics, animations, particles and sounds, but none of the game's rules. Tests and benchmarks share
/// this class. The models must be loaded first.
/// </summary>
sealed class Brawl
{
    const int Count = 36;
    const int FighterLayer = 6;

    /// <summary>
    /// The number of models is odd and the sides alternate, so both sides get every model.
    /// </summary>
    static readonly string[] Models = ["Knight", "Bandit", "Wolf", "Spider", "Ghost"];

    readonly List<Fighter> _fighters = [];
    /// <summary>
    /// Bolts that aren't flying. A bolt must be in here at most once, or two shooters could get the
    /// same one.
    /// </summary>
    readonly Stack<Bolt> _spareBolts = [];

    public Brawl()
    {
        BuildRoom();
        var group = new SceneObject("Group").Add<TargetGroup>();
        group.targets = new TargetSlot[Count];
        for (int i = 0; i < Count; i++)
        {
            int side = i % 2;
            // Side 0 starts at x -9 to -7 and side 1 at 9 to 7, in rows .9 apart. Fighter 35, for
            // example, stands at x = 7, z = 17 * .9 - 8 = 7.3.
            var fighter = Build(Models[i % Models.Length], side, At(side == 0 ? -9 + i % 3 : 9 - i % 3, 0, i / 2 * .9f - 8));
            // Fighters 5, 11, 17, 23, 29 and 35 shoot from afar. These numbers are odd, so all six
            // are on side 1.
            fighter.reach = i % 6 == 5 ? 6 : 1.6f;
            group.targets[i] = new(fighter.Transform, 1, 1);
            _fighters.Add(fighter);
        }
        for (int i = 0; i < 12; i++)
            _spareBolts.Push(BuildBolt());
        new SceneObject("Eye") { Tag = "MainCamera" }.Add<Camera>().Object.Add<CameraBrain>();
        new SceneObject("View").Add<VirtualCamera>(view => (view.Follow, view.Framing) = (group.Transform, new()));
        // Starts only now, because each routine searches the complete list for enemies.
        foreach (var fighter in _fighters)
            fighter.Begin();
    }

    public int Blows { get; private set; }

    /// <summary>
    /// Counts falls, not fighters: one that stands up and falls again counts twice.
    /// </summary>
    public int Falls { get; private set; }

    /// <summary>Exact position, rotation and health of every fighter, so that a test can compare two brawls.</summary>
    public string State =>
        string.Join('\n', _fighters.Select(fighter => $"{fighter.Transform.Position:R} {fighter.Transform.Rotation.Y:R} {fighter.health}"));

    static void BuildRoom()
    {
        // The box is 1 high and its centre lies at -.5, so its top is at height 0, where the
        // fighters stand.
        new SceneObject("Floor") { Transform = { Position = At(0, -.5f, 0) } }.Add<BoxCollider>(floor => floor.Size = new(24, 1, 20));
        var plan = new GroundPlan().Floor(default, new(24, 20));
        for (int i = 0; i < 6; i++)
        {
            // Two rows of three: x is -6, 0 or 6, and z is -4 or 4. The hole in the plan has the
            // pillar's width and depth, so change both together.
            var place = At(i % 3 * 6 - 6, 1, i / 3 * 8 - 4);
            new SceneObject("Pillar") { Transform = { Position = place } }.Add<BoxCollider>(pillar => pillar.Size = new(1, 2, 1));
            plan.Hole(place, new(1, 1));
        }
        for (int i = 0; i < 4; i++)
            new SceneObject("Door") { Transform = { Position = At(i % 2 * 24 - 12, 1, i / 2 * 8 - 4) } }.Add<BoxCollider>(door =>
                (door.Size, door.IsTrigger) = (new(2), true));
        Ground.Build(plan);
    }

    /// <summary>
    /// Fighter.Created looks up the agent, animator, audio source and sparks, so all of them are
    /// added before the fighter.
    /// </summary>
    Fighter Build(string model, int side, Vector3 place)
    {
        var body = new SceneObject(model) { Layer = FighterLayer, Transform = { Position = place } };
        body.Add<CapsuleCollider>(capsule => (capsule.Centre, capsule.Radius) = (Vector3.UnitY, .45f));
        body.Add<Body>(body => body.IsKinematic = true);
        // The stopping distance is below the short reach of 1.6, so a fighter that stops there is
        // close enough to strike.
        body.Add<WalkAgent>(agent => (agent.Speed, agent.StoppingDistance) = (4, 1.4f));
        var figure = Figure.Add(model, body.Transform);
        figure.Object.Add<RootMotion>();
        body.Add<AudioSource>();
        new SceneObject("Sparks", body.Transform) { Transform = { LocalPosition = Vector3.UnitY } }.Add<ParticleSystem>(sparks =>
        {
            (sparks.PlaysWhenShown, sparks.Rate, sparks.Duration, sparks.Lifetime) = (false, 0, .1f, (.2f, .5f));
            (sparks.Shape, sparks.Bursts) = (ParticleShape.Sphere, [new(0, 12)]);
        });
        body.Add<AgentController>().UsesRootMotion = true;
        var fighter = body.Add<Fighter>(fighter => (fighter.brawl, fighter.side, fighter.home) = (this, side, place));
        figure.Object.Add<Blow>(blow => blow.fighter = fighter);
        return fighter;
    }

    Bolt BuildBolt()
    {
        var thing = new SceneObject("Bolt");
        // Must stay inactive until Fly. With no time left, its first physics step would call Land
        // and push it onto the stack a second time.
        thing.SetActive(false);
        thing.Add<SphereCollider>(ball => (ball.Radius, ball.IsTrigger) = (.2f, true));
        thing.Add<TrailRenderer>();
        return thing.Add<Bolt>(bolt => bolt.brawl = this);
    }

    /// <summary>
    /// Walks to the nearest enemy and attacks until one of them falls. A fallen fighter stands up again after two seconds.
    /// </summary>
    sealed class Fighter : Component
    {
        const int Healthy = 8;

        static readonly SoundClip Clang = new("Clang", .3f, static () => new(0, static _ => 0));

        readonly WalkPath _path = new();
        readonly List<Collider> _near = [];
        WalkAgent _agent = null!;
        Animator _animator = null!;
        AudioSource _voice = null!;
        ParticleSystem _sparks = null!;
        /// <summary>
        /// Chosen by Fight and used later by Strike, when the enemy may already have fallen.
        /// </summary>
        Fighter? _enemy;

        public Brawl brawl = null!;
        public Vector3 home;
        public int side, health = Healthy;
        public float reach;

        protected override void Created()
        {
            _agent = Get<WalkAgent>()!;
            _animator = GetInChildren<Animator>()!;
            _voice = Get<AudioSource>()!;
            _sparks = GetInChildren<ParticleSystem>()!;
        }

        public void Begin() => StartRoutine(Fight());

        IEnumerator<Wait> Fight()
        {
            while (true)
            {
                // A fall is noticed only when the current wait ends, up to about 1.2 seconds
                // later. Until health is restored, others neither choose nor hurt this fighter.
                if (health <= 0)
                {
                    _agent.IsEnabled = false;
                    Act(5, 1);
                    yield return Wait.Seconds(2);
                    health = Healthy;
                    _agent.IsEnabled = true;
                    _agent.Warp(home);
                    Act(1, 4);
                }
                _enemy = NearestEnemy();
                if (_enemy is not null && FlatDistance(Transform.Position, _enemy.Transform.Position) <= reach)
                {
                    _agent.AvoidancePriority = 30;
                    _agent.ResetPath();
                    Transform.LookAt(_enemy.Transform.Position);
                    Act(2, 1);
                    yield return Wait.Seconds(1 + Dice.Range(0f, .2f));
                    continue;
                }
                if (_enemy is not null)
                {
                    _agent.AvoidancePriority = 50;
                    _agent.CalculatePath(_enemy._agent.SimulatedPosition, _path);
                    _agent.SetPath(_path);
                }
                yield return Wait.Seconds(.2f);
            }
        }

        /// <summary>
        /// Compares squared distances, which gives the same order without a root. On a tie the
        /// earlier fighter in the list wins. Returns null while all enemies are down.
        /// </summary>
        Fighter? NearestEnemy()
        {
            Fighter? nearest = null;
            float least = float.MaxValue;
            foreach (var other in brawl._fighters)
            {
                float far = Vector3.DistanceSquared(other.Transform.Position, Transform.Position);
                if (other.side != side && other.health > 0 && far < least)
                    (nearest, least) = (other, far);
            }
            return nearest;
        }

        void Act(int trigger, int action)
        {
            // Both numbers are set before the trigger, so that they are in place when the animator
            // reacts to it.
            _animator.SetInteger("TriggerNumber", trigger);
            _animator.SetInteger("ActionNumber", action);
            _animator.SetTrigger("Trigger");
        }

        /// <summary>Shoots a bolt or hits the enemy. Every eighth blow of the brawl hits all enemies nearby.</summary>
        public void Strike()
        {
            if (reach > 2)
            {
                // If all bolts are in flight, this shot is left out.
                if (brawl._spareBolts.TryPop(out var bolt))
                    bolt.Fly(side, Transform.Position + Vector3.UnitY, Transform.Forward);
            }
            else if (brawl.Blows % 8 == 7)
            {
                // The count of blows is 7, 15 and so on here. Hitting three enemies raises it from
                // 7 to 10; hitting none leaves it at 7, so the next close strike sweeps again.
                // Suffer ignores the fighter itself and its allies.
                Space.Overlap(Transform.Position, 2, 1 << FighterLayer, _near);
                foreach (var body in _near)
                    body.Get<Fighter>()?.Suffer(side);
            }
            else
            {
                _enemy?.Suffer(side);
            }
        }

        /// <summary>
        /// The only place where health drops. Leaving early for the fallen keeps health from going
        /// below 0 and counts each fall once.
        /// </summary>
        public void Suffer(int from)
        {
            if (from == side || health <= 0)
                return;
            brawl.Blows++;
            if (--health == 0)
                brawl.Falls++;
            _sparks.Play();
            _voice.PlayOneShot(Clang);
        }
    }

    /// <summary>Passes the "Hit" event of the attack animations on to the fighter.</summary>
    sealed class Blow : Component
    {
        public Fighter fighter = null!;

        public void Hit() => fighter.Strike();
    }

    sealed class Bolt : Component
    {
        const float Speed = 12;

        public Brawl brawl = null!;
        Vector3 _way;
        /// <summary>
        /// Seconds of flight left. Above 0 only while the bolt is flying; at a speed of 12, one
        /// second carries it about 12 units, twice the shooters' reach.
        /// </summary>
        float _left;
        int _side;

        public void Fly(int side, Vector3 from, Vector3 way)
        {
            (_side, _way, _left) = (side, way, 1);
            // Moves the bolt before it is activated, so that it can't touch anything at the place
            // where it last landed.
            Transform.Position = from;
            Object.SetActive(true);
        }

        protected override void PhysicsStep()
        {
            Transform.Position += _way * (Speed * Clock.Delta);
            _left -= Clock.Delta;
            if (_left <= 0)
                Land();
        }

        protected override void TriggerEntered(Collider other)
        {
            // Ignores contacts after landing, which would return the bolt twice. Pillars, doors
            // and allies don't stop it.
            if (_left <= 0 || other.Get<Fighter>() is not { } fighter || fighter.side == _side)
                return;
            fighter.Suffer(_side);
            Land();
        }

        void Land()
        {
            _left = 0;
            Object.SetActive(false);
            brawl._spareBolts.Push(this);
        }
    }
}
