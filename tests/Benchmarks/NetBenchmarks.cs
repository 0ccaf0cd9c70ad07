/*
 * Compares 2,000 API calls through the game's client with 2,000 plain HttpClient posts. Run boots
 * a headless game, and Echo answers both sides from memory, so no socket takes part. Game and Bare
 * each wait for one answer before sending the next, and Ratio.Report lets the game's way take at
 * most four times as long. The transport and the asset source are set before KZMain exists,
 * because its first frames may already use them.
 */
using System.Text;
using System.Text.Json;
using Kazro.Client.App;
using Kazro.Client.Framework;
using Kazro.Client.Net;
using Kazro.Engine;
using Kazro.Tables;

namespace Kazro.Benchmarks;

/// <summary>What a request costs beside the wire: signing, queueing, reading the answer, against the HTTP client alone.</summary>
public static class NetBenchmarks
{
    const int Requests = 2000;
    const string Reply = """{"RESULT":1,"CURRENT_TIME":1767225600000,"USE_ITEMLIST":[{"itemId":1,"cItemId":2,"itemNum":3},{"itemId":4,"cItemId":5,"itemNum":6}]}""";

    public static void Run()
    {
        GameLoop.Start(new HeadlessPlatform());
        WebRequest.Transport = new Echo();
        Singleton<AssetsManager>.Create();
        // Tables load as empty ones, and other assets come back as null.
        Assets.Source = static (path, _) => path.StartsWith("Bytes/") ? new TextAsset(new TableWriter().ToArray()) : null;
        KZMain main = new SceneObject("KZMain").AddComponent<KZMain>();
        for (int i = 0; i < 10; i++) GameLoop.RunFrame();
        main.IpFromDir = "http://game.test/api";

        using HttpClient client = new(new Echo());
        Ratio.Report("net.request", 4, static () => Game(), () => Bare(client));
        SingletonPool.DestroyAll();
        GameLoop.Shutdown();
    }

    static long Game()
    {
        int answered = 0;
        for (int i = 0; i < Requests; i++)
        {
            // Echo's RESULT is 1, so answered grows by one per reply. At i = 0 the loop below
            // turns frames until it reads 1; a RESULT of 0 would keep it turning forever.
            Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Buddy_selectMainBuddy>(
                Proto_Buddy_selectMainBuddy.GetUrl(), (body, _) => answered += body.RESULT, 1, "name", "code", 2, 3);
            while (answered <= i) GameLoop.RunFrame();
        }
        return answered;
    }

    static long Bare(HttpClient client)
    {
        int answered = 0;
        for (int i = 0; i < Requests; i++)
        {
            ByteArrayContent form = new("selectId=1&userName=name&inviteCode=code&disposition=2&sex=3&ts=1&cs=2&ver=1&bver=&mkt=2"u8.ToArray());
            using HttpResponseMessage answer = client.PostAsync("http://game.test/api/buddy/selectMainBuddy", form).Result;
            using JsonDocument reply = JsonDocument.Parse(answer.Content.ReadAsByteArrayAsync().Result);
            answered += reply.RootElement.GetProperty("RESULT").GetInt32();
        }
        return answered;
    }

    sealed class Echo : HttpMessageHandler
    {
        /// <summary>
        /// The bytes are shared, but each request gets a response of its own, since Bare disposes
        /// what it receives.
        /// </summary>
        static readonly byte[] Answer = Encoding.UTF8.GetBytes(Reply);

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation) =>
            Task.FromResult(new HttpResponseMessage(System.Net.HttpStatusCode.OK) { Content = new ByteArrayContent(Answer) });
    }
}
