using System.Globalization;

namespace Kazro.Desktop;

/// <summary>What the program was started with.</summary>
sealed class Options
{
    public const string Usage = """
        usage: play [--size 1280x720]
          --size WxH                     of the window; without it, as large as the desktop allows
        for developers:
          --account NAME                 straight to the city; a new account is newcomer, chapter1, veteran, master or collector
          --preview ren,aoi noise_slime*3,5002   tries up to three characters against monsters, by alias or id; no server
          --bout SEED FILE               with --preview: half a minute of random commands. Writes the battle log, or names the first difference from it
          --arena                        two teams against each other on this machine; no server
          --show KIND NAME               one authored screen, scene, model or effect alone
          --show portraits FOLDER        takes the pictures of all characters and ends
          --card                         draws all that a good graphics card does, also without one: slowly
          --record FILE SECONDS          with --show: writes what is shown into an animated WebP file, then ends
          --save FOLDER                  the game's own server saves every co-op battle there
          --replay FILE                  shows such a battle, as soon as the player is in the city
          --headless                     without a window
          --partner                      for the server: fights for a simulated player, by the ticket on standard input
          --prove FILE                   with --partner: commands at random, and writes the hash of every step
        """;

    public Vector2? Size { get; private set; }
    public (string Kind, string Name)? Show { get; private set; }
    public PreviewCast? Preview { get; private set; }
    public string? BoutFile { get; private set; }
    public string? SaveFolder { get; private set; }
    public string? Replay { get; private set; }
    public string? Prove { get; private set; }
    public bool Partner { get; private set; }
    public bool Headless { get; private set; }
    public bool Arena { get; private set; }
    public bool Card { get; private set; }
    public string? Account { get; private set; }
    public (string File, float Seconds)? Record { get; private set; }

    /// <summary>None when the arguments make no sense.</summary>
    public static Options? Parse(string[] arguments)
    {
        Options options = new();
        for (ReadOnlySpan<string> left = arguments; left.Length > 0;)
        {
            if (left is ["--size", var size, ..] && ParseSize(size) is { } sides)
            {
                options.Size = sides;
                left = left[2..];
            }
            else if (left is ["--show", "screen" or "scene" or "model" or "effect" or "portraits", var name, ..])
            {
                options.Show = (left[1], name);
                left = left[3..];
            }
            else if (left is ["--record", var file, var time, ..]
                && float.TryParse(time, CultureInfo.InvariantCulture, out float seconds))
            {
                options.Record = (file, seconds);
                left = left[3..];
            }
            else if (left is ["--account", var account, ..])
            {
                options.Account = account;
                left = left[2..];
            }
            else if (left is ["--preview", var players, var targets, ..])
            {
                options.Preview = new PreviewCast(players, targets);
                left = left[3..];
            }
            else if (left is ["--bout", var number, var log, ..] && int.TryParse(number, out int seed)
                && options.Preview is { } cast)
            {
                options.Preview = cast with { Seed = seed, Costs = true };
                options.BoutFile = log;
                left = left[3..];
            }
            else if (left is ["--save" or "--replay" or "--prove", var path, ..])
            {
                if (left[0] == "--save") options.SaveFolder = path;
                else if (left[0] == "--replay") options.Replay = path;
                else options.Prove = path;
                left = left[2..];
            }
            else if (left is ["--headless" or "--arena" or "--partner" or "--card", ..])
            {
                options.Headless |= left[0] == "--headless";
                options.Arena |= left[0] == "--arena";
                options.Partner |= left[0] == "--partner";
                options.Card |= left[0] == "--card";
                left = left[1..];
            }
            else return null;
        }
        return options;
    }

    static Vector2? ParseSize(string text) =>
        text.Split('x') is [var w, var h] && int.TryParse(w, out int width) && int.TryParse(h, out int height)
            && width > 0 && height > 0
            ? new Vector2(width, height)
            : null;
}
