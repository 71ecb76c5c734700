/*
 * Tests how walkers find their way when a passage opens. Rooms lays the floor, the walls and the
 * walk areas, then Ground.Build runs, and after that the figures are added with their goals. Move
 * sends them off in its first call and later stops the obstacle in the middle door from carving.
 * The gate's leaf is moved separately, for the eye alone.
 */
using Game;

namespace Desktop.Tests;

/// <summary>
/// Thirty figures walk through three doors to the other side. The middle door opens later. Figures for which it is the shorter way then
/// turn to it.
/// </summary>
public sealed class Doors : Exhibit
{
    /// <summary>
    /// Lies between the pictures at 1.5 and 2.1, so that one shows the closed door and the next the
    /// opening one.
    /// </summary>
    const float OpensAt = 1.7f;

    static readonly float[] Places = [-3.1f, 0, 3.1f];

    /// <summary>
    /// Goals are chosen in Build, but handed to the agents in the first Move.
    /// </summary>
    readonly List<(WalkAgent agent, Vector3 goal)> _walkers = [];
    WalkObstacle _bar;
    bool _hasBegun;
    Transform _leaf;

    public override float[] Moments => [.1f, .8f, 1.5f, 2.1f, 2.7f, 3.3f, 4, 5, 6.5f];

    public override void Build()
    {
        Look(new(0, 19, 10.5f), new(0, 0, .1f), 44);
        Light(Mood.Dungeon);
        Rooms(new Random(3));
        Ground.Build();

        // A generator of its own, so that changes to the masonry do not move the figures.
        var random = new Random(11);
        string[] people = ["Knight", "Mage", "Ranger", "Goblin", "Skeleton", "Bandit"];
        for (int i = 0; i < 30; i++)
        {
            // Even numbers start on the far side as heroes, odd ones on the near side as foes. As
            // there are six kinds, a kind stays on one side: Knight, Ranger and Skeleton are far.
            bool isFar = i % 2 == 0;
            // The figures stand in rows of five on both sides. Each one walks to a place where another one stands now.
            Vector3 Row(int side) => At((i / 2 % 5 - 2) * 1.7f + random.Between(-.2f, .2f), 0, side * (2.5f + i / 10 * 2));
            var body = Fighter(people[i % people.Length], Row(isFar ? -1 : 1), isFar ? 0 : 180, isHero: isFar, ring: .4f);
            var agent = body.Object.Add<WalkAgent>(agent => (agent.Radius, agent.Speed, agent.StoppingDistance) = (.4f, 3, .3f));
            // The same column and row on the other side, with a new random shift: number 13 walks
            // from about (-1.7, 4.5) to about (-1.7, -4.5).
            _walkers.Add((agent, Row(isFar ? 1 : -1)));
        }
    }

    public override void Move(float time)
    {
        // Sent off while the middle door is still barred, so the first paths must lead through the
        // outer doors.
        if (!_hasBegun)
            _walkers.ForEach(static walker => walker.agent.SetDestination(walker.goal));
        _hasBegun = true;
        // The check of Carves makes this happen once. Walkers may pass from 1.7 on, while the leaf
        // needs until 2.2 to rise.
        if (time >= OpensAt && _bar.Carves)
            _bar.Carves = false;
        float open = Smooth(Math.Clamp((time - OpensAt) / .5f, 0, 1));
        _leaf.LocalPosition = _leaf.LocalPosition with { Y = open * 2.2f };
    }

    void Rooms(Random random)
    {
        for (int x = -6; x < 6; x += 3)
        {
            for (int z = -9; z < 8; z += 3)
            {
                Still(Masonry.Floor(x, z, 3, 3, 1, (_, _) => Colour.Hex(random.Pick<uint>(0x59566b, 0x625f74, 0x514e63, 0x67627a)), random),
                    shadows: ShadowMode.Off);
            }
        }
        // The rooms end at z = -.5 and z = .5 and do not touch. A doorway reaches from -1 to 1 and
        // overlaps both by half a unit; without it there would be no way across.
        Thing("Rooms").Add<WalkArea>(room => (room.Centre, room.Size) = (At(0, 0, -4.6f), new(12, 8.2f)));
        Thing("Rooms").Add<WalkArea>(room => (room.Centre, room.Size) = (At(0, 0, 4.6f), new(12, 8.2f)));

        Colour Stone() => Colour.Hex(random.Pick<uint>(0x6c6880, 0x757189, 0x615d75));
        const float Half = .95f;
        // Left end of the next piece of wall. Each door closes one piece and moves this to its
        // right edge; the last piece is built after the loop.
        float from = -6;
        foreach (float door in Places)
        {
            Still(Masonry.Wall(from, door - Half, static _ => 1.5f, At(1, .5f, .8f), Stone, random));
            from = door + Half;
            var way = Thing("Doorway", At(door, 0, 0));
            way.Add<WalkArea>(floor => floor.Size = new(2 * Half, 2));
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
                Still(new Shape().Box(At(-.2f, 0, -.5f), At(.2f, 1.75f, .5f), Colour.Hex(0x9a91a8)), At(door + side * (Half + .1f), 0, 0));
            Lamp.Torch(Thing("Torch", At(door + 1.55f, 2.6f, 1.2f))).HaloSize = 1.6f;
        }
        Still(Masonry.Wall(from, 6, static _ => 1.5f, At(1, .5f, .8f), Stone, random));

        var gate = Thing("Gate");
        // Fills the middle doorway, whose centre is x = 0. It belongs to the gate and not to the
        // leaf, so raising the leaf does not lift it.
        _bar = gate.Add<WalkObstacle>(bar => (bar.Centre, bar.Size) = (At(0, 1, 0), new(2 * Half, 2, .6f)));
        _leaf = Thing("Leaf", default, gate.Transform).Transform;
        _leaf.Object.Add<MeshRenderer>(leaf => leaf.Shape = Masonry.Portcullis(Half, .1f, static _ => 1.7f, 6, Colour.Hex(0x4a4254)));
    }
}
