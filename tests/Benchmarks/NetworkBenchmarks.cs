/*
 * Measures three network costs of the client, each in a game or test server that its method sets
 * up. BattleFrames feeds a ready-made packet to the battle socket and compares that with parsing
 * alone. Request times API calls that Echo answers from memory, and Login times whole logins
 * against a local TestServer. The methods share WebRequest.Transport: Request leaves Echo in it,
 * so Login has to put a real handler there before it connects.
 */
using System.Buffers.Binary;
using System.Text;
using Google.Protobuf;
using Kazro.Client.App;
using Kazro.Client.Framework;
using Kazro.Client.Net;
using Kazro.Engine;
using Kazro.Protocol;
using Kazro.Server.Tests;
using Kazro.Tables;
using static Kazro.Protocol.Body.Types;
using Vector3 = Kazro.Protocol.Vector3;

namespace Kazro.Benchmarks;

/// <summary>
/// What the client's side of the network costs: taking a battle's frames, a request beside the wire, the way in.
/// </summary>
static class NetworkBenchmarks
{
    const int Frames = 200, Actions = 50, Requests = 2000;
    /// <summary>
    /// Upper limits for one request, one login, and the frames spent per request during a login.
    /// Ratio counts only a value above its limit as over.
    /// </summary>
    const double MostMicroseconds = 50, MostMilliseconds = 500, MostFrames = 2;
    const string Reply =
        """{"RESULT":1,"CURRENT_TIME":1767225600000,"USE_ITEMLIST":[{"itemId":1,"cItemId":2,"itemNum":3},{"itemId":4,"cItemId":5,"itemNum":6}]}""";

    public static void Run()
    {
        BattleFrames();
        Request();
        Login();
    }

    /// <summary>Cutting the stream, parsing and handing on, against parsing alone.</summary>
    static void BattleFrames()
    {
        GameLoop.Start(new HeadlessPlatform());
        // The header takes ten bytes: 'P', a big-endian length, a byte left at zero, and the
        // big-endian command. The length covers the command and the message but not the six bytes
        // before them, so a message of 100 bytes gives a length of 104 and a stream of 110.
        byte[] message = Frame().ToByteArray(), stream = new byte[10 + message.Length];
        stream[0] = (byte)'P';
        BinaryPrimitives.WriteInt32BigEndian(stream.AsSpan(1), 4 + message.Length);
        BinaryPrimitives.WriteInt32BigEndian(stream.AsSpan(6), (int)Cmd.BattleScPackedframe);
        message.CopyTo(stream, 10);

        int taken = 0;
        SocketMsgTable table = new();
        table.Subscribe<BATTLE_SC_PackedFrame>(Cmd.BattleScPackedframe, frame => taken += frame.FrameInfo.CombatActions.Count);
        using GameOnlineManager.Socket socket = new(SocketType.Battle, table);
        Ratio.Report("network.battle", 2, () =>
        {
            for (int i = 0; i < Frames; i++) socket.Callback_BufferReceived(stream, stream.Length);
        }, () =>
        {
            for (int i = 0; i < Frames; i++)
                taken += BATTLE_SC_PackedFrame.Parser.ParseFrom(message).FrameInfo.CombatActions.Count;
        });
        GameLoop.Shutdown();
    }

    static BATTLE_SC_PackedFrame Frame()
    {
        BATTLE_SC_PackedFrame frame = new() { FrameInfo = new FrameInfo { FrameId = 1000, FrameTime = 66_666_000_000 } };
        for (int i = 0; i < Actions; i++)
        {
            // Addition binds tighter than the shift, and the shift tighter than the or, so this is
            // 25,600,256 with 1 to 8 in the low byte. Action 0 gets 25,600,257, the serial that
            // the attacks below aim at, and action 8 gets it again. Even actions move and odd ones
            // attack, 25 of each.
            CombatAction action = new() { RemoteSerial = (uint)(100_001 << 8 | i % 8 + 1), FrameNumber = 990 };
            if (i % 2 == 0)
            {
                action.Move = new CombatCmdMove
                {
                    Dest = { new Vector3 { X = i, Z = 2.5f } },
                    Speed = 4,
                    Smooth = 720,
                    Manual = true,
                };
            }
            else
            {
                action.Attack = new CombatCmdAttack
                {
                    SkillActionId = 1001,
                    Target = 25_600_257,
                    HitBoxPath = "body/chest",
                    RefDir = new Vector3 { Z = 1 },
                };
            }
            frame.FrameInfo.CombatActions.Add(action);
        }
        return frame;
    }

    /// <summary>Signing, queueing, sending to somebody who answers at once, reading the answer.</summary>
    static void Request()
    {
        GameLoop.Start(new HeadlessPlatform());
        WebRequest.Transport = new Echo();
        Singleton<AssetsManager>.Create();
        Assets.Source = static (path, _) => path.StartsWith("Bytes/") ? new TextAsset(new TableWriter().ToArray()) : null;
        KZMain main = new SceneObject("KZMain").AddComponent<KZMain>();
        for (int i = 0; i < 10; i++) GameLoop.RunFrame();
        main.IpFromDir = "http://game.test/api";

        int answered = 0;
        // The scale turns the milliseconds of a whole round into microseconds per request: 80 ms *
        // 1000 / 2000 = 40 µs, which is within the limit.
        Ratio.ReportTime("network.request (µs)", MostMicroseconds, () =>
        {
            for (int i = 0; i < Requests; i++)
            {
                // The count runs on through the rounds, so the wait compares with its value before
                // this request rather than with i.
                int before = answered;
                Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Buddy_selectMainBuddy>(
                    Proto_Buddy_selectMainBuddy.GetUrl(), (body, _) => answered += body.RESULT, 1, "name", "code", 2, 3);
                while (answered == before) GameLoop.RunFrame();
            }
        }, 1000.0 / Requests);
        SingletonPool.DestroyAll();
        GameLoop.Shutdown();
    }

    sealed class Echo : HttpMessageHandler
    {
        static readonly byte[] Answer = Encoding.UTF8.GetBytes(Reply);

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation) =>
            Task.FromResult(new HttpResponseMessage(System.Net.HttpStatusCode.OK) { Content = new ByteArrayContent(Answer) });
    }

    /// <summary>All that a login asks the local server for, with the game's own tables.</summary>
    static void Login()
    {
        // The requests must reach the test server on this machine, so a system proxy is left out.
        WebRequest.Transport = new SocketsHttpHandler { UseProxy = false };
        using TestServer server = new(AuthoredTables.Write);
        using TestClient client = new(server);
        client.Register("Mika");

        int requests = 0;
        Signals.Subscribe<Signal_Net__HttpRequest>(_ => requests++);
        Ratio.ReportTime("network.login (ms)", MostMilliseconds, LogIn);

        // As in a window, sixty times a second.
        TestClient.MillisecondsPerFrame = 17;
        // The timed logins above were counted too. Starting from zero pairs the requests of one
        // login with the frames of that same login: 12 requests in 24 frames give 2.00, which
        // still passes.
        requests = 0;
        int began = Clock.Frame;
        LogIn();
        Ratio.Print("network.login (frames)", (Clock.Frame - began) / (double)requests, MostFrames);

        void LogIn()
        {
            // The same client logs in again and again, so its connection state is reset first.
            client.Online.Reset();
            client.Login();
        }
    }
}
