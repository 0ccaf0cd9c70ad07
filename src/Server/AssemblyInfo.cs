[assembly: System.Runtime.CompilerServices.InternalsVisibleTo("Kazro.Game.Tests")]
