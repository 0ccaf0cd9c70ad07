namespace Kazro.ContentTool;

static class Program
{
    static void Main() { }
}
