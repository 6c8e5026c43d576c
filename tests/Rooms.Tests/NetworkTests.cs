using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace PexloGames.Tests;

/// <summary>The same over real sockets.</summary>
public sealed class NetworkTests : IDisposable
{
    readonly Stopwatch watch = Stopwatch.StartNew();
    readonly List<Guest> guests = [];
    UdpDoor? door;
    RoomService? service;

    double Now => watch.Elapsed.TotalSeconds;

    int StartService(int port = 0, ServiceSettings? settings = null)
    {
        door = new UdpDoor(IPAddress.Loopback, port);
        service = new RoomService(settings ?? new ServiceSettings(), door, () => Now, _ => { }, isInStep: false);
        return door.Port;
    }

    Guest Connect(string name, int port)
    {
        var guest = new Guest(new UdpLine("localhost", port), () => Now, name);
        guests.Add(guest);
        guest.Client.Connect("2.00");
        return guest;
    }

    async Task Until(Func<bool> isSo, double seconds = 10)
    {
        for (double end = Now + seconds; !isSo(); await Task.Delay(5, TestContext.Current.CancellationToken))
        {
            Assert.True(Now < end, "It did not happen in time");
            Update();
        }
    }

    void Update()
    {
        service?.Update();
        foreach (var guest in guests) guest.Client.Update();
    }

    public void Dispose()
    {
        foreach (var guest in guests) guest.Client.Dispose();
        service?.Dispose();
    }

    [Fact]
    public async Task Over_a_bad_network_everything_still_arrives_in_order()
    {
        const int count = 300;
        using var network = new BadNetwork(StartService(), loss: 0.05, delay: 100, jitter: 30);
        var ann = Connect("Ann", network.Port);
        await Until(() => ann.Client.InLobby);
        ann.JoinOrCreate("Base");
        await Until(() => ann.Client.InRoom);
        var ben = Connect("Ben", network.Port);
        await Until(() => ben.Client.InLobby);
        ben.JoinOrCreate("Base");
        await Until(() => ben.Client.InRoom && ann.Client.Room!.Players.Count == 2);

        int view = ann.Client.NewViewId(_ => false), sent = 0;
        ben.Told.Clear();
        ann.WritesStreams = () =>
        {
            if (sent == count) return;
            if (sent++ % 10 == 0) ann.Client.Call(view, "Say", To.Others, new string('x', 1500));
            else ann.Client.SendStream(view, 0, BitConverter.GetBytes(sent));
        };
        ann.Client.SerialisationsPerSecond = 100;
        await Until(() => ben.Told.Count == count, 20);

        Assert.Equal(Enumerable.Range(0, count).Select(i => i % 10 == 0), ben.Told.Select(line => line.StartsWith("Ann: Say")));
        Assert.Equal(Enumerable.Range(1, count).Where(i => i % 10 != 1).Select(i => $"state {view}.0 {Convert.ToHexString(BitConverter.GetBytes(i))}"),
            ben.Told.Where(line => line.StartsWith("state")));
        Assert.InRange(ann.Client.Ping, 120, 2000);
        Assert.Equal(Now, ben.Client.ServiceTime, 0.2);
    }

    [Fact]
    public async Task One_machine_cannot_take_all_places()
    {
        int port = StartService(settings: new ServiceSettings { MostPlayersFromOnePlace = 2 });
        foreach (string name in new[] { "Ann", "Ben" })
        {
            var guest = Connect(name, port);
            await Until(() => guest.Client.InLobby);
        }
        var cid = Connect("Cid", port);
        await Until(() => cid.Told.Contains("failed UserLimit"));
    }

    /// <summary>The first packet of a player who wants to come in.</summary>
    async Task<byte[]> NewKnock(int port)
    {
        byte[]? knock = null;
        var line = new UdpLine("127.0.0.1", port)
        {
            HasThreads = false,
            IsLost = packet =>
            {
                knock ??= packet[..45];
                return true;
            },
        };
        using var client = new Guest(line, () => Now, "Eve").Client;
        client.Connect("2.00");
        await Until(() =>
        {
            client.Update();
            return knock is not null;
        });
        return knock!;
    }

    /// <summary>Or anybody could send him floods by way of the service.</summary>
    [Fact]
    public async Task Whose_address_was_invented_gets_no_more_than_was_sent_in_his_name()
    {
        int port = StartService();
        byte[] knock = await NewKnock(port);
        using var victim = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        victim.Send(knock, new IPEndPoint(IPAddress.Loopback, port));
        int received = 0;
        var anybody = new IPEndPoint(IPAddress.Any, 0);
        for (double end = Now + 2; Now < end; await Task.Delay(10, TestContext.Current.CancellationToken))
        {
            service!.Update();
            while (victim.Available > 0) received += victim.Receive(ref anybody).Length;
        }
        Assert.InRange(received, 1, knock.Length);
    }

