// The world is one per process, so tests take turns; the test projects themselves run side by side.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
