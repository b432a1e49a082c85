// One world runs in a process, and the framework keeps process-wide tables, so tests take turns.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
