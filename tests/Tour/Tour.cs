/*
 * Turns command words into steps, window sizes and start arguments, then plays the steps through
 * the game once for each size. The constructor settles all of that, so a missing road throws
 * before anything is started. Run clears the picture folder and calls RunOnce for each size, which
 * sets up screen, hand, optional server and game, and lets a Walk take the steps. Failures travel
 * as text: an empty string means success, and callers just join the strings.
 */
using System.Text.RegularExpressions;

namespace Kazro.Tour;

/// <summary>One call of ./tour: runs the game once for each window size and walks the road through it.</summary>
public sealed partial class Tour
{
    static readonly string RoadFolder = Path.Combine(Checkout.Root, "tests", "Tour", "roads");

    /// <summary>Has the game draw all that a graphics card does.</summary>
    const string CardSwitch = "--card";

    readonly List<(int Width, int Height)> _sizes = [];
    readonly List<Step> _steps;
    readonly string[] _arguments = [];
    readonly string _name = "tour";
    readonly string _pictures;
    /// <summary>What the server beside the game is started with; none when the game brings its own.</summary>
    readonly string[]? _server;

    public Tour(IReadOnlyList<string> words)
    {
        List<string> said = [];
        foreach (string word in words)
        {
            // Sizes are picked out wherever they stand: "fight 1280x720" leaves "fight" in said
            // and adds (1280, 720).
            if (SizePattern().Match(word) is { Success: true } size)
                _sizes.Add((int.Parse(size.Groups[1].ValueSpan), int.Parse(size.Groups[2].ValueSpan)));
            else if (word == CardSwitch) IsSparing = true;  // each frame takes long
            else said.Add(word);
        }
        if (_sizes.Count == 0) _sizes.Add((1920, 1080));
        if (said.Count == 0) said.Add("start");
        // This case has to precede the next one, which would show a single name alone. "screen
        // Shop Bag" becomes the steps "account veteran" and "samples Shop Bag"; the first of them
        // turns into a start argument further down.
        if (said is ["screen", [_, ..] first, ..] && first.StartsWith("UI", StringComparison.Ordinal))
        {
            _name = first;
            _steps = Road.Parse(_name, ["account veteran", "samples " + string.Join(' ', said[1..])]);
        }
        else if (said is ["screen" or "scene" or "model" or "effect", var shown])
        {
            // The name serves as folder and picture name, so "a/b" becomes "a_b" and makes no
            // deeper folder.
            _name = shown.Replace('/', '_');
            _arguments = ["--show", said[0], shown];
            _steps = Road.Parse(_name, ["wait 1.5", "picture " + _name]);
        }
        else if (said is ["-"]) _steps = Road.Parse(_name, Console.In.ReadToEnd().Split('\n'));
        else if (said.Count == 1 && File.Exists(RoadFile(said[0])))
        {
            _name = said[0];
            _steps = LoadRoad(_name);
        }
        else if (said.Count == 1 && !said[0].Contains(' ')) throw new TourException($"There is no road {RoadFile(said[0])}.");
        else _steps = Road.Parse(_name, said);
        // A first step of one of these kinds says how the game is started. It becomes arguments
        // and leaves the list, since the game gets them before a Walk exists. Only the first step
        // is looked at, and only once.
        if (_steps is [{ Words: ["show", .. var alone] }, ..])
        {
            _arguments = ["--show", .. alone];
            _steps.RemoveAt(0);
        }
        else if (_steps is [{ Words: ["account", var account] }, ..])
        {
            // An "account" further down the road stays a step, and Walk starts the game again for
            // it.
            _arguments = ["--account", account];
            _steps.RemoveAt(0);
        }
        else if (_steps is [{ Words: ["preview" or "arena", ..] mode }, ..])
        {
            _arguments = ["--" + mode[0], .. mode[1..]];
            _steps.RemoveAt(0);
        }
        else if (_steps is [{ Words: ["server", .. var options] }, ..])
        {
            _server = [.. options];
            // The server gets all of the options; the game is told the account too, but only if it
            // comes first among them.
            if (_server is ["--account", var seasoned, ..]) _arguments = ["--account", seasoned];
            _steps.RemoveAt(0);
        }
        // Added last, because the branches above replace the arguments as a whole.
        if (words.Contains(CardSwitch)) _arguments = [.. _arguments, CardSwitch];
        _pictures = Path.Combine(Checkout.Root, "artifacts", "tour", _name);
    }

    public static IEnumerable<string> Roads =>
        Directory.GetFiles(RoadFolder, "*.road").Select(static file => Path.GetFileNameWithoutExtension(file))
            .Order(StringComparer.Ordinal);

    /// <summary>
    /// A long road comes in legs, each with a program of its own: "fight" is fight.road, if there is one, and every fight-….road.
    /// </summary>
    public static List<Tour> WithLegs(string[] words)
    {
        // Only a single word besides sizes and the switch can name a road with legs; anything else
        // is one tour.
        if (words.Where(static word => word != CardSwitch && !SizePattern().IsMatch(word)).ToArray() is not [var name])
            return [new Tour(words)];
        // Each leg gets the other words unchanged: "fight 1280x720" with fight-a and fight-b gives
        // the tours "fight-a 1280x720" and "fight-b 1280x720".
        List<Tour> legs = [.. Roads.Where(road => road == name || road.StartsWith(name + "-", StringComparison.Ordinal))
            .Select(road => new Tour([road, .. words.Except([name])]))];
        // Without legs the constructor decides: it may find a road in a folder, or throws.
        return legs.Count > 0 ? legs : [new Tour(words)];
    }

