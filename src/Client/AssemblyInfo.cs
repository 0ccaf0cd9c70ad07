using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Kazro.Benchmarks")]
