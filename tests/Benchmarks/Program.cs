namespace Kazro.Benchmarks;

static class Program
{
    static void Main() => ContentBenchmarks.Run();
}
