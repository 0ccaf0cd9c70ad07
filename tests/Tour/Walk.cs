using System.Diagnostics;
using System.Globalization;
using SkiaSharp;

namespace Kazro.Tour;

/// <summary>Walks one road through one run of the game.</summary>
/// <param name="isSparing">The game draws only for pictures, and now and then between them: its speed then says nothing.</param>
sealed class Walk(Game game, ServerProgram? server, Hand hand, string pictures, Func<string, List<Step>> roads, bool isSparing)
{
    const int StillFrames = 5, DrawnFrames = 3, MostClicks = 4;
    const double RoadPatience = 120, HandPatience = 8, LongestMotion = 10, Trembling = 4;
    /// <summary>Frames that a second of patience holds at least, and how much longer it may last for them.</summary>
    const double LeastFrames = 20, Slowest = 8;
    static readonly SKPngEncoderOptions QuickPng = new(SKPngEncoderFilterFlags.Sub, 1);
    static readonly TimeSpan Glance = TimeSpan.FromMilliseconds(50);

    /// <summary>What the steps below an "until" work for has come: none of them waits any longer.</summary>
    Func<bool> _isOver = static () => false;

    readonly Figures _figures = new(game, isSparing);

    double _patience = RoadPatience;

    public int Pictures { get; private set; }

    /// <summary>Errors that hold one of these texts are what the road is about.</summary>
    public List<string> Announced { get; } = [];

    /// <summary>After the program was started.</summary>
    public void Arrive()
    {
        game.Watch(!isSparing);
        hand.FocusWindow();
        WaitUntilReady();
    }

    /// <summary>Waits until a seasoned account stands in the city, or a sample is set up.</summary>
    void WaitUntilReady() => WaitFor(() => !game.State().IsBusy, RoadPatience);

    public void Run(IEnumerable<Step> steps)
    {
        foreach (Step step in steps)
        {
            if (_isOver()) return;
            try { Take(step); }
            catch (TourException e) when (!e.IsPlaced)
            {
                throw new TourException($"{step.Place}: {step}: {e.Message}") { IsPlaced = true };
            }
        }
    }