    /// <summary>
    /// The game draws only what is photographed, and now and then between: many roads can be walked side by side.
    /// </summary>
    public bool IsSparing { get; init; } = Environment.GetEnvironmentVariable("KAZRO_SPARING") is { Length: > 0 };

    /// <summary>What kept it from taking every step; empty when nothing did.</summary>
    public string Run()
    {
        // Cleared once, before the first size: the folders of several sizes lie inside this one.
        if (Directory.Exists(_pictures)) Directory.Delete(_pictures, true);
        return string.Concat(_sizes.Select(size => RunOnce(size.Width, size.Height)));
    }

    string RunOnce(int width, int height)
    {
        string pictures = _sizes.Count == 1 ? _pictures : Path.Combine(_pictures, $"{width}x{height}");
        // What is set up from here on is disposed in reverse: the game ends before its server, and
        // the hand lets go of the screen before that is killed. A failure while setting up is not
        // caught here but reaches the caller.
        Directory.CreateDirectory(pictures);
        using VirtualScreen screen = new(width, height);
        using Hand hand = new(screen.Display);
        string program = ProgramFile("Desktop");
        using ServerProgram? server = _server is null
            ? null
            : new(ProgramFile("Server"), Path.Combine(Path.GetDirectoryName(program)!, "content"), _server);
        using Game game = new(program, screen.Display, server?.Address ?? Environment.GetEnvironmentVariable("KAZRO_SERVER"),
            ["--size", $"{width}x{height}", .. _arguments]);
        Walk walk = new(game, server, hand, pictures, LoadRoad, IsSparing);
        try
        {
            walk.Arrive();
            walk.Run(_steps);
            if (walk.Pictures == 0) walk.TakePicture("end");
            // Logged errors fail a road even when each step was taken. This comes after the walk
            // because "logs" steps fill Announced on the way.
            string errors = ErrorsIn(game.Log + server?.Log, walk.Announced);
            return errors.Length == 0
                ? ""
                : $"{_name} {width}x{height}: errors were logged:\n{errors}pictures and logs: {pictures}\n";
        }
        catch (TourException e)
        {
            // The failure is returned, not thrown, so the remaining sizes still get their run.
            return $"{_name} {width}x{height}: {e.Message}\n{Explain(game, walk)}\n"
                + $"{ErrorsIn(game.Log, walk.Announced)}pictures and logs: {pictures}\n";
        }
        finally
        {
            // Runs after success and failure alike, and before the game and server are disposed,
            // while their logs can still be asked for.
            File.WriteAllText(Path.Combine(pictures, "log.txt"), game.Log);
            if (server is not null) File.WriteAllText(Path.Combine(pictures, "server.txt"), server.Log);
        }
    }

    /// <summary>
    /// Lists each error once, without time and mark, and leaves out those that contain an announced
    /// text.
    /// </summary>
    static string ErrorsIn(string log, List<string> announced) =>
        string.Concat(ErrorLine().Matches(log).Select(static line => line.Groups[1].Value)
            .Where(error => !announced.Exists(error.Contains)).Distinct().Select(static error => $"> {error}\n"));

    static string Explain(Game game, Walk walk)
    {
        // A game that has ended can't be photographed or asked, so the last 15 lines of its log
        // must do.
        if (game.HasEnded) return string.Join('\n', game.Log.TrimEnd().Split('\n').TakeLast(15));
        try
        {
            // Taking the picture can fail in turn; that message is then added to the report, and
            // the first failure is kept.
            walk.TakePicture("failed");
            return walk.Survey();
        }
        catch (TourException e) { return e.Message; }
    }

    static string RoadFile(string name) => Path.Combine(RoadFolder, name + ".road");

    static List<Step> LoadRoad(string name) =>
        File.Exists(RoadFile(name))
            ? Road.Parse(name, File.ReadLines(RoadFile(name)))
            : throw new TourException($"There is no road {name}.");

    // A program built with the same settings as this one.
    public static string ProgramFile(string project)
    {
        // The separator must go first, or GetFileName would return nothing. A base directory
        // ending in "debug/" leads to artifacts/bin/Desktop/debug/Kazro.Desktop.
        string settings = Path.GetFileName(Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory));
        string program = Path.Combine(Checkout.Root, "artifacts", "bin", project, settings, "Kazro." + project);
        return File.Exists(program) ? program : throw new TourException($"{program} isn't built.");
    }

    /// <summary>
    /// Matches lines such as "12:34:56.789 ! no sound": twelve characters of time, a mark, then the
    /// text that is kept.
    /// </summary>
    [GeneratedRegex(@"^[\d:.]{12} [!X] (.*)$", RegexOptions.Multiline)]
    private static partial Regex ErrorLine();

    [GeneratedRegex(@"^(\d+)x(\d+)$")]
    private static partial Regex SizePattern();
}
