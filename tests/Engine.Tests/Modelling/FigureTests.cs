namespace Engine.Tests;

public sealed class FigureTests
{
    public FigureTests() => Models.Read();

    static IEnumerable<Model> Creatures => Model.Everything.Where(model => model.Skeleton.Frame is not ("item" or "palette" or "part"));

    [Fact]
    public void EveryCreatureHasItsSignsInEveryRank()
    {
        foreach (var model in Creatures)
        {
            int before = 0;
            foreach (var rank in Enum.GetValues<Rank>())
            {
                int triangles = model.Build(rank).Triangles;
                if (model.Has("top") && rank != Rank.Minion)
                    Assert.True(triangles > before, $"{model.Name} wears nothing as {rank}.");
                if (rank == Rank.Minion)
                    before = triangles;
                Assert.True(Figure.SizeOf(model, rank) * 1.7f <= MathF.Max(3.81f, model.Size * 1.7f + .01f), $"{model.Name} is too tall as {rank}.");
            }
        }
    }

    /// <summary>A fight waits for these events of the animations. Without them, a fighter would stand still for ever.</summary>
    [Fact]
    public void EveryAttackHitsAndEndsAndEveryDeathIsOver()
    {
        foreach (var model in Creatures)
        {
            var moves = Moveset.For(model);
            Assert.True(moves is not null, $"{model.Name} can't move.");
            foreach (var move in moves.States)
            {
                var events = move.Clip.Events.Select(happening => happening.Name).ToArray();
                if (move.SpeedParameter == "AttackSpeed")
                {
                    Assert.True(events.Contains("AttackEnd"), $"{model.Name}: {move.Name} never ends.");
                    Assert.True(events.Contains("Hit") || events.Contains("Cast"), $"{model.Name}: {move.Name} does nothing.");
                }
                if (move.Numbers is (5, 1) or (5, 2))
                    Assert.Contains("DeathEnd", events);
            }
        }
    }

    /// <summary>Clips only contain angles, so the same clip could put the feet of differently built bodies at different heights.</summary>
    [Fact]
    public void NobodyWhoHasFeetFloatsOrSinksIn()
    {
        var pose = new Pose();
        foreach (var model in Creatures.Where(model => model.Skeleton.Frame is "biped" or "beast"))
        {
            foreach (var move in Moveset.For(model)!.States.Where(move => move.Clip.Name is not "Cheer"))
            {
                move.Clip.Sample(move.Clip.Length * .97f, pose);
                pose.Offset = default;
                var joints = model.Skeleton.Stand(pose);
                float lowest = joints.Min(joint => joint.Translation.Y);
                Assert.InRange(lowest, -.1f, model.Skeleton.PlaceOf(Joint.Hips).Y);
            }
        }
    }

    /// <summary>
    /// When an enemy drops from the ceiling, the game takes the time of his landing from the first "TouchGround" event among all his clips.
    /// </summary>
    [Fact]
    public void OnlyAFallFromAboveTouchesTheGroundFirst()
    {
        foreach (var model in Creatures.Where(model => model.Has("race")))
        {
            var first = Moveset.For(model)!.States.First(move => move.Clip.Events.Any(happening => happening.Name == "TouchGround"));
            Assert.True(first.Numbers == (8, 1), $"{model.Name}: {first.Name} touches the ground before Land.");
        }
    }

    /// <summary>The model of the skeleton archer is based on the skeleton. The bow must replace the skeleton's weapon.</summary>
    [Fact]
    public void WhoeverIsLikeAnotherHoldsOnlyItsOwnWeapon()
    {
        var archer = Model.Get("SkeletonArcher");
        Assert.Equal(Model.Get("Bow").Build().Triangles, archer.Build().Triangles - archer.Build(armed: false).Triangles);
    }
}
