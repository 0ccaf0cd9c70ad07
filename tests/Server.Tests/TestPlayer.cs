using System.Net.Http.Headers;
using System.Text.Json.Nodes;
using Kazro.Client.Net;
using Kazro.Engine;
using Xunit;

namespace Kazro.Server.Tests;

/// <summary>A player who talks to the server through the client's own request classes.</summary>
sealed class TestPlayer(TestServer server, string installation)
{
    static readonly HttpClient Http = new();

    public int Id { get; private set; }
    public string Session { get; private set; } = "";
    public string Token { get; private set; } = "";

    /// <summary>Sees every reply before it is read.</summary>
    public Action<Type, JsonObject>? Watch;

    public static TestPlayer Create(TestServer server, string name)
    {
        TestPlayer player = new(server, name);
        player.SignIn();
        player.Send<Proto_Buddy_selectMainBuddy>(Proto_Buddy_selectMainBuddy.GetUrl, 2, name, "", 1, 1);
        return player;
    }

    public Proto_login SignIn()
    {
        Session = "";
        Token = "";
        var login = Send<Proto_login>(() => Proto_login.GetUrl("ulvar", "kazro", "device", "JA", "2", "2", "device", "NA", 1),
            $$"""{"uuid":"{{installation}}","store":2,"deviceName":"test"}""", "1.0");
        Id = login.USER_ID;
        Session = login.SESSION_ID!;
        Token = login.ACCESS_TOKEN_REGEN!;
        return login;
    }

    /// <summary>Sends a request that must succeed.</summary>
    public T Send<T>(Func<string> url, params object?[] form) where T : Proto_Base, new()
    {
        T reply = Try<T>(url, form);
        if (reply.RESULT != 1)
            throw new InvalidOperationException($"{typeof(T).Name}: {reply.RESULT}, {server.Log.LastOrDefault()}");
        return reply;
    }

    /// <summary>Sends requests together; each answer is written onto its request.</summary>
    public void Batch(params Proto_Base[] requests)
    {
        JsonArray answers = JsonNode.Parse(Send<Proto_Batches>(() => Proto_Batches.GetUrl("test"),
            (object)requests).DATA)!.AsArray();
        foreach ((Proto_Base request, JsonNode? answer) in requests.Zip(answers))
            Parser.FillObject(request, answer!.ToJsonString());
    }

    /// <summary>A request in this player's name.</summary>
    public T Make<T>(Func<string> url, params object?[] form) where T : Proto_Base, new()
    {
        SessionVarify.Reset();
        if (Session.Length > 0)
        {
            SessionVarify.SetSession(Session);
            SessionVarify.SetToken(Token);
        }
        string path = url();
        return new()
        {
            Param_FormFuncArgs = form!,
            Param_Url = path,
            Param_FullUrl = server.Server.DirectoryAddress + "/api" + path,
        };
    }

    public T Try<T>(Func<string> url, params object?[] form) where T : Proto_Base, new()
    {
        T request = Make<T>(url, form);
        string answer = Post("/api" + request.Param_Url, request.GetFrom().ToBytes());
        if (JsonNode.Parse(answer) is JsonObject json && json["RESULT"]!.GetValue<int>() == 1) Watch?.Invoke(typeof(T), json);
        List<string> unreadable = [];
        void listen(LogLevel level, string text) => unreadable.Add(text);
        Log.Written += listen;
        Parser.FillObject(request, answer);
        Log.Written -= listen;
        Assert.Empty(unreadable);  // the client would go on without these rows
        return request;
    }

    public string Post(string path, byte[] form)
    {
        ByteArrayContent content = new(form);
        content.Headers.ContentType = new MediaTypeHeaderValue("application/x-www-form-urlencoded");
        using HttpResponseMessage response = Http.PostAsync(server.Server.DirectoryAddress + path, content).Result;
        return response.Content.ReadAsStringAsync().Result;
    }

    public ProtoData_Item Item(int table) =>
        Send<Proto_Package_getAll>(Proto_Package_getAll.GetUrl).ITEM_LIST!.First(item => item.cItemId == table);

    public int Count(int table) =>
        Send<Proto_Package_getAll>(Proto_Package_getAll.GetUrl).ITEM_LIST!.Where(item => item.cItemId == table)
            .Sum(item => item.itemNum);
}
