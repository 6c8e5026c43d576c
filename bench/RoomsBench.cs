using System.Diagnostics;
using System.Net;
using PexloGames.Tests;
using Rooms;
using Rooms.Server;

/// <summary>
/// A busy evening at the room service: 20 rooms of 12 players, each with ten states a second and a call now and then.
/// Beside it the same packets through a bare relay: the difference is what the service adds.
/// </summary>
static class RoomsBench
{
    const int playersInRoom = RoomOptions.UsualPlayers;

    static readonly Stopwatch watch = Stopwatch.StartNew();

    public static double Now => watch.Elapsed.TotalSeconds;

    public static void Run(int seconds)
    {
        var udp = new UdpDoor(IPAddress.Loopback, 0);
        using (IDoor door = udp)
        {
            var relay = new Relay(playersInRoom);
            door.Open(link => relay.Welcome(link, door));
            Play("bare relay, 20 × 12 players", 20, Math.Min(seconds, 10), () => new BarePlayer(udp.Port), door.Poll);
        }
        PlayInRooms("20 rooms × 12 players", 20, seconds, port => port);

        BadNetwork? network = null;
        PlayInRooms("1 room, 5 % loss, 100 ms delay, 30 ms jitter", 1, Math.Min(seconds, 20), port => (network = new BadNetwork(port, 0.05, 100, 30)).Port);
        network?.Dispose();
    }

    static void PlayInRooms(string name, int rooms, int seconds, Func<int, int> portTo)
    {
        var door = new UdpDoor(IPAddress.Loopback, 0);
        using var service = new RoomService(new ServiceSettings { MostPlayersFromOnePlace = rooms * playersInRoom }, door, () => Now, _ => { }, isInStep: false);
        int port = portTo(door.Port), count = 0;
        Play(name, rooms, seconds, () => new RoomPlayer(port, $"Room {count++ / playersInRoom}"), service.Update);
    }

    static void Play(string name, int rooms, int seconds, Func<BenchPlayer> newPlayer, Action serve)
    {
        using var stop = new CancellationTokenSource();
        var players = Enumerable.Range(0, rooms * playersInRoom).Select(_ => newPlayer()).ToList();
        Task[] loops =
        [
            Loop(10, serve, stop.Token),
            .. players.Chunk(Math.Max(players.Count / 4, playersInRoom)).Select(some => Loop(1, () =>
            {
                foreach (var player in some) player.Update();
            }, stop.Token)),
        ];
        WaitUntil(() => players.TrueForAll(player => player.IsReady(playersInRoom)), "everybody is in");

        foreach (var player in players) player.IsSending = true;
        var memory = new List<long>();
        for (int quarter = 0; quarter < 4; quarter++)
        {
            stop.Token.WaitHandle.WaitOne(seconds * 250);
            memory.Add(GC.GetTotalMemory(forceFullCollection: true) / 1024);
        }
        foreach (var player in players) player.IsSending = false;
        WaitUntil(() => players.Sum(player => player.Received) >= players.Sum(player => player.Sent) * (playersInRoom - 1), "everything has arrived");
        stop.Cancel();
        Task.WaitAll(loops);

        var delays = new int[BenchPlayer.LongestDelay];
        foreach (var player in players)
            for (int i = 0; i < delays.Length; i++) delays[i] += player.Delays[i];
        Console.WriteLine($"{name}, {seconds} s: {players.Sum(player => player.Sent)} sent, {players.Sum(player => player.Received)} received, "
            + $"{players.Sum(player => player.OutOfOrder)} out of order; delay median {Share(delays, 0.5):0.0} ms, 99 of 100 under {Share(delays, 0.99):0.0} ms; "
            + $"memory by quarters {string.Join(", ", memory)} KB");
        foreach (var player in players) player.Dispose();
    }

    public static double Share(int[] delays, double share)
    {
        double left = delays.Sum() * share;
        int i = 0;
        while (i < delays.Length - 1 && (left -= delays[i]) > 0) i++;
        return (i + 1) / 10.0;
    }

    public static Task Loop(int milliseconds, Action step, CancellationToken stop) => Task.Factory.StartNew(() =>
    {
        while (!stop.WaitHandle.WaitOne(milliseconds)) step();
    }, stop, TaskCreationOptions.LongRunning, TaskScheduler.Default);

    static void WaitUntil(Func<bool> isSo, string what)
    {
        for (double end = Now + 60; !isSo(); Task.Delay(1).Wait())
            if (Now > end) throw new TimeoutException($"Not in time: {what}");
    }

    /// <summary>Passes every packet on to the other players of the same dozen, and does nothing else.</summary>
    sealed class Relay(int size)
    {
        readonly List<List<Link>> groups = [];

        public ILinkOwner Welcome(Link link, IDoor door)
        {
            if (groups.Count == 0 || groups[^1].Count == size) groups.Add([]);
            groups[^1].Add(link);
            return new Member(link, groups[^1], door);
        }

        sealed class Member(Link self, List<Link> group, IDoor door) : ILinkOwner
        {
            public void Opened() { }
            public void Closed(LostCause cause) { }

            public void Received(ReadOnlySpan<byte> packet)
            {
                foreach (var link in group)
                    if (link != self) link.Send(packet);
                door.Push();
            }
        }
    }
}
