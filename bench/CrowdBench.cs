/*
 * Puts a crowd of RoomPlayers on bad lines against a service in a process of its own, and prints
 * how they fare in six equal spans of time. A few loops share the players and call their Update,
 * while Run waits, reads their counters and adds up their delays. Sending starts only once all are
 * in their rooms or a minute has passed. At the end the loops must have stopped before the players
 * are disposed of. ServedProcess starts the service, finds its port and reads its memory and
 * processor time.
 */
#pragma warning disable RS0030 // there is no game here whose Chance could be asked
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Rooms;

/// <summary>
/// More riders than the service takes by itself, on lines as bad as they come: 100 ms each way, and every twentieth packet lost. They
/// look after their line five times a second, so that what comes and what goes waits that long: it costs a busy machine nothing.
/// </summary>
static class CrowdBench
{
    const int roomCount = 100, playersInRoom = RoomOptions.UsualPlayers, loopCount = 4, statesAtOnce = 2, millisecondsBetweenLooks = 200, comingPerSecond = 30;
    const double loss = 0.05;

    public static void Run(int seconds)
    {
        int rooms = Timing.Times(roomCount, inTrial: 2);
        using var service = new ServedProcess("--players", "2000", "--from-one", "2000", "--rooms-from-one", $"{roomCount}");
        // Neighbours in the array share a room. Without threads of their own, the lines are looked
        // after only by Update.
        RoomPlayer[] players = [.. Enumerable.Range(0, rooms * playersInRoom)
            .Select(i => new RoomPlayer(new UdpLine("127.0.0.1", service.Port) { HasThreads = false, IsLost = static _ => Random.Shared.NextDouble() < loss },
            $"Room {i / playersInRoom}", statesAtOnce))];
        using var stop = new CancellationTokenSource();
        // If the players can't be divided evenly, the rest gets one more loop, so nobody is left
        // out.
        Task[] loops = [.. players.Chunk(players.Length / loopCount).Select(some =>
        {
            int next = 0;
            double begin = RoomsBench.Now;
            return RoomsBench.Loop(5, () =>
            {
                double played = RoomsBench.Now - begin;
                // Spreads the looks evenly: with 100 players in a loop, 500 are due after one
                // second, five for each. A late loop catches up.
                for (double due = played * 1000 / millisecondsBetweenLooks * some.Length; next < due; next++)
                    if (next % some.Length < played * comingPerSecond) some[next % some.Length].Update();
            }, stop.Token);
        })];
        double end = RoomsBench.Now + 60;
        while (RoomsBench.Now < end && !players.All(player => player.IsReady(playersInRoom))) stop.Token.WaitHandle.WaitOne(100);
        Console.WriteLine($"{players.Count(player => player.IsReady(playersInRoom))} of {players.Length} riders are in");

        foreach (var player in players) player.IsSending = true;
        for (int part = 1; part <= 6; part++)
        {
            int losses = players.Sum(player => player.Losses);
            // Each span reports its own delays, so the tables start again from zero; losses are
            // compared with the sum taken above.
            foreach (var player in players) Array.Clear(player.Delays);
            var before = service.ProcessorTime;
            stop.Token.WaitHandle.WaitOne(seconds * 1000 / 6);
            var delays = new int[BenchPlayer.LongestDelay];
            foreach (var player in players)
                for (int i = 0; i < delays.Length; i++) delays[i] += player.Delays[i];
            Console.WriteLine($"{seconds * part / 6} s: {players.Count(player => player.IsReady(playersInRoom))} there, {players.Sum(player => player.Losses) - losses} lost, states {RoomsBench.Share(delays, 0.5):0} ms old, 99 of 100 under {RoomsBench.Share(delays, 0.99):0} ms, "
                + $"{delays.Sum() * 6 / seconds} a second; service {service.Megabytes} MB, {(service.ProcessorTime - before).TotalSeconds * 6 / seconds:0.0} processors");
        }
        stop.Cancel();
        Task.WaitAll(loops);
        foreach (var player in players) player.Dispose();
    }
}

/// <summary>The service as ./serve starts it, with its memory for itself.</summary>
sealed class ServedProcess : IDisposable
{
    public static string Path { get; set; } = System.IO.Path.Combine(AppContext.BaseDirectory, "Rooms.Server.dll");

    readonly Process process;

    public ServedProcess(params string[] options) : this(0, options) { }

    /// <param name="mostMegabytes">0 for as much as the machine has.</param>
    public ServedProcess(int mostMegabytes, params string[] options)
    {
        // Port 0 lets the system choose a free port. The socket is closed at the end of this
        // statement, before the service needs the port.
        using (var free = new UdpClient(0)) Port = ((IPEndPoint)free.Client.LocalEndPoint!).Port;
        ProcessStartInfo start = new("dotnet", [Path, "--port", $"{Port}", .. options]) { RedirectStandardOutput = true };
        // The runtime reads this limit as a hexadecimal number: 200 MB becomes C800000. The long
        // keeps 2048 MB and more from overflowing.
        if (mostMegabytes > 0) start.Environment["DOTNET_GCHeapHardLimit"] = $"{mostMegabytes * 1024L * 1024:X}";
        process = Process.Start(start)!;
        var isOpen = new ManualResetEventSlim();
        process.OutputDataReceived += (_, line) =>
        {
            // The 1 stands for the line's end. When the output ends, Data is null and adds 0, but
            // the event is still set, so a service that stops at once doesn't leave the
            // constructor waiting.
            LogSize += line.Data?.Length + 1 ?? 0;
            isOpen.Set();
        };
        process.BeginOutputReadLine();
        isOpen.Wait();
    }

    public int Port { get; }

    /// <summary>The letters that it has logged.</summary>
    public long LogSize { get; private set; }

    public bool IsAlive => !process.HasExited;
    public TimeSpan ProcessorTime => Fresh.TotalProcessorTime;
    public long Megabytes => Fresh.WorkingSet64 / 1024 / 1024;

    Process Fresh
    {
        get
        {
            // A Process keeps the values it has read; without this, time and memory would stay at
            // their first reading.
            process.Refresh();
            return process;
        }
    }

    public void Dispose()
    {
        // Disposing of a Process only lets go of it, so the service has to be ended first.
        if (IsAlive) process.Kill();
        process.Dispose();
    }
}
