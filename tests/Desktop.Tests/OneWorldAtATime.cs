// The simulated world is class-wide, so tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