    [Fact]
    public async Task Nobody_speaks_or_goes_in_the_name_of_another()
    {
        const byte unknown = 15, connection = 0x20;
        byte[] leave = [3, 0, RoomClient.Version, (byte)MessageKind.Leave, 0];
        using var network = new BadNetwork(StartService(), loss: 0, delay: 0, jitter: 0);
        var ann = Connect("Ann", network.Port);
        await Until(() => ann.Client.InLobby);
        ann.JoinOrCreate("Base");
        await Until(() => ann.Client.InRoom);
        foreach (byte[] packet in (byte[][])[await NewKnock(network.Port), [unknown], [unknown, 1]]) network.Forge(packet);
        for (int number = 0; number < 4; number++) network.Forge([(byte)(number * connection), .. leave]);
        var ben = Connect("Ben", network.Port);
        await Until(() => ben.Client.InLobby);
        ben.JoinOrCreate("Base");
        await Until(() => ann.Client.Room?.Players.Count == 2);
        Assert.DoesNotContain("disconnected", ann.Told);
    }

    /// <summary>
    /// The library would answer each of hundreds of questions in one packet, and keep space for a large message for each small part of one.
    /// </summary>
    [Theory]
    [InlineData(4), InlineData(0x81, 0, 0, 0, 0, 0, 255, 255, 1)]
    public async Task What_travels_inside_another_packet_is_looked_at_too(byte head, params int[] rest)
    {
        const byte several = 13, connection = 0x20, times = 40;
        using var network = new BadNetwork(StartService(), loss: 0, delay: 0, jitter: 0);
        var ann = Connect("Ann", network.Port);
        await Until(() => ann.Client.InLobby);
        int answers = network.Answers;
        for (byte i = 1; i <= times; i++)
        {
            for (int number = 0; number < 4; number++)
            {
                byte[] inner = [(byte)(head | number * connection), i, 0, .. rest.Select(one => (byte)one)];
                network.Forge([(byte)(several | number * connection), (byte)inner.Length, 0, .. inner]);
            }
            await Task.Delay(20, TestContext.Current.CancellationToken);
        }
        Assert.InRange(network.Answers - answers, 0, times / 2);
    }

    [Fact]
    public async Task Bad_packets_do_not_fill_the_log()
    {
        int port = StartService();
        var console = Console.Out;
        var log = new StringWriter();
        Console.SetOut(log);
        try
        {
            using var stranger = new UdpClient();
            for (int i = 0; i < 200; i++) stranger.Send([31], new IPEndPoint(IPAddress.Loopback, port));
            await Task.Delay(300, TestContext.Current.CancellationToken);
        }
        finally
        {
            Console.SetOut(console);
        }
        Assert.InRange(log.ToString().Split("bad").Length, 0, 3);
    }

    [Fact]
    public async Task A_service_that_closes_says_so_and_one_that_opens_again_is_found()
    {
        int port = StartService();
        var ann = Connect("Ann", port);
        await Until(() => ann.Client.InLobby);

        service!.Dispose();
        service = null;
        await Until(() => ann.Told.Contains("disconnected"));
        Assert.Equal(["lost ClosedByService", "disconnected"], ann.Told[^2..]);

        ann.Client.Connect("2.00");
        await Until(() => ann.Told[^1] == "failed NoAnswer", 6);
        ann.Client.Connect("2.00");
        StartService(port);
        await Until(() => ann.Client.InLobby);
    }

    [Fact]
    public async Task A_service_that_was_stopped_for_a_moment_still_hears_everybody()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Processes cannot be stopped there");
        int free;
        using (var socket = new UdpClient(0)) free = ((IPEndPoint)socket.Client.LocalEndPoint!).Port;
        using var process = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Rooms.Server.dll"), "--port", $"{free}"])
        { RedirectStandardOutput = true })!;
        try
        {
            await process.StandardOutput.ReadLineAsync(TestContext.Current.CancellationToken);
            var ann = Connect("Ann", free);
            await Until(() => ann.Client.InLobby);
            foreach (string signal in new[] { "-STOP", "-CONT" })
            {
                using var kill = Process.Start("kill", [signal, $"{process.Id}"]);
                await Task.Delay(500, TestContext.Current.CancellationToken);
            }
            ann.JoinOrCreate("Base");
            await Until(() => ann.Client.InRoom);
            var ben = Connect("Ben", free);
            await Until(() => ben.Client.InLobby);
            Assert.DoesNotContain("disconnected", ann.Told);
        }
        finally
        {
            process.Kill();
        }
    }

    [Theory]
    [InlineData("no such address", 6)]
    [InlineData("localhost", 1)]
    public async Task Where_nobody_is_there_the_attempt_fails(string address, double withinSeconds)
    {
        var ann = new Guest(new UdpLine(address, 1), () => Now, "Ann");
        guests.Add(ann);
        ann.Client.Connect("2.00");
        await Until(() => ann.Told.Count > 0, withinSeconds);
        Assert.Equal(["failed NoAnswer"], ann.Told);
    }
}
