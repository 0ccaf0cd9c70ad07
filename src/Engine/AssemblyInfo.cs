using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Kazro.Engine.Tests")]
[assembly: InternalsVisibleTo("Kazro.Game.Tests")]
[assembly: InternalsVisibleTo("Kazro.Benchmarks")]
[assembly: InternalsVisibleTo("Kazro.ContentTool")]
