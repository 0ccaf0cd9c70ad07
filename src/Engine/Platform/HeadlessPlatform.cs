using System.Numerics;

namespace Kazro.Engine;

/// <summary>No window, picture or sound; every clock, size and fact is set by hand, and frames are stepped by hand.</summary>
public sealed class HeadlessPlatform : Platform
{
    double _seconds;

    public override double Seconds => _seconds;
    /// <summary>Time that passes with each frame.</summary>
    public double SecondsPerFrame { get; set; } = 1.0 / 60;
    public DateTime Utc { get; set; } = new(2026, 1, 1, 3, 0, 0, DateTimeKind.Utc);
    public override DateTime UtcNow => Utc;
    public TimeZoneInfo LocalZone { get; set; } = TimeZoneInfo.Utc;
    public override TimeZoneInfo Zone => LocalZone;
    public Vector2 Size { get; set; } = new(1920, 1080);
    public override Vector2 ScreenSize => Size;
    public Rect? Safe { get; set; }
    public override Rect SafeArea => Safe ?? new Rect(0, 0, Size.X, Size.Y);
    public ApplicationFacts Program { get; set; } = new("headless", "Headless", "1.0.0");
    public override ApplicationFacts Application => Program;
    public DeviceFacts Facts { get; set; } = new();
    public override DeviceFacts Device => Facts;
    public bool LocalNetwork { get; set; } = true;
    public override bool HasLocalNetwork => LocalNetwork;
    public Folders Files { get; set; } = new(Path.GetTempPath(), Path.GetTempPath(), AppContext.BaseDirectory);
    public override Folders Folders => Files;
    public override Preferences Preferences { get; } = new();
    public override string Clipboard { get; set; } = "";
    public List<string> OpenedLinks { get; } = [];
    public List<(string Title, string Body)> Notices { get; } = [];
    public Rect? TypingField { get; private set; }

    public override void Advance(double seconds)
    {
        _seconds += seconds;
        Utc += TimeSpan.FromSeconds(seconds);
    }

    public override void BeginFrame() => Advance(SecondsPerFrame);
    public override void PumpEvents() { }
    public override void Present() { }
    public override void WaitUntil(double seconds) { }

    public override bool OpenLink(string address)
    {
        if (!Links.IsWeb(address)) return false;
        OpenedLinks.Add(address);
        return true;
    }

    public override void ShowNotice(string title, string body) => Notices.Add((title, body));

    public override void BeginTyping(Rect field, float cursor) => TypingField = field;
    public override void EndTyping() => TypingField = null;
}
