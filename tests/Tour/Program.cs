namespace Kazro.Tour;

static class Program
{
    static void Main() { }
}
