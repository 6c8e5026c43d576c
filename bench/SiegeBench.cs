#pragma warning disable RS0030 // there is no game here whose Chance could be asked
using System.Net;
using System.Net.Sockets;
using Rooms;

/// <summary>
/// Somebody does harm to a service, each time in another way. Meanwhile four friends play inside, and pairs of honest players come who
/// want to meet.
/// </summary>
static partial class SiegeBench
{
    const int friendCount = 4, megabytes = 500, millisecondsBetweenPairs = 500;

    /// <summary>For so long one of the friends has no line. Meanwhile the attack gets its effect.</summary>
    const int millisecondsAway = 20_000;

    /// <summary>The attackers have an address of their own; the others are their neighbours behind the same one.</summary>
    static readonly IPAddress elsewhere = IPAddress.Parse("127.0.0.2");

    public static void Run(int seconds)
    {
        Besiege("nobody", seconds, _ => []);
        Besiege("one who looks for a room every 0.4 s and founds none", seconds, port => [new Idler(port)]);
        Besiege("one machine that founds rooms, leaves its places kept and comes back as somebody else", seconds,
            port => [.. Enumerable.Range(0, 10).Select(_ => new Hoarder(port))]);
        Besiege("400 requests a second from invented addresses", seconds, port => [new Forger(port, 400)]);
        Besiege("five who found rooms and leave them", seconds, port => [.. Enumerable.Range(0, 5).Select(_ => new Leaver(port))]);
        Besiege("a thousand lines of nonsense", seconds, port => [.. Enumerable.Range(0, 1000).Select(i => new Vandal(port, i % 4))]);
        Besiege("ten who come and go as often as they can", seconds, port => [.. Enumerable.Range(0, 10).Select(_ => new Comer(port))]);
        Besiege("eight who save up and say all of it at once", seconds, port => [.. Enumerable.Range(0, 8).Select(_ => new Shouter(port))]);
        Besiege("a thousand who stand outside, from ten addresses", seconds, port => [.. Enumerable.Range(0, 1000).Select(i => new Loiterer(port, i))], before: 60);
    }

    /// <param name="before">For so many seconds the attack goes on before anybody comes.</param>
    static void Besiege(string who, int seconds, Func<int, IAttacker[]> attack, int before = 0)
    {
        using var service = new ServedProcess(megabytes);
        bool isAway = false;
        var lost = new RoomPlayer(new UdpLine("127.0.0.1", service.Port) { IsLost = _ => isAway }, "Friends", 1);
        RoomPlayer[] friends = [lost, .. Enumerable.Range(1, friendCount - 1).Select(_ => new RoomPlayer(service.Port, "Friends"))];
        using var stop = new CancellationTokenSource();
        var playing = RoomsBench.Loop(5, () =>
        {
            foreach (var friend in friends) friend.Update();
        }, stop.Token);
        while (!friends.All(friend => friend.IsReady(friendCount))) stop.Token.WaitHandle.WaitOne(10);
        foreach (var friend in friends) friend.IsSending = true;
        using var game = Timing.IsTrial && before == 0 ? null : new PlayedGame(service.Port); // it takes some seconds to begin

        var attackers = attack(service.Port);
        Task[] loops = [.. attackers.Chunk(Math.Max(attackers.Length / 4, 1)).Select(some => RoomsBench.Loop(10, () =>
        {
            foreach (var attacker in some) attacker.Update();
        }, stop.Token))];

        int place = lost.Number;
        isAway = true;
        stop.Token.WaitHandle.WaitOne(Timing.Times(millisecondsAway));
        isAway = false;
        stop.Token.WaitHandle.WaitOne(Timing.Times(before * 1000));

        Pair abroad = new(service.Port, IPAddress.Loopback), beside = new(service.Port, elsewhere);
        var worked = service.ProcessorTime;
        long logged = service.LogSize;
        game?.Watch();
        double begin = RoomsBench.Now;
        while (RoomsBench.Now < begin + seconds && service.IsAlive)
        {
            Task.WaitAll(Task.Run(abroad.Come), Task.Run(beside.Come));
            stop.Token.WaitHandle.WaitOne(millisecondsBetweenPairs);
        }
        double passed = RoomsBench.Now - begin;
        int[] delays = new int[BenchPlayer.LongestDelay];
        foreach (var friend in friends)
            for (int i = 0; i < delays.Length; i++) delays[i] += friend.Delays[i];
        Console.WriteLine($"Against {who}:\n  newcomers {abroad}; behind the attacker's address {beside}\n"
            + $"  inside {friends.Skip(1).Sum(friend => friend.Losses)} lost, who was away is {(lost.IsReady(friendCount) && lost.Number == place ? "back in his place" : "not back")}, states {RoomsBench.Share(delays, 0.5):0} ms old, 99 of 100 under {RoomsBench.Share(delays, 0.99):0} ms\n  {(game is null ? "" : $"a real game: {game}\n  ")}"
            + (service.IsAlive ? $"service {service.Megabytes} MB, {(service.ProcessorTime - worked).TotalSeconds / passed:0.00} processors, log {(service.LogSize - logged) / passed * 60 / 1000:0} KB a minute" : "service dead"));
        stop.Cancel();
        Task.WaitAll([playing, .. loops]);
        foreach (var one in attackers) one.Dispose();
        foreach (var friend in friends) friend.Dispose();
    }

