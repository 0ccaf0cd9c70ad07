/*
 * Follows an NPC along its patrol points and writes its way as digits, one for each place reached,
 * to compare with the order its loop type asks for.
 */
namespace Kazro.Client.Tests.Worlds;

public sealed class TownspeopleTests : IDisposable
{
    static readonly Vector3[] Places = [new(0, 0, 0), new(6, 0, 0), new(6, 0, 6)];

    readonly CityGame _city = new();

    public void Dispose() => _city.Dispose();

    [Theory]
    [InlineData(NpcPatrolType.Loop12321, 3, "012101210")]
    [InlineData(NpcPatrolType.Loop123123, 3, "012012012")]
    [InlineData(NpcPatrolType.NotLoop, 3, "012")]
    [InlineData(NpcPatrolType.Loop12321, 1, "0")]
    public void TheyWalkTheirWays(NpcPatrolType loop, int places, string expected)
    {
        new SceneObject("crowd").AddComponent<Crowd>();
        SceneObject o = new("npc") { Active = false };
        CityNPC npc = o.AddComponent<CityNPC>();
        npc.RoldID = 5;
        npc.LoopType = loop;
        npc.PatrolPoints = [.. Places[..places]];
        o.Active = true;
        string way = "";
        // Samples 90 seconds in tenths. Places lie at least 6 apart, so a radius of 1.2 matches
        // one at most, and lingering there adds no second digit.
        for (int i = 0; i < 900; i++)
        {
            _city.Game.Seconds(0.1);
            int at = Array.FindIndex(Places, place => Vector3.Distance(place, npc.Position) < 1.2f);
            if (at >= 0 && !way.EndsWith((char)('0' + at))) way += at;
        }
        // Looping ways are cut to nine visits; shorter ones are compared whole, so an extra visit
        // would show.
        Assert.Equal(expected, way.Length > 9 ? way[..9] : way);
    }
}
