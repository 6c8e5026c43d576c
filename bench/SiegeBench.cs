#pragma warning disable RS0030 // there is no game here whose Chance could be asked
using Rooms;

/// <summary>
/// A thousand lines that send nonsense, messages without an end or nothing at all, at a service that has 500 MB. Meanwhile honest players come.
/// </summary>
static class SiegeBench
{
    const int Lines = 1000, Loops = 4, Megabytes = 500;

    public static void Run(int seconds)
    {
        using var service = new ServedProcess(Megabytes, "--players", "2000", "--from-one", "2000");
        Wait(new RoomPlayer(service.Port, "First")); // what this process has yet to compile is no fault of the service
        Vandal[] vandals = [.. Enumerable.Range(0, Lines).Select(i => new Vandal(service.Port, i % 4))];
        using var stop = new CancellationTokenSource();
        Task[] loops = [.. vandals.Chunk(Lines / Loops).Select(some => RoomsBench.Loop(20, () =>
        {
            foreach (var vandal in some) vandal.Update();
        }, stop.Token))];
        for (double end = RoomsBench.Now + seconds; RoomsBench.Now < end && service.IsAlive; stop.Token.WaitHandle.WaitOne(seconds * 200))
        {
            double came = RoomsBench.Now;
            bool isIn = Wait(new RoomPlayer(service.Port, $"Room {came}"));
            Console.WriteLine($"{vandals.Count(vandal => vandal.IsOpen)} vandals are in, a newcomer {(isIn ? $"after {(RoomsBench.Now - came) * 1000:0} ms" : "is not")}; service {(service.IsAlive ? $"{service.Megabytes} MB" : "dead")}");
        }
        stop.Cancel();
        Task.WaitAll(loops);
        foreach (var vandal in vandals) vandal.Dispose();
    }

    static bool Wait(RoomPlayer newcomer)
    {
        using (newcomer)
        {
            for (double end = RoomsBench.Now + 10; !newcomer.IsReady(1) && RoomsBench.Now < end; Thread.Sleep(5)) newcomer.Update();
            return newcomer.IsReady(1);
        }
    }

    sealed class Vandal : ILinkOwner, IDisposable
    {
        readonly UdpLine line;
        readonly int way;
        readonly byte[] noise = new byte[800];
        Link? link;

        public Vandal(int port, int way)
        {
            (line, this.way) = (new UdpLine("127.0.0.1", port) { HasThreads = false, IsLost = Tear }, way);
            Random.Shared.NextBytes(noise);
        }

        /// <summary>Each part of a large packet says that it begins another one, and none of them ever ends.</summary>
        static bool Tear(byte[] packet)
        {
            const byte isPart = 0x80;
            const int number = 4;
            if ((packet[0] & isPart) != 0) BitConverter.TryWriteBytes(packet.AsSpan(number), (ushort)Random.Shared.Next());
            return false;
        }

        public bool IsOpen { get; private set; }

        public void Update()
        {
            link ??= ((ILine)line).Open(this);
            link.Poll();
            if (link is null || !IsOpen || !link.HasRoom) return;

            if (way == 1) link.Send(noise);
            if (way == 2) link.Send([(byte)noise.Length, (byte)(noise.Length >> 8), 1, (byte)MessageKind.Piece, 0, .. noise.AsSpan(3)]);
            if (way == 3) link.Send(new byte[60_000]);
        }

        public void Opened() => IsOpen = true;
        public void Received(ReadOnlySpan<byte> packet) { }
        public void Closed(LostCause cause) => (link, IsOpen) = (null, false);
        public void Dispose() => line.Dispose();
    }
}