    void Take(Step step)
    {
        string[] words = step.Words;
        string Word(int i) => i < words.Length ? words[i] : throw new TourException("a word is missing");
        double Number(int i, double otherwise) => i < words.Length ? ToNumber(words[i]) : otherwise;
        switch (words[0])
        {
            case "road": Run(roads(Word(1))); break;
            case "wait" when words.Length == 2: Thread.Sleep(TimeSpan.FromSeconds(ToNumber(words[1]))); break;
            case "wait": WaitFor(() => Holds(words, 1), Number(3, _patience)); break;
            case "expect": if (!Holds(words, 1)) throw new TourException("it isn't so"); break;
            case "if": if (Holds(words, 1)) Run(step.Inner); break;
            case "until": Until(() => Holds(words, 1), Number(3, _patience), step.Inner); break;
            case "repeat":
                for (double left = Number(1, 0); left > 0; left--) Run(step.Inner);
                break;
            case "click": Click(Word(1)); break;
            case "point":
                if (Place(Word(1)) is var (atX, atY, _)) hand.Move(atX, atY);
                break;
            case "drag":
                if (Place(Word(1)) is not var (fromX, fromY, _) || Place(Word(2)) is not var (toX, toY, _)) break;
                hand.Move(fromX, fromY);
                hand.Button(1, true);
                hand.Move(toX, toY, 15);
                hand.Button(1, false);
                break;
            case "key":
                Hold([Word(1)], 0.05);
                // Two presses that reach a slow game in one frame count as one.
                game.PassFrame();
                break;
            case "hold": Hold(words[1..^1], ToNumber(words[^1])); break;
            case "pad": Press(words[1..]); break;
            case "unplug": game.UnplugPad(); break;
            case "follow" when Word(1) == "keys": FollowByKeys(); break;
            case "follow" when Word(1) == "pad":
                Follow((right, ahead) => game.HoldPad(string.Create(CultureInfo.InvariantCulture, $"L={right},{ahead}")));
                game.HoldPad();
                break;
            case "follow": FollowByStick(Word(1)); break;
            case "type": hand.Type(Word(1)); break;
            case "wheel": hand.Wheel((int)ToNumber(Word(1))); break;
            case "picture": TakePicture(Word(1)); break;
            case "strip": TakeStrip(Word(1), (int)ToNumber(Word(2)), (int)ToNumber(Word(3)), words[4..], step.Inner); break;
            case "figure":
                Console.WriteLine(game.Portray(Word(1), [Word(2), .. words[3..]], Path.GetFullPath(pictures)));
                Pictures++;
                break;
            case "view":
                game.View(Word(2), Word(3));
                TakePicture(Word(1));
                break;
            case "spar": game.Spar(words[1..]); break;
            case "spent": _figures.Spend(Word(1), Number(2, 0), words.Length > 3 ? Number(3, 0) : null); break;
            case "frames": _figures.Frames(words.Length > 1 ? Number(1, 0) : null, Number(2, 0)); break;
            case "memory": _figures.Memory(words.Length > 1 ? Number(1, 0) : null); break;
            case "logs": Announced.AddRange(words[1..]); break;
            case "cut" or "fall": game.Suffer(words[0]); break;
            case "days": game.PassDays(Word(1)); break;
            case "sample": ShowSample(Word(1)); break;
            case "preview":
                game.ShowPreview(Word(1), Word(2));
                WaitUntilReady();
                break;
            case "samples":
                foreach (string name in Samples(words[1..]))
                {
                    ShowSample(name);
                    TakePicture(name);
                }
                break;
            case "server":
                if (server is null) throw new TourException("the road doesn't begin with 'server'");
                switch (Word(1))
                {
                    case "on": server.Start(); break;
                    case "off": server.Kill(); break;
                    case "silent": server.Freeze(); break;
                    default: throw new TourException($"a server can't be '{Word(1)}'");
                }
                break;
            case "hand": FollowTheConsole(); break;
            case "what": Console.WriteLine(Survey()); break;
            case "again" or "account":
                game.StartAgain(words[0] == "account" ? Word(1) : null);
                Arrive();
                break;
            default: throw new TourException($"nobody knows how to '{words[0]}'");
        }
    }

    /// <summary>Takes steps as they are typed, at each empty line. One that fails ends only those typed with it.</summary>
    void FollowTheConsole()
    {
        _patience = HandPatience;
        List<string> lines = [];
        while (!game.HasEnded && Console.ReadLine() is { } line)
        {
            lines.Add(line);
            if (line.Length > 0) continue;
            try { Run(Road.Parse("hand", lines)); }
            catch (TourException e) when (!game.HasEnded) { Console.WriteLine($"{e.Message}\n{Survey()}"); }
            _isOver = static () => false;
            lines.Clear();
            Console.WriteLine("ready");
        }
        _patience = RoadPatience;
    }

    public string Survey() =>
        $"open screens: {string.Join(", ", game.State().Screens)}\ncan be clicked: "
        + $"{string.Join(", ", game.Reachable().AsEnumerable())}";

    /// <summary>Where something comes in the way of the click, it is made again, as a player would.</summary>
    void Click(string where)
    {
        for (int tries = 0; tries < MostClicks; tries++)
        {
            if (Place(where) is not var (x, y, path)) return;
            int before = game.Touches().Count;
            hand.Click(x, y);
            _figures.Pressed();
            if (path is null) return;
            WaitFor(() => game.HasEnded || game.Touches().Count > before, _patience);
            if (game.HasEnded || game.Touches().Path is { } taken && (path.StartsWith(taken) || taken.StartsWith(path))) return;
            // A namesake took it, such as the way back of the screen below one that was just closing: once more would go back
            // twice.
            if (game.Touches().Path?.EndsWith('/' + where, StringComparison.Ordinal) == true) return;
            // What has gone meanwhile needs no click any more.
            if (game.Find(where).Length == 0) return;
        }
    }

