namespace Kazro.Client.Tests.Players;

/// <summary>A signed-in player in the city, with tables and server answers made by the test.</summary>
public sealed class PlayerGame : IDisposable
{
    public const int UserId = 7;

    readonly TestGame _game = new();
    readonly WorldSceneMgr _world = new SceneObject("World").AddComponent<WorldSceneMgr>();
    int _answered;

    public PlayerGame()
    {
        foreach (Type table in typeof(GameData_Item).Assembly.GetTypes())
            if (table.IsClass && table.IsAssignableTo(typeof(DataBase)))
                _game.Content.TryAdd("Bytes/" + table.Name, new TextAsset([]));
        Singleton<PlayerDataCacheManager>.Get().Init();
        Singleton<StateManager>.Get().ChangeState<BaseState>();
        World = WorldType.City;
        Master.UserID = UserId;
        Master.SessionID = "session";
    }

    public MasterPlayer Master => Singleton<PlayerManager>.Get().Master;
    public TestGame Game => _game;
    public WorldType World
    {
        set => Misc.SetFieldRefl("_currentWorld", _world, new WorldSceneMgr.World(new GameData_World { type = (int)value }));
    }
    public int Requests => _game.Web.Requests.Count;

    /// <summary>Gives a table rows.</summary>
    public PlayerGame Author<T>(params T[] rows) where T : class, DataBase, new()
    {
        var writer = new TableWriter();
        foreach (T row in rows) row.Encode(writer);
        _game.Content["Bytes/" + typeof(T).Name] = new TextAsset(writer.ToArray());
        Singleton<DataHub>.Get().Reload<T>();
        return this;
    }

    /// <summary>Makes the indexes of the tables, as the sign-in does.</summary>
    public PlayerGame Begin()
    {
        // They outlive a game, and so those of another test.
        var values = (System.Collections.IDictionary)typeof(GlobalConfig).GetField("_globalConfig",
            System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Static)!.GetValue(null)!;
        values.Clear();
        GlobalConfig.Init();
        GLMisc.Init();
        return this;
    }

    /// <summary>Answers the next request, which must be for that path; with success unless the reply says otherwise.</summary>
    public FakeServer.Exchange Answer(string path, string reply)
    {
        FakeServer.Exchange request = Next(path);
        request.Answer(reply == "{}" ? """{"RESULT":1}""" : reply.Contains("\"RESULT\"") ? reply : "{\"RESULT\":1," + reply[1..]);
        _game.Frames(3);
        return request;
    }

    public FakeServer.Exchange Next(string path)
    {
        _game.Until(() => Requests > _answered);
        FakeServer.Exchange request = _game.Web.Requests[_answered++];
        Assert.Contains(path, request.Address);
        return request;
    }

    /// <summary>Runs some frames, after which nothing may have been asked of the server.</summary>
    public void ExpectSilence()
    {
        _game.Frames(5);
        Assert.Equal(_answered, Requests);
    }

    /// <summary>Notes each time a signal is raised, with its arguments.</summary>
    public static List<string> Hear<T>() where T : Delegate
    {
        var heard = new List<string>();
        var parameters = typeof(T).GetMethod("Invoke")!.GetParameters()
            .Select(parameter => System.Linq.Expressions.Expression.Parameter(parameter.ParameterType)).ToArray();
        var arguments = System.Linq.Expressions.Expression.NewArrayInit(typeof(object),
            parameters.Select(parameter => System.Linq.Expressions.Expression.Convert(parameter, typeof(object))));
        Action<object?[]> note = values => heard.Add(string.Join(' ', values));
        Signals.Subscribe(System.Linq.Expressions.Expression
            .Lambda<T>(System.Linq.Expressions.Expression.Invoke(System.Linq.Expressions.Expression.Constant(note), arguments),
                parameters).Compile());
        return heard;
    }

    public void Dispose() => _game.Dispose();
}
