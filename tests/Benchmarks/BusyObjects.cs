/*
 * Fills a world with walkers and times single steps of it, so that a step pays for moving each
 * object and for resuming the routines that are due.
 */
namespace Benchmarks;

/// <summary>Measures a frame with 300 objects that all move and run a routine.</summary>
sealed class BusyObjects : Benchmark
{
    public override void Run()
    {
        using var world = World.Start();
        for (int i = 0; i < 300; i++)
            new SceneObject("Busy").Add<Walker>();
        Measure.Each("A step with 300 objects with routines", () => World.Step(1 / 60.0));
    }

    sealed class Walker : Component
    {
        protected override void Enabled() => StartRoutine(Think());

        protected override void Frame() => Transform.LocalPosition += Vector3.UnitX * Clock.Delta;

        static IEnumerator<Wait> Think()
        {
            // Never ends, so no walker's routine drops out while steps are being measured.
            while (true)
            {
                yield return Wait.Seconds(.1f);
                yield return Wait.NextFrame;
                yield return Wait.PhysicsStep;
            }
        }
    }
}
