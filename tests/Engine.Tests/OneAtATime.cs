// There is only one world per process, so the tests of a project run one after the other. The test projects run at the same time.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
