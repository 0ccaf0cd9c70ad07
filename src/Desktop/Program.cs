namespace Kazro.Desktop;

static class Program
{
    static void Main() { }
}
