namespace Kazro.Server;

static class Program
{
    static void Main() { }
}
