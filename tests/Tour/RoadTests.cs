using Xunit;

namespace Kazro.Tour;

/// <summary>The real program, server, window and all.</summary>
[Trait("Category", "Window")]
public class RoadTests
{
    [Theory]
    [InlineData("start")]
    [InlineData("road")]
    public void TheRoadIsOpen(string road)
    {
        string failures = new Tour([road, "1280x720"]).Run();
        if (failures.Length > 0) Assert.Fail(failures);
    }
}