    /// <summary>Two who start in the same moment, again and again.</summary>
    sealed class Pair(int port, IPAddress from)
    {
        const double patience = 10;

        readonly List<double> seconds = [];
        int met, lost, refused;

        public void Come()
        {
            double came = RoomsBench.Now;
            using Newcomer a = new(port, from), b = new(port, from);
            for (; !(a.Client.InRoom && b.Client.InRoom) && RoomsBench.Now < came + patience; Thread.Sleep(5))
            {
                a.Client.Update();
                b.Client.Update();
            }
            if (!a.Client.InRoom || !b.Client.InRoom) lost++;
            else if (a.Client.Room!.Name == b.Client.Room!.Name) met++;
            refused += a.Refusals + b.Refusals;
            seconds.Add(RoomsBench.Now - came);
        }

        public override string ToString() =>
            $"{seconds.Count - lost} of {seconds.Count} pairs, after {seconds.Order().ElementAt(seconds.Count / 2) * 1000:0} ms, at most {seconds.Max() * 1000:0} ms, {met} met, {refused} refusals";
    }

    /// <summary>Looks for a room like the game: any that fits, or else a new one.</summary>
    class Newcomer : IRoomEvents, IDisposable
    {
        protected static readonly Dictionary<string, object?> scene = new SceneNetProperties(SceneNames.BASE_SCENE, RoomType.Normal).RoomProperties;

        public Newcomer(int port, IPAddress from, bool hasThreads = true)
        {
            Client = new RoomClient(new UdpLine("127.0.0.1", port) { From = from, HasThreads = hasThreads }, this, () => RoomsBench.Now) { PlayerName = "Newcomer" };
            Client.Connect("2.00");
        }

        public RoomClient Client { get; }
        public int Refusals { get; private set; }

        protected void Found(int places = 12) => Client.CreateRoom($"{Random.Shared.Next(1_000_000):D6} Room", new RoomOptions { MaxPlayers = places, Properties = scene, ListedKeys = ["s", "rt"] });

        public virtual void LobbyJoined() => Client.JoinRandomRoom(scene, 12);
        public virtual void RandomJoinFailed(short code, string reason) => Found();
        public virtual void RoomJoined() { }

        public virtual void CreateFailed(short code, string reason)
        {
            Refusals++;
            Found();
        }

        public void FailedToConnect(LostCause cause)
        {
            Refusals++;
            Client.Connect("2.00");
        }

        public virtual void Disconnected() => Client.Connect("2.00");
        public void Dispose() => Client.Dispose();
    }

    interface IAttacker : IDisposable
    {
        void Update();
    }

