/*
 * Pins down the helpers of Misc: time conversion, hashing, text checks, array handling and paths
 * in a tree of scene objects. Most tests compare plain static calls with fixed results. Those that
 * depend on a clock or on frames first build a TestGame, whose platform supplies the time zone and
 * the UTC time.
 */
namespace Kazro.Client.Tests.Framework;

public class MiscTests
{
    /// <summary>
    /// Seconds round up to whole minutes, shown as hours and minutes: 3541 is 59 minutes and a
    /// second, so it gives 01:00. Hours run on past 24.
    /// </summary>
    [Theory]
    [InlineData(0, "00:00"), InlineData(1, "00:01"), InlineData(3540, "00:59"), InlineData(3541, "01:00")]
    [InlineData(3600, "01:00"), InlineData(3601, "01:01"), InlineData(90000, "25:00")]
    public void Countdowns_round_up(long seconds, string expected) =>
        Assert.Equal(expected, Misc.SecondsFormattedString(seconds));

    [Fact]
    public void Unix_seconds_ignore_daylight_saving_time()
    {
        using TestGame game = new();
        game.Platform.LocalZone = TimeZoneInfo.FindSystemTimeZoneById("Europe/London");  // was an hour ahead all through 1970
        // London is at UTC+0 in January and UTC+1 in July, while the epoch itself fell at UTC+1.
        // Counting from a local epoch would be right in July and an hour off in January, so both
        // are tried.
        foreach (DateTime utc in new DateTime[]
        {
            new(2026, 1, 15, 12, 0, 0, DateTimeKind.Utc),
            new(2026, 7, 15, 12, 0, 0, DateTimeKind.Utc),
        })
        {
            game.Platform.Utc = utc;
            long seconds = new DateTimeOffset(utc).ToUnixTimeSeconds();
            Assert.Equal(seconds, Misc.GetTimestamp());
            Assert.Equal(Clock.LocalNow, Misc.Timestamp2DateTime(seconds));
            // Offsets are in milliseconds but timestamps in seconds, so 90,500 adds 90 and the
            // half second is dropped.
            Assert.Equal(90_500, Misc.GetTimeOffset(seconds * 1000 + 90_500));
            Assert.Equal(seconds + 90, Misc.GetTimestamp(90_500));
        }
        // The day comes from the clock, which the loop left at 15 July.
        Assert.Equal(new DateTime(2026, 7, 15, 5, 30, 0), Misc.TimeString2DataTime("05:30:00"));
        Assert.Equal(DateTime.MinValue, Misc.TimeString2DataTime("soon"));
    }

    [Fact]
    public void Texts_and_bytes()
    {
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", Misc.Md5Sum("abc"));
        // Empty text is not hashed; it gives an empty string and 0.
        Assert.Equal(("", 0), (Misc.Md5Sum(""), Misc.Md5SumInt("")));
        Assert.Equal(BitConverter.ToInt32(Convert.FromHexString("90015098")), Misc.Md5SumInt("abc"));
        // The key repeats, so the third byte meets 'a' again, and the length of 3 leaves the
        // fourth byte out.
        Assert.Equal([1 ^ 'a', 2 ^ 'b', 3 ^ 'a'], Misc.XorBuf([1, 2, 3, 4], 3, "ab"));
        Assert.Equal(5, Misc.GetStringCharLen("a漢?"));
        Assert.Equal([true, true, false, false, false], new[] { "-12", "007", "-", "1.5", "+3" }.Select(Misc.IsNumber));
        // When the bounds cross, the last argument wins, where Math.Clamp would throw.
        Assert.Equal(3, Misc.Clamp(5, 10, 3));
        Assert.Equal(new Color(1, 0, 0, 1), Misc.StringToColor("255#0#x#255"));
        int[]? array = null;
        Misc.ArrayAdd(ref array, 7);
        Misc.ArrayInit(ref array, 3);
        Assert.Equal([7, 0, 0], array!);
        Assert.Equal([1, 2, 3, 4], Misc.Shuffle([1, 2, 3, 4]).Order());
    }

    [Fact]
    public void Paths_between_scene_objects()
    {
        using TestGame game = new();
        SceneObject a = new("a"), b = new("b", a.Transform), c = new("c", b.Transform), other = new("other");
        Assert.Equal("", Misc.FindTransformPath(a.Transform, a.Transform));
        Assert.Equal("b/c", Misc.FindTransformPath(a.Transform, c.Transform));
        Assert.Equal("a/b/c", Misc.FindTransformPath(null, c.Transform));
        // Null means unrelated, which keeps it apart from the empty path of an object to itself.
        Assert.Null(Misc.FindTransformPath(a.Transform, other.Transform));
        Assert.True(Misc.IsAncestorOf(a.Transform, c.Transform));
        Assert.Same(c.Transform, Misc.GetChildRecursively(a.Transform, "c"));
        // The children are only marked here; they leave the tree when the frame runs.
        Misc.ClearAllChildren(a.Transform, false);
        Assert.Single(a.Transform.Children);
        game.Frames();
        Assert.Empty(a.Transform.Children);
    }
}