    /// <summary>Those that begin with one of the words, or a share of all: "2/4" is the second quarter.</summary>
    string[] Samples(string[] words)
    {
        string[] all = game.Samples();
        if (words is not [var word] || word.Split('/') is not [var share, var shares])
            return [.. all.Where(name => words.Any(name.StartsWith))];
        int End(double of) => (int)(all.Length * of / ToNumber(shares));
        return all[End(ToNumber(share) - 1)..End(ToNumber(share))];
    }

    void ShowSample(string name)
    {
        game.ShowSample(name);
        WaitUntilReady();
    }

    /// <summary>screen NAME · text TEXT · widget NAME · world NAME, each after an optional "no".</summary>
    bool Holds(string[] words, int at)
    {
        if (words.Length < at + 2) throw new TourException("a word is missing");
        string what = words[at], name = words[at + 1];
        return what switch
        {
            "screen" => game.State().Screens.Contains(name),
            "world" => game.State().World == name,
            "widget" or "text" => game.Find(name).Length > 0,
            "value" => name.Split('=', 2) is [var shown, var value] && game.Find(shown).Any(seen => seen.Text == value),
            "noscreen" => !game.State().Screens.Contains(name),
            "nowidget" or "notext" => game.Find(name).Length == 0,
            _ => throw new TourException($"'{what}' is nothing that one can wait for"),
        };
    }

    void Until(Func<bool> holds, double seconds, List<Step> steps)
    {
        Func<bool> isOver = _isOver;
        _isOver = () => isOver() || holds();
        Action? keepPatience = null;
        while (!_isOver())
        {
            (keepPatience ??= PatienceFor(seconds))();
            Run(steps);
            Thread.Sleep(Glance);
        }
        _isOver = isOver;
    }

    void WaitFor(Func<bool> holds, double seconds)
    {
        Action? keepPatience = null;
        while (!holds() && !_isOver())
        {
            (keepPatience ??= PatienceFor(seconds))();
            Thread.Sleep(Glance);
        }
    }

    /// <summary>
    /// Fails when it is called after that time. On a very busy machine the game lives slowly: it gets as many frames as that time
    /// holds elsewhere.
    /// </summary>
    Action PatienceFor(double seconds)
    {
        Stopwatch waited = Stopwatch.StartNew();
        int first = game.State().Frame;
        return () =>
        {
            double spent = waited.Elapsed.TotalSeconds;
            if (spent > seconds && (game.State().Frame - first > seconds * LeastFrames || spent > seconds * Slowest))
                throw new TourException($"it hasn't come in {spent:0.#} s");
        };
    }

    /// <summary>
    /// "0.5,0.9" is a place in the window as fractions from its top left; anything else the name or text of something that can be
    /// clicked. None when it needs no click any more.
    /// </summary>
    (double X, double Y, string? Path)? Place(string where)
    {
        string[] parts = where.Split(',');
        if (parts.Length == 2 && double.TryParse(parts[0], CultureInfo.InvariantCulture, out double x)
            && double.TryParse(parts[1], CultureInfo.InvariantCulture, out double y))
        {
            State state = game.State();
            return (x * state.Width, y * state.Height, null);
        }
        Seen? found = null;
        (double X, double Y) last = default;
        // What slides in is clicked when it has come to rest; a mark on it may go on beating.
        WaitFor(() =>
        {
            found = game.Find(where).FirstOrDefault(s => s.Reachable);
            if (found is null) return false;
            (double X, double Y) now = (found.X, found.Y);
            bool rests = Math.Abs(now.X - last.X) + Math.Abs(now.Y - last.Y) < Trembling;
            last = now;
            return rests;
        }, _patience);
        return found is null ? null : (found.X + found.Width / 2, found.Y + found.Height / 2, found.Path);
    }

    void Hold(string[] keys, double seconds)
    {
        foreach (string key in keys) hand.Key(key, true);
        Thread.Sleep(TimeSpan.FromSeconds(seconds));
        foreach (string key in keys.Reverse()) hand.Key(key, false);
    }

