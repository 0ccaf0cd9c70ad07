namespace Kazro.Game.Tests;

/// <summary>What this program does when it is started by itself.</summary>
static class Program
{
    static int Main(string[] arguments) => arguments is ["balance", .. var job] ? Balance.Run(job) : Guest.Run(arguments);
}
