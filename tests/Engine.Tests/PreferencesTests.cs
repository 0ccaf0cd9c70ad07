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
            File.WriteAllText(path, "{\"server\": \"東");
            Preferences mended = new(path);
            Assert.Null(mended.Get("server"));
            mended.Set("server", "a");
            Assert.Equal("a", new Preferences(path).Get("server"));
            Assert.Equal(["preferences.json", "preferences.json.broken"], Directory.GetFiles(folder).Select(Path.GetFileName).Order());
        }
        finally { Directory.Delete(folder, true); }
    }
}
