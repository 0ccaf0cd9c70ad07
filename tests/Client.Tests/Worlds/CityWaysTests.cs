using System.Xml.Linq;
using Kazro.ContentTool;

namespace Kazro.Client.Tests.Worlds;

/// <summary>The city as it is built.</summary>
public sealed class CityWaysTests
{
    /// <summary>How far from its goal one may stand and still talk to somebody or pick something up.</summary>
    const float Reach = 1.5f;

    [Fact]
    public void All_that_tasks_lead_to_can_be_walked_to()
    {
        using var stage = new ScreenStage();
        NavMesh ground = Singleton<AssetsManager>.Get().Load<NavMesh>("NavmeshData/Plaza_nav")!;
        Dictionary<string, Vector3> markers = XDocument.Load(Path.Combine(ScreenStage.Project, "content/scenes/Plaza_game.xml"))
            .Descendants("Node").Where(static node => (string?)node.Attribute("with") == "WorldMarker")
            .ToDictionary(static node => (string)node.Attribute("name")!,
                static node => ValueReader.ReadVector((string)node.Attribute("pos")!)!.Value);

        string[] goals = [.. markers.Keys.Where(static name => name.StartsWith("Talk_") || name.StartsWith("Marble")
            || name.StartsWith("Port_"))];
        Assert.True(goals.Length > 8);
        Assert.All(goals,
            goal => Assert.True(ground.FindNearest(markers[goal], Reach, out Vector3 near)
                && ground.FindPath(markers["PlayerStart"], near, []), $"no way leads to {goal}"));
    }
}
