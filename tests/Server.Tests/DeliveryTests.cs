using System.Net;
using Kazro.Client.Net;
using Xunit;

namespace Kazro.Server.Tests;

public sealed class DeliveryTests
{
    [Fact]
    public async Task Clients_get_bundles_and_pictures_and_nothing_else()
    {
        using TestServer server = new(static folder =>
        {
            TestContent.Write(folder);
            File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "bundles", "main")).FullName,
                "a.bundle"), "bundle");
            File.WriteAllText(Path.Combine(folder, "bundles", "ResBundleInfo.json"), """{"version":"20260101"}""");
            File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "image")).FullName, "banner.png"),
                "picture");
        });
        using HttpClient web = new();
        string content = server.Server.ContentAddress, directory = server.Server.DirectoryAddress;
        Proto_CheckVersion version = new();
        Parser.FillObject(version, await web.GetStringAsync(directory + Proto_CheckVersion.GetUrl("1.0.0", "test")));
        Assert.Equal(("ok", "20260101"), (version.status, version.res_version));
        Assert.Equal("bundle", await web.GetStringAsync($"{content}/{version.res_addr}/main/a.bundle"));
        Assert.Equal("picture", await web.GetStringAsync(content + "/image/banner.png"));

        foreach (string path in new[] { "/server/GameData_Item", "/bundles/%2e%2e/server/GameData_Item",
        "/bundles/..%2fserver/GameData_Item",
            "/bundles/..%5cserver/GameData_Item", "//etc/passwd" })
        {
            Assert.Equal(HttpStatusCode.NotFound, (await web.GetAsync(content + path)).StatusCode);
        }

        // A page in a browser could reach this port under a name of its own.
        using HttpRequestMessage foreign = new(HttpMethod.Get, directory + "/get/servers") { Headers = { Host = "evil.test" } };
        Assert.Equal(HttpStatusCode.Forbidden, (await web.SendAsync(foreign)).StatusCode);
    }
}
