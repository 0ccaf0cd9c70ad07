using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kazro.Desktop;

/// <summary>
/// Films the player's next attack into one picture, frame beside frame. Meanwhile the battle makes one step in each frame,
/// however long that takes, so that the strip shows the same moments on every machine.
/// </summary>
sealed class Strip : Component
{
    const int Columns = 6, Width = 320, Height = 240;
    /// <summary>Of the screen's height: the middle, where the fight is.</summary>
    const float Shown = 0.8f;

    bool _begun;

    public static bool IsFilming => Objects.FindFirst<Strip>() is not null;
    public static bool IsAwaitingAttack => Objects.FindFirst<Strip>() is { _begun: false };

    /// <param name="every">Steps from one frame of the strip to the next.</param>
    public static string Start(string file, int count, int every)
    {
        Strip strip = new SceneObject("Strip").AddComponent<Strip>();
        strip.BeginTask(strip.Film(file, count, every));
        return file;
    }

    /// <summary>Films from now on, though the player does nothing.</summary>
    public static void Begin() => Objects.FindFirst<Strip>()!._begun = true;

    protected override void OnCreated() => Signals.Subscribe<Signal_Combat__AttackBegin>(OnAttack);
    protected override void OnDestroyed() => Signals.Unsubscribe<Signal_Combat__AttackBegin>(OnAttack);

    void OnAttack(DCombater combater, Kazro.Tables.GameData_SkillAction action, bool withTarget)
    {
        if (!_begun) Bout.Combat.ScaleTime(1);  // a sparring partner has held its blow for this
        _begun = true;
    }

    protected override void Update() => DCombatFramePlayer.Current?.UpdateFrame(DCombatFramePlayer.StepSeconds);

    IEnumerator Film(string file, int count, int every)
    {
        DCombatFramePlayer.Current?.Pause(true);
        using var sheet = new SKBitmap(Columns * Width, (count + Columns - 1) / Columns * Height);
        using var canvas = new SKCanvas(sheet);
        bool wasWatched = GameLoop.IsWatched;
        GameLoop.IsWatched = true;
        do yield return Wait.EndOfFrame;
        while (!_begun);
        for (int step = 0; step <= (count - 1) * every; step++)
        {
            if (step % every == 0) Draw(canvas, step / every, step);
            GameLoop.IsWatched = wasWatched || (step + 1) % every == 0;
            yield return Wait.EndOfFrame;
        }
        GameLoop.IsWatched = wasWatched;
        using (FileStream stream = File.Create(file)) sheet.Encode(stream, SKEncodedImageFormat.Png, 100);
        DCombatFramePlayer.Current?.Pause(false);
        Objects.Destroy(Object);
    }

    static void Draw(SKCanvas canvas, int place, int step)
    {
        RenderTexture screen = RenderTexture.Screen;
        byte[] rows = screen.ReadPixels()!;
        using var frame = new SKBitmap(new SKImageInfo(screen.Width, screen.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        // The engine's rows go from the bottom up.
        for (int y = 0; y < frame.Height; y++)
            Marshal.Copy(rows, (frame.Height - 1 - y) * frame.RowBytes, frame.GetPixels() + y * frame.RowBytes, frame.RowBytes);
        float height = frame.Height * Shown, width = height * Width / Height;
        SKRect from = SKRect.Create((frame.Width - width) / 2, (frame.Height - height) * 0.3f, width, height);
        SKRect to = SKRect.Create(place % Columns * Width, place / Columns * Height, Width - 2, Height - 2);
        using SKImage image = SKImage.FromBitmap(frame);
        canvas.DrawImage(image, from, to, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var font = new SKFont { Size = 16 };
        using var paint = new SKPaint { Color = SKColors.White };
        canvas.DrawText($"{step + 1}", to.Left + 6, to.Bottom - 6, SKTextAlign.Left, font, paint);
    }
}
