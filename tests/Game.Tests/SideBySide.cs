using Xunit.Sdk;
using Xunit.v3;

// Each test has a game of its own. If only classes took turns, the longest would be left alone at the end.
[assembly: Parallelization(Mode = ParallelMode.All)]
