using Xunit.Sdk;
using Xunit.v3;

// If only classes took turns, the longest would be left alone at the end. So would tests that share one game: each has its own.
[assembly: Parallelization(Mode = ParallelMode.All)]
