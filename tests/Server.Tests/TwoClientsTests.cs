/*
 * Plays one scripted evening with two client processes on one test server and checks that both are
 * told the same things. Orders go to a client's standard input; what it prints is queued on
 * another thread until Hear takes it. Hear drops the lines it skips, so the calls for one client
 * must follow the order in which it tells things.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Xunit;

namespace Kazro.Server.Tests;

/// <summary>Two clients at once. Each is a process, since a client lives on static state.</summary>
public sealed class TwoClientsTests : IDisposable
{
    /// <summary>Drives one of the processes and hears what it tells.</summary>
    sealed class RemoteClient : IDisposable
    {
        static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

        readonly Process _process;
        readonly string _name;
        readonly BlockingCollection<string> _told = [];

        public RemoteClient(TestServer server, string name)
        {
            _name = name;
            string[] arguments = [typeof(ClientProcess).Assembly.Location, server.Folder, name, server.Server.DirectoryAddress,
                server.Server.ContentAddress];
            _process = Process.Start(new ProcessStartInfo("dotnet", arguments)
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
            })!;
            // Null marks the end of the output and isn't queued, so a client that has died shows
            // only when Hear runs out of time.
            _process.OutputDataReceived += (_, line) => { if (line.Data is not null) _told.Add(line.Data); };
            _process.BeginOutputReadLine();
        }

        /// <summary>
        /// Returns once the order is written, not when it is carried out; Hear has to wait for the
        /// effect.
        /// </summary>
        public void Do(string order) => _process.StandardInput.WriteLine(order);

        /// <summary>Waits for a line that begins so; answers the rest of it.</summary>
        public string Hear(string beginning)
        {
            List<string> heard = [];
            // For all lines together: the city is never quiet.
            long began = Stopwatch.GetTimestamp();
            // The remainder is tested before TryTake gets it, because a negative timeout would
            // throw or, at exactly -1 ms, wait without end.
            while (Patience - Stopwatch.GetElapsedTime(began) is { Ticks: > 0 } left && _told.TryTake(out string? line, left))
            {
                // Waiting for "room", a line "room 12" answers "12".
                if (line.StartsWith(beginning)) return line[beginning.Length..].Trim();
                heard.Add(line);
            }
            throw new TimeoutException($"{_name} never told \"{beginning}\", but: {string.Join(" | ", heard)}");
        }

        public void Dispose()
        {
            _process.StandardInput.Close();  // it goes when nobody speaks to it any more
            if (!_process.WaitForExit(Patience)) _process.Kill();
            _process.Dispose();
        }
    }

    readonly TestServer _server = new();
    readonly RemoteClient _mika, _sora;

    /// <summary>
    /// The field initializer has made the server by now, so both clients get its addresses.
    /// </summary>
    public TwoClientsTests() => (_mika, _sora) = (new RemoteClient(_server, "Mika"), new RemoteClient(_server, "Sora"));

    public void Dispose()
    {
        _mika.Dispose();
        _sora.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Two_clients_meet_lose_each_other_come_back_and_fight_side_by_side()
    {
        // The rest of this line is the id by which later lines name the client.
        string mika = _mika.Hear("connected as"), sora = _sora.Hear("connected as");
        _mika.Do("enter 1");
        _sora.Do("enter 1");
        _mika.Hear("sees Sora");
        _sora.Hear("sees Mika");
        _mika.Do("run 7");
        _sora.Hear($"{mika} runs from 7");
        _sora.Do("say Good evening");
        _mika.Hear("Sora: Good evening");

        _mika.Do("babble");
        _mika.Hear("cut off");
        _sora.Hear("misses Mika");
        _mika.Do("wait 6");
        _mika.Hear("signed in: 1");
        _mika.Hear("sees Sora");
        _sora.Hear("sees Mika");
        _mika.Do("say Where was I?");
        _sora.Hear("Mika: Where was I?");

        _mika.Do("room");
        // Hear runs before the order is written, so Sora joins the room that Mika has just told.
        _sora.Do("join " + _mika.Hear("room"));
        _sora.Hear("joined: 1");
        _sora.Do("ready");
        _mika.Hear("ready");
        _mika.Do("start");
        _mika.Hear("the battle begins");
        _sora.Hear("the battle begins");
        foreach ((RemoteClient client, string id) in new[] { (_mika, mika), (_sora, sora), (_mika, mika) })
        {
            client.Do("turn 30");
            string frame = _mika.Hear("frame");
            Assert.EndsWith($": {id} turns 30", frame);
            // The whole line is compared, so what stands before the id must agree too.
            Assert.Equal(frame, _sora.Hear("frame"));
        }
    }
}
