// The world is one per process, so tests take turns. Only those that watch other processes are a collection of their own, and run beside them.
[assembly: CollectionBehavior(CollectionBehavior.CollectionPerAssembly)]