    sealed class Idler(int port) : Newcomer(port, elsewhere), IAttacker
    {
        double next;

        public void Update()
        {
            Client.Update();
            if (RoomsBench.Now < next || !Client.InLobby) return;

            next = RoomsBench.Now + 0.4;
            Client.JoinRandomRoom(scene, 12);
        }

        public override void LobbyJoined() { }
        public override void RandomJoinFailed(short code, string reason) { }
        public override void RoomJoined() => Client.LeaveRoom();
    }

    sealed class Hoarder(int port) : IAttacker
    {
        Founder? now;

        public void Update()
        {
            now ??= new Founder(port);
            now.Client.Update();
            if (!now.IsDone) return;

            now.Dispose();
            now = null;
        }

        public void Dispose() => now?.Dispose();

        sealed class Founder(int port) : Newcomer(port, elsewhere)
        {
            bool hasFounded;

            public bool IsDone { get; private set; }

            public override void LobbyJoined()
            {
                if (hasFounded) IsDone = true;
                else Found(places: 1);
                hasFounded = true;
            }

            public override void CreateFailed(short code, string reason) => IsDone = true;
            public override void RoomJoined() => Client.LeaveRoom(inactive: true);
        }
    }

    sealed class Leaver(int port) : Newcomer(port, elsewhere), IAttacker
    {
        public void Update() => Client.Update();
        public override void LobbyJoined() => Found();
        public override void RoomJoined() => Client.LeaveRoom();
    }

    /// <summary>Knocks as others who never hear the answer.</summary>
    sealed class Forger(int port, int perSecond) : IAttacker
    {
        readonly double begin = RoomsBench.Now;
        byte[]? knock;
        int sent;

        public void Update()
        {
            if (knock is null) Learn();
            for (; knock is not null && sent < (RoomsBench.Now - begin) * perSecond; sent++)
            {
                using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
                socket.Bind(new IPEndPoint(new IPAddress([127, (byte)Random.Shared.Next(1, 255), (byte)Random.Shared.Next(1, 255), 9]), 0));
                socket.SendTo(knock, new IPEndPoint(IPAddress.Loopback, port));
            }
        }

        /// <summary>The first packet of an honest player says how to knock.</summary>
        void Learn()
        {
            using var line = new UdpLine("127.0.0.1", port)
            {
                HasThreads = false,
                IsLost = packet =>
                {
                    knock ??= packet[..Math.Min(packet.Length, 45)];
                    return true;
                },
            };
            using var client = new Listener(line);
            for (; knock is null; Thread.Sleep(1)) client.Update();
        }

        public void Dispose() { }
    }

    class Listener(UdpLine line) : ILinkOwner, IDisposable
    {
        protected Link? Link { get; private set; }
        public bool IsOpen { get; private set; }

        public virtual void Update()
        {
            Link ??= ((ILine)line).Open(this);
            Link.Poll();
        }

        public void Opened() => IsOpen = true;
        public void Received(ReadOnlySpan<byte> packet) { }
        public void Closed(LostCause cause)
        {
            Link = null;
            IsOpen = false;
        }
        public void Dispose() => line.Dispose();
    }

    /// <summary>Sends noise, messages without an end, or nothing at all.</summary>
    sealed class Vandal : Listener, IAttacker
    {
        readonly int way;
        readonly byte[] noise = new byte[800];

        public Vandal(int port, int way) : base(new UdpLine("127.0.0.1", port) { HasThreads = false, IsLost = Tear, From = elsewhere })
        {
            this.way = way;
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

        public override void Update()
        {
            base.Update();
            if (Link is not { } link || !IsOpen || !link.HasRoom) return;

            if (way == 1) link.Send(noise);
            if (way == 2) link.Send([(byte)noise.Length, (byte)(noise.Length >> 8), 1, (byte)MessageKind.Piece, 0, .. noise.AsSpan(3)]);
            if (way == 3) link.Send(new byte[60_000]);
        }
    }
}
