/*
 * Runs the client's login against a test server twice, first with registration and then as a
 * returning player, and checks that the gate connects and that no request went out without a
 * session.
 */
using Kazro.Client.Framework;
using Kazro.Client.Net;
using Kazro.Client.Ui;
using Xunit;

namespace Kazro.Server.Tests;

/// <summary>The client's own way in, against this server: server list, login, character, gate connection.</summary>
public sealed class ClientLoginTests
{
    [Fact, Logs("missing screen")]
    public void A_new_player_gets_from_the_server_list_to_the_gate_and_finds_back()
    {
        using TestServer server = new();
        using TestClient client = new(server);
        client.Register("アオイ");
        Assert.Equal("アオイ", client.Master.Name);
        TestClient.Until(() => Singleton<MessageManager>.Get().LineID != -1);

        // Reset comes before the login, so that the wait below is for the new connection.
        client.Online.Reset();
        client.Login();
        TestClient.Until(() => client.Online.IsSocketConnected(SocketType.Gate));
        Assert.DoesNotContain(server.Log, line => line.Contains("asked without a session"));
    }
}
