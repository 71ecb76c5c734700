namespace Engine.Tests;

public sealed class CrowdTests
{
    const float Radius = .45f;

    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, 24)];

    /// <summary>Two rooms are connected by one door. Half of the figures start in each room and walk to the other one.</summary>
    [Theory]
    [MemberData(nameof(Seeds))]
    public void ThirtyFiguresChangeSidesThroughOneDoor(int seed)
    {
        using var world = World.Start();
        Ground.Build(new GroundPlan().Floor(At(-7, 0, 0), new(12, 12)).Floor(At(7, 0, 0), new(12, 12)).Floor(At(0, 0, 0), new(2.2f, 2.4f)));
        var random = new Random(seed);
        var starts = Places(random, 30);
        var goals = Places(random, 30);
        var walkers = starts.Select((start, i) =>
        {
            var figure = new SceneObject($"Figure {i}") { Transform = { Position = start } };
            return figure.Add<WalkAgent>(agent => (agent.Radius, agent.Speed, agent.StoppingDistance) = (Radius, 3.5f, .3f));
        }).ToArray();
        for (int i = 0; i < walkers.Length; i++)
            Assert.True(walkers[i].SetDestination(goals[^(i + 1)]));

        var rests = new (Vector3 place, double since)[walkers.Length];
        double longest = 0;
        while (Clock.Time < 40 && !walkers.All(HasArrived))
        {
            World.Step(.02);
            for (int i = 0; i < walkers.Length; i++)
            {
                var place = walkers[i].Transform.Position;
                if (HasArrived(walkers[i]) || FlatDistance(place, rests[i].place) > .25f)
                    rests[i] = (place, Clock.Time);
                longest = Math.Max(longest, Clock.Time - rests[i].since);
            }
        }
        Assert.All(walkers, walker => Assert.True(HasArrived(walker), $"{walker.Name} is still {walker.RemainingDistance:0.0} m away"));
        Assert.True(longest < 1, $"somebody stood for {longest:0.0} s");

        World.Advance(1);
        for (int i = 0; i < walkers.Length; i++)
        {
            for (int j = 0; j < i; j++)
                Assert.True(FlatDistance(walkers[i].Transform.Position, walkers[j].Transform.Position) > Radius * 1.95f,
                    $"{i} and {j} stand inside each other");
        }
    }

    static bool HasArrived(WalkAgent walker) => walker.RemainingDistance <= walker.StoppingDistance + .05f;

    /// <summary>Returns random places, far enough apart for figures: first in the left room, then in the right one.</summary>
    static List<Vector3> Places(Random random, int count)
    {
        var places = new List<Vector3>();
        while (places.Count < count)
        {
            float side = places.Count < count / 2 ? -1 : 1;
            var place = At(side * random.Between(2, 12.4f), 0, random.Between(-5.4f, 5.4f));
            if (places.TrueForAll(other => Vector3.Distance(other, place) > Radius * 3))
                places.Add(place);
        }
        return places;
    }
}
