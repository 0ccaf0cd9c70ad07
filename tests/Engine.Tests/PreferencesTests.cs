using Xunit;

namespace Kazro.Engine.Tests;

public class PreferencesTests
{
    [Fact, Logs("preferences in")]
    public void OutliveTheGameAndSurviveABrokenFile()
    {
        string folder = Directory.CreateTempSubdirectory("kazro").FullName, path = Path.Combine(folder, "preferences.json");
        try
        {
            new Preferences(path).Set("server", "東京");
            Assert.Equal("東京", new Preferences(path).Get("server"));
            if (!OperatingSystem.IsWindows())
            {
                const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;
                File.SetUnixFileMode(path, OwnerOnly | UnixFileMode.OtherRead);  // as it was in former versions
                _ = new Preferences(path);
                Assert.Equal((OwnerOnly, OwnerOnly), (File.GetUnixFileMode(path), File.GetUnixFileMode(path + ".spare")));
            }
            File.WriteAllText(path, "{\"server\": \"東");
            Preferences mended = new(path);
            Assert.Equal(("東京", FileFate.Restored, FileFate.Whole), (mended.Get("server"), mended.TakeFate(), mended.TakeFate()));
            Assert.Equal(FileFate.Whole, new Preferences(path).TakeFate());

            File.Delete(path);
            Assert.Equal("東京", new Preferences(path).Get("server"));
            using (new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
                Assert.Throws<PlatformException>(() => new Preferences(path));

            File.WriteAllText(path, "");
            File.WriteAllText(path + ".spare", "{");
            Assert.Equal(FileFate.Lost, new Preferences(path).TakeFate());
            Assert.Equal("{", File.ReadAllText(path + ".spare.broken"));
        }
        finally { Directory.Delete(folder, true); }
    }
}
