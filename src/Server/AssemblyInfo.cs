[assembly: System.Runtime.CompilerServices.InternalsVisibleTo("Kazro.Game.Tests")]
[assembly: System.Runtime.CompilerServices.InternalsVisibleTo("Kazro.Server.Tests")]
