/*
 * Lets another process on the machine question the running game through a socket file. Accept
 * takes the callers and Serve reads their lines, but neither touches the game: they queue each
 * question and wait. LateUpdate empties the queue once a frame, so Answer reads and changes the
 * game in its own loop, and the result goes back as JSON. LateUpdate also records what each frame
 * cost, from which the answers about speed are drawn.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Net.Sockets;
using System.Text.Json;

namespace Kazro.Desktop;

/// <summary>
/// Answers questions about what is on the screen, to whoever can open a socket file in this run's own folder.
/// A question is a line, "state" or "find Start"; the answer is a line of JSON. What changes anything is for setting a scene: a
/// sample, the day. Only a pad is held from here, since nothing else on a machine without one can press its buttons.
/// </summary>
sealed class Inspector : Component
{
    /// <summary>
    /// The web defaults write property names in camel case, so callers read isStill and
    /// frameMilliseconds; renaming a property of an answer changes what they see.
    /// </summary>
    static readonly JsonSerializerOptions Json = new(JsonSerializerDefaults.Web);

    /// <summary>
    /// The one thing shared between the socket tasks and the game loop, hence a concurrent queue.
    /// Each entry carries the promise its caller is waiting on.
    /// </summary>
    readonly ConcurrentQueue<(string Question, TaskCompletionSource<string> Answer)> _asked = [];
    const int KnownFrames = 8192, MeanFrames = 60;

    /// <summary>What the last frames took, each at the remainder of its number.</summary>
    readonly float[] _costs = new float[KnownFrames];
    VirtualPad? _pad;

    /// <summary>Listens on the socket file of that path, which only this user may open.</summary>
    public static void Start(string path)
    {
        SceneObject place = new("Inspector");
        // Without this the next change of scene would take the component with it, and questions
        // would be queued but not answered.
        Scenes.KeepThroughLoads(place);
        Inspector inspector = place.AddComponent<Inspector>();
        ScreenSearch.CountTouches();

        // SocketType is written out in full because the game has a type of the same name.
        Socket socket = new(AddressFamily.Unix, System.Net.Sockets.SocketType.Stream, ProtocolType.Unspecified);
        socket.Bind(new UnixDomainSocketEndPoint(path));
        // Binding creates the file, and nobody can connect before Listen, so the mode is set
        // between the two. Windows has no such modes and the call would throw there.
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(path, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        socket.Listen();
        _ = inspector.Accept(socket);
    }

    /// <summary>
    /// Doesn't await Serve, so one caller who stays connected doesn't keep the next from being
    /// accepted.
    /// </summary>
    async Task Accept(Socket socket)
    {
        while (true) _ = Serve(await socket.AcceptAsync());
    }

    async Task Serve(Socket caller)
    {
        using NetworkStream stream = new(caller, ownsSocket: true);
        using StreamReader questions = new(stream);
        await using StreamWriter answers = new(stream) { AutoFlush = true };
        // A caller who hangs up in the middle of a line or an answer ends only this connection.
        try
        {
            while (await questions.ReadLineAsync() is { } question)
            {
                // LateUpdate sets the result, and without this option the write to the socket
                // could run inside the game's frame.
                TaskCompletionSource<string> answer = new(TaskCreationOptions.RunContinuationsAsynchronously);
                _asked.Enqueue((question, answer));
                await answers.WriteLineAsync(await answer.Task);
            }
        }
        catch (IOException) { }
    }

    protected override void LateUpdate()
    {
        // Written before the questions are answered, so an answer includes this frame. The
        // remainder makes the array a ring: frame 8200 overwrites the place of frame 8.
        _costs[Clock.Frame % _costs.Length] = GameLoop.FrameCost;
        while (_asked.TryDequeue(out var asked))
        {
            // Stays in place if answering or serialising throws, so the caller still gets a line
            // and isn't left waiting.
            string answer = "null";
            try { answer = JsonSerializer.Serialize(Answer(asked.Question), Json); }
            catch (Exception e) { Log.Exception($"question \"{asked.Question}\"", e); }
            asked.Answer.SetResult(answer);
        }
    }

    IEnumerable<float> CostsSince(int frame)
    {
        // Starts after the given frame and goes back no further than the ring reaches. At frame
        // 1000, asking since 940 gives the 60 costs of 941 to 1000; at frame 10000, asking since 0
        // gives those of 1809 to 10000. A number not below the present frame gives none, on which
        // Max and Average throw.
        for (int i = Math.Max(Math.Max(0, frame), Clock.Frame - KnownFrames) + 1; i <= Clock.Frame; i++)
            yield return _costs[i % KnownFrames];
    }

    // The number of the world's row while the game is in one.
    static string WorldName() =>
        SceneSingleton<WorldSceneMgr>.Get() is { } worlds && worlds != null && worlds.CurrentWorldType != WorldType.None
            && !worlds.IsLoadingWorld()
            ? worlds.CurrentWorldID.ToString(CultureInfo.InvariantCulture)
            : Scenes.Active.Name;

    // Screens have arrived, and no fade darkens them.
    static bool IsStill() =>
        Objects.FindAll<UIBase>().TrueForAll(static screen => screen is { IsVisible: true, InAnimation: false })
        && (Objects.FindAll<ColorFilter>() is not [var fade, ..] || fade.Color == Color.White);

    object? Answer(string question)
    {
        // Only the first blank divides the question, so "find Start" becomes find and Start, and
        // an argument may hold blanks of its own. A lone word such as "state" gets an empty
        // argument.
        int blank = question.IndexOf(' ');
        string what = blank < 0 ? question : question[..blank], about = blank < 0 ? "" : question[(blank + 1)..];
        // A question with the wrong number of words fails its guard and ends at null like an
        // unknown one; a number that can't be parsed throws, which LateUpdate also turns into
        // null. Strip and figure split into at most three parts, so their last one, a path, may
        // contain blanks.
        return what switch
        {
            "state" => new
            {
                Clock.Frame,
                Width = GameLoop.Platform.ScreenSize.X,
                Height = GameLoop.Platform.ScreenSize.Y,
                FrameMilliseconds = CostsSince(Clock.Frame - MeanFrames).Average() * 1000,
                LongestMilliseconds = CostsSince(Clock.Frame - MeanFrames).Max() * 1000,
                IsStill = IsStill(),
                Screens = UIMgr.GetUIOpenedOrPrepareOpen(),
                World = WorldName(),
                IsBusy = !Arrival.IsOver || Gallery.IsBusy || ActorPreviewMainMgr.Cast is not null && !Bout.IsReady,
            },
            "watch" => GameLoop.IsWatched = bool.Parse(about),
            "whole" => Texture.MissedIn < Clock.Frame - 2,
            "touches" => ScreenSearch.Touches,
            "longest" => CostsSince(int.Parse(about, CultureInfo.InvariantCulture)).Max() * 1000,
            "find" => ScreenSearch.Find(about),
            "reachable" => ScreenSearch.Reachable(),
            "way" => Way.Ahead(),
            "pad" => HoldPad(about.Split(' ')),
            "unplug" => Unplug(),
            "samples" => Gallery.Names,
            "sample" => ShowSample(about),
            "provoke" when about.Split(' ') is [var skill, var metres] =>
                Provoke(int.Parse(skill), float.Parse(metres, CultureInfo.InvariantCulture)),
            "spar" when about.Split(' ') is [var metres, .. var how] =>
                Sparring.Spar(float.Parse(metres, CultureInfo.InvariantCulture), how),
            "preview" when ActorPreviewMainMgr.Cast is not null => ShowPreview(about.Split(' ')),
            "strip" when about.Split(' ', 3) is [var count, var every, var file] =>
                Strip.Start(file, int.Parse(count), int.Parse(every)),
            "figure" when about.Split(' ', 3) is [var name, var clips, var folder] =>
                Studio.Sheet(folder, name, clips.Split(',')),
            "view" when about.Split(' ') is [var place, var angles] => Studio.View(place, angles),
            "awaiting" => Strip.IsAwaitingAttack,
            "filming" => Strip.IsFilming,
            "cut" => OnlineSide.CutBattle(),
            "fall" => $"{GameMain.RunTask(TogetherSamples.Fall())}",
            "days" => OnlineSide.ServerClock.Ahead += TimeSpan.FromDays(double.Parse(about, CultureInfo.InvariantCulture)),
            _ => null,
        };
    }

    string HoldPad(string[] held)
    {
        // The pad is made at the first request and kept for later ones, so the game sees one pad
        // and not a new one for each question.
        _pad ??= new VirtualPad();
        _pad.Hold(held);
        return "held";
    }

    string Unplug()
    {
        _pad?.Unplug();
        // Forgets the pad so that the next "pad" question plugs in a new one. Asking this with no
        // pad held does nothing.
        _pad = null;
        return "unplugged";
    }

    static string Provoke(int skill, float metres)
    {
        // The strip is begun first, so that it is under way before the skill is provoked.
        Strip.Begin();
        return Sparring.Provoke(skill, metres);
    }

    static string ShowPreview(string[] cast)
    {
        // Needs two words; with one, the second index throws and the caller gets null.
        Bout.Stage(new PreviewCast(cast[0], cast[1]));
        return cast[0];
    }

    static string ShowSample(string name)
    {
        // Answers with the name without waiting for the sample to be finished, so a caller should
        // ask for "state" until isBusy is false.
        Gallery.Show(name, forPicture: true);
        return name;
    }
}
