namespace Kazro.Client.Tests.Presentation;

public sealed class TelescreenTests : IDisposable
{
    const string Now = "2026-01-01-00:00:00", Later = "2026-01-02-00:00:00", Past = "2025-01-01-00:00:00";

    readonly PlayerGame _game = new PlayerGame().Author(Row("Campaign", 2, Now, Later), Row("Over", 2, Past, Past),
        Row("Unreadable", 2, "soon", "later"), Row("Other", 3, "", ""), Row("Twice", 2, "", ""),
        new GameData_SceneVideo
        {
            ID = 99,
            sceneName = Scenes.Active.Name,
            path = "Twice",
            type = 2,
            uri = "http://v.test/second",
        });

    public TelescreenTests() => new SceneObject("Telescreens").AddComponent<TelescreenMgr>().Init();

    public void Dispose() => _game.Dispose();

    static int _rows;
    static GameData_SceneVideo Row(string path, int type, string start, string end) => new()
    {
        ID = ++_rows % 90,
        sceneName = Scenes.Active.Name,
        path = path,
        type = type,
        uri = "http://v.test/usual",
        actUrl = "http://v.test/campaign",
        actStart = start,
        actEnd = end,
    };

    static Telescreen Make(string name, string url = "http://v.test/own")
    {
        SceneObject place = new(name) { Active = false };
        Telescreen screen = place.AddComponent<Telescreen>();
        screen.url = url;
        place.Active = true;
        return screen;
    }

    [Fact]
    public void The_table_chooses_what_is_shown()
    {
        string[] shown = [.. new[] { "Campaign", "Over", "Unreadable", "Other", "Twice",
            "Unnamed" }.Select(static name => Make(name).url["http://v.test/".Length..])];
        Assert.Equal(["campaign", "usual", "usual", "own", "second", "own"], shown);
    }

    [Fact]
    public void Surfaces_share_a_player_that_rests_while_nobody_sees_them()
    {
        Telescreen first = Make("A"), second = Make("B");
        VideoPlayer player = Assert.Single(Objects.FindAll<VideoPlayer>());
        first.Visible = false;
        Assert.True(player.IsRolling);
        second.Visible = false;
        Assert.False(player.IsRolling);
        first.Visible = true;
        Assert.True(player.IsRolling);

        second.PlayUrl("http://v.test/another");
        Assert.Equal(2, Objects.FindAll<VideoPlayer>().Count);
        Objects.Destroy(first.Object);
        _game.Game.Frames(3);
        Assert.True(player == null);
        Assert.Single(Objects.FindAll<VideoPlayer>());
    }
}
