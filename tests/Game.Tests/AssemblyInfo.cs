// The engine and the game live on static state: one test at a time.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
