// A process has only one world, so the tests run one after the other. Only tests that
// watch other processes have a collection of their own and run at the same time.
[assembly: CollectionBehavior(CollectionBehavior.CollectionPerAssembly)]
