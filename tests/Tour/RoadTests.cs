using Xunit;

namespace Kazro.Tour;

/// <summary>Every road, in the real program with its server and window. Those in folders are parts of others.</summary>
[Trait("Category", "Window")]
public abstract class RoadTests
{
    const int Lanes = 3;

    /// <summary>These take minutes each, more than CI has for all of them: <c>./test Road</c> walks them too.</summary>
    static readonly string[] Long = ["challenges", "characters", "fight", "levels", "screens", "together"];

    static TheoryData<string> InLane(int lane) =>
    [
        .. Directory.GetFiles(Path.Combine(OpenList.Root, "tests", "Tour", "roads"), "*.road").Select(file => Path.GetFileNameWithoutExtension(file))
            .Except(Environment.GetEnvironmentVariable("KAZRO_ALL_ROADS") is null ? Long : []).Order(StringComparer.Ordinal).Where((_, i) => i % Lanes == lane),
    ];

    static void Walk(string road)
    {
        string failures = new Tour([road, "1280x720"]).Run();
        if (failures.Length > 0) Assert.Fail(failures);
    }

    // Classes run side by side, the cases of one after each other.
    public sealed class First : RoadTests
    {
        public static TheoryData<string> Roads => InLane(0);
        [Theory, MemberData(nameof(Roads))] public void TheRoadIsOpen(string road) => Walk(road);
    }

    public sealed class Second : RoadTests
    {
        public static TheoryData<string> Roads => InLane(1);
        [Theory, MemberData(nameof(Roads))] public void TheRoadIsOpen(string road) => Walk(road);
    }

    public sealed class Third : RoadTests
    {
        public static TheoryData<string> Roads => InLane(2);
        [Theory, MemberData(nameof(Roads))] public void TheRoadIsOpen(string road) => Walk(road);
    }
}
