using Xunit.Sdk;
using Xunit.v3;

// If only classes took turns, the longest would be left alone at the end. A class whose tests share one game has to forbid it for itself.
[assembly: Parallelization(Mode = ParallelMode.All)]