    /// <summary>A pad's buttons one after the other, or all together for as many seconds as the last word says.</summary>
    void Press(string[] held)
    {
        if (double.TryParse(held[^1], CultureInfo.InvariantCulture, out double seconds))
        {
            game.HoldPad(held[..^1]);
            Thread.Sleep(TimeSpan.FromSeconds(seconds));
            game.HoldPad();
            return;
        }
        foreach (string button in held)
        {
            game.HoldPad(button);
            game.PassFrame();
            game.HoldPad();
            game.PassFrame();
        }
    }

    void FollowByKeys()
    {
        const double Aslant = 0.38;
        string[] held = [];
        Follow((right, ahead) => Press([.. new[] { ("d", right), ("a", -right), ("w", ahead), ("s", -ahead) }
            .Where(static key => key.Item2 > Aslant).Select(static key => key.Item1)]));
        Press([]);

        void Press(string[] keys)
        {
            foreach (string key in keys.Except(held)) hand.Key(key, true);
            foreach (string key in held.Except(keys)) hand.Key(key, false);
            held = keys;
        }
    }

    void FollowByStick(string stick)
    {
        if (game.Way().Length == 0 || Place(stick) is not var (x, y, _)) return;
        double push = game.State().Height / 8.0;
        hand.Move(x, y);
        hand.Button(1, true);
        Follow((right, ahead) => hand.Move(x + right * push, y - ahead * push, 1));
        hand.Button(1, false);
    }

    void Follow(Action<double, double> steer) => WaitFor(() =>
    {
        if (game.Way() is not [var right, var ahead]) return true;
        steer(right, ahead);
        return false;
    }, RoadPatience);

    /// <summary>What slides or fades in is shown when it has arrived; what never does, as it is.</summary>
    public void TakePicture(string name)
    {
        State state = WaitUntilStill();
        game.Watch(true);
        if (isSparing) PassFrames(DrawnFrames);
        WaitFor(game.IsWhole, _patience);
        using SKBitmap picture = hand.Look(state.Width, state.Height);
        game.Watch(!isSparing);
        string path = Path.Combine(pictures, name + ".png");
        using (FileStream file = File.Create(path)) picture.PeekPixels().Encode(file, QuickPng);
        Pictures++;
        Console.WriteLine(isSparing
            ? path
            : $"{path}  {state.FrameMilliseconds:0.0} ms a frame, longest {state.LongestMilliseconds:0.0}");
    }

    State WaitUntilStill()
    {
        State state = game.State();
        int moved = state.Frame;
        for (Stopwatch waited = Stopwatch.StartNew();
            state.Frame < moved + StillFrames && waited.Elapsed.TotalSeconds < LongestMotion; state = game.State())
        {
            if (!state.IsStill) moved = state.Frame;
            Thread.Sleep(Glance);
        }
        return state;
    }

    /// <summary>
    /// Presses the keys, and repeats the steps until the attack that they begin is filmed. A key that a blow has swallowed is
    /// pressed again.
    /// </summary>
    void TakeStrip(string name, int count, int every, string[] keys, List<Step> steps)
    {
        string path = Path.GetFullPath(Path.Combine(pictures, name + ".png"));
        WaitUntilStill();
        game.BeginStrip(path, count, every);
        if (keys is ["enemy", var skill, var metres]) game.Provoke(skill, metres);
        for (int tries = 0; keys.Length > 0 && tries < _patience && game.IsAwaitingAttack(); tries++)
        {
            Hold(keys, 0.05);
            PassFrames(StillFrames);
        }
        Until(() => !game.IsFilming(), _patience, steps);
        Pictures++;
        Console.WriteLine(path);
    }

    void PassFrames(int count)
    {
        // The game answers once a frame.
        for (int until = game.State().Frame + count; game.State().Frame < until;) { }
    }

    static double ToNumber(string word) =>
        double.TryParse(word, CultureInfo.InvariantCulture, out double number)
            ? number
            : throw new TourException($"'{word}' is no number");
}
