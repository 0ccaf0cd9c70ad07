using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Kazro.Client.Tests")]
[assembly: InternalsVisibleTo("Kazro.Benchmarks")]
