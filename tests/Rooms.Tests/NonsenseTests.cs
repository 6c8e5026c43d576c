#pragma warning disable RS0030 // there is no game here whose Chance could be asked

namespace PexloGames.Tests;

/// <summary>Whatever somebody sends: nobody else notices.</summary>
public class NonsenseTests
{
    /// <summary>Noise, messages of a known kind with noise inside, honest ones with a fault, and honest ones.</summary>
    sealed class Vandal(int seed)
    {
        readonly Random chance = new(seed);
        readonly MessageWriter writer = new();
        readonly byte[] packet = new byte[4000];

        public ReadOnlySpan<byte> NextPacket(MessageKind first, MessageKind last)
        {
            Span<byte> noise = stackalloc byte[chance.Next(60)];
            chance.NextBytes(noise);
            var kind = (MessageKind)chance.Next((int)first, (int)last + 1);
            int way = chance.Next(8);
            if (way == 0) return noise.ToArray();
            if (way == 1) return Packet(noise);
            if (way < 4) return Packet(writer.Begin(kind).Raw(noise).Message);

            byte[] message = Honest(kind, noise.ToArray()).Message.ToArray();
            if (chance.Next(2) == 0) message[chance.Next(message.Length)] ^= (byte)(1 << chance.Next(8));
            return Packet(message.AsSpan(0, chance.Next(4) == 0 ? chance.Next(2, message.Length + 1) : message.Length));
        }

        MessageWriter Honest(MessageKind kind, byte[] noise)
        {
            int number = chance.Next(6), view = chance.Next(5) * ViewIds.PerPlayer + 7;
            double time = BitConverter.Int64BitsToDouble(chance.NextInt64());
            string name = $"Name {number}";
            var table = new Dictionary<string, object?> { [$"{chance.Next(100)}"] = noise, ["s"] = "Base" };
            var options = new RoomOptions { Properties = table, IsOpen = number > 1, ListedKeys = ["s"] };
            return kind switch
            {
                MessageKind.Hello => writer.Begin(kind).Text("2.00").Text("").Raw(Guid.NewGuid().ToByteArray()),
                MessageKind.Create or MessageKind.Join or MessageKind.JoinRandom =>
                    new JoinRequest(kind, name, options, name, table) { OnlyReturn = number == 1 }.Write(writer),
                MessageKind.Leave => writer.Begin(kind).Bool(number > 2),
                MessageKind.Call or MessageKind.CallFrom => writer.Begin(kind).Int(number).Int(view).Double(time).Text(number > 2 ? "Say" : "Move")
                    .Arguments([chance.Next(3) switch { 0 => "x", 1 => Vector3.One, _ => number }]),
                MessageKind.Stream => writer.Begin(kind).Int(view).Byte(0).Double(time).Raw(noise),
                MessageKind.StreamFrom => writer.Begin(kind).Int(number).Int(view).Byte(0).Double(time).Raw(noise),
                MessageKind.SetProperties => writer.Begin(kind).Int(number).Table(table),
                MessageKind.SetMaster or MessageKind.MasterIs or MessageKind.SetName => writer.Begin(kind).Int(number),
                MessageKind.AskTime => writer.Begin(kind).Double(time),
                MessageKind.Welcome => writer.Begin(kind).Text("local").Double(time),
                MessageKind.Listed => writer.Begin(kind).Text(name).Byte(1).Byte(12).Bool(true).Table(table),
                MessageKind.Unlisted => writer.Begin(kind).Text(name),
                MessageKind.Joined =>
                    new JoinAnswer(true, name, options, number, chance.Next(6), [new PlayerRecord(chance.Next(6), name, table)]).Write(writer),
                MessageKind.JoinFailed => writer.Begin(kind).Byte((byte)chance.Next(8)).Short(JoinFailure.Full).Text(name),
                MessageKind.PlayerCame => new PlayerRecord(number, name, table).Write(writer.Begin(kind)),
                MessageKind.PlayerWent => writer.Begin(kind).Int(number).Int(chance.Next(6)),
                MessageKind.PropertiesAre => writer.Begin(kind).Int(number).Int(chance.Next(6)).Table(table),
                MessageKind.NameIs => writer.Begin(kind).Int(number).Text(name),
                MessageKind.TimeIs => writer.Begin(kind).Double(time).Double(time),
                _ => writer.Begin(kind),
            };
        }

        ReadOnlySpan<byte> Packet(scoped ReadOnlySpan<byte> message)
        {
            (packet[0], packet[1]) = ((byte)message.Length, (byte)(message.Length >> 8));
            message.CopyTo(packet.AsSpan(2));
            return packet.AsSpan(0, message.Length + 2);
        }
    }

    /// <summary>Connected without a client, and back at once when thrown out.</summary>
    sealed class Intruder(MemoryLine line) : ILinkOwner
    {
        public Link? Link { get; private set; }
        public LostCause ThrownOutFor { get; private set; }

        public void Update()
        {
            Link ??= ((ILine)line).Open(this);
            Link.Poll();
        }

        public void Opened() { }
        public void Received(ReadOnlySpan<byte> packet) { }
        public void Closed(LostCause cause)
        {
            Link = null;
            ThrownOutFor = cause;
        }
    }

    [Theory]
    [InlineData(-1, LostCause.GameIsOld)]
    [InlineData(1, LostCause.ServiceIsOld)]
    public void Who_speaks_another_version_hears_what_is_old(int newer, LostCause cause)
    {
        using var party = new Party();
        var stranger = new Intruder(party.NewLine());
        stranger.Update();
        party.Frames();
        stranger.Link!.Send([3, 0, (byte)(RoomClient.Version + newer), (byte)MessageKind.Hello, 0]);
        party.Frames(2);
        stranger.Link.Poll();
        Assert.Equal((null, cause), (stranger.Link, stranger.ThrownOutFor));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_million_messages_of_nonsense_disturb_nobody(bool staysInRoom)
    {
        var firstKind = staysInRoom ? MessageKind.Call : MessageKind.Hello;
        const int messages = 500_000, perFrame = 1000;
        using var party = new Party(new ServiceSettings { BytesPerSecond = int.MaxValue / 8 });
        var (ann, ben) = (party.NewGuestInRoom("Ann"), party.NewGuestInRoom("Ben"));
        var intruder = new Intruder(party.NewLine());
        var vandal = new Vandal(seed: 1);
        party.Frames();
        intruder.Update();
        party.Frames();
        var writer = new MessageWriter();
        var outbox = new Outbox(intruder.Link!);
        outbox.Add(writer.Begin(MessageKind.Hello).Text("2.00").Text("").Raw(Guid.NewGuid().ToByteArray()).Message);
        outbox.Add(new JoinRequest(MessageKind.JoinRandom, "", new RoomOptions { Properties = Guest.Scene("Base") }, "Vandal",
            new Dictionary<string, object?>()).Write(writer).Message);
        outbox.Send(mayGather: false);
        party.Frames(3);
        Assert.Equal(3, ann.Client.Room!.Players.Count);
        party.ServiceLog.Clear();

        int view = ann.Client.NewViewId(_ => false);
        for (int sent = 0; sent < messages; sent += perFrame)
        {
            for (int i = 0; i < perFrame; i++) intruder.Link?.Send(vandal.NextPacket(firstKind, MessageKind.AskTime));
            ann.Client.Call(view, "Say", To.Others, $"{sent}");
            party.Frames();
            intruder.Update();
        }
        party.Frames(5);

        double seconds = messages / perFrame / 60.0;
        Assert.Equal(Enumerable.Range(0, messages / perFrame).Select(i => $"Ann: Say {i * perFrame}"), ben.Told.Where(line => line.StartsWith("Ann: ")));
        Assert.InRange(party.ServiceLog.Count(line => line.StartsWith("Dropped")), 1, seconds + 2);
        Assert.InRange(ben.Problems.Count, 0, seconds + 2);
        Assert.DoesNotContain(party.ServiceLog, line => line.Contains("failed"));
        Assert.Equal(["Ann", "Ben"], ben.Client.Room!.Players.Take(2).Select(player => player.Name));
        Assert.DoesNotContain(ben.Told, line => line.Contains("is master") || line.Contains("NaN") || line.StartsWith("Ann ") || line.StartsWith("Ben "));
    }

    [Fact]
    public void A_client_bears_a_service_that_talks_nonsense()
    {
        double now = 0;
        var memory = new MemoryDoor(() => now);
        IDoor door = memory;
        Link? toGuest = null;
        var deaf = new Intruder(memory.NewLine());
        door.Open(link =>
        {
            toGuest = link;
            return deaf;
        });
        var guest = new Guest(memory.NewLine(), () => now, "Ann");
        var vandal = new Vandal(seed: 2);
        for (int frame = 0; frame < 2000; frame++)
        {
            now += 1 / 60.0;
            guest.Client.Connect("2.00");
            guest.JoinOrCreate("Base");
            guest.Client.LocalPlayer.Properties.Set("Rank", frame);
            guest.Client.Update();
            door.Poll();
            for (int i = 0; i < 100; i++) toGuest?.Send(vandal.NextPacket(MessageKind.Welcome, MessageKind.TimeIs));
        }
        Assert.Contains("joined", guest.Told);
        Assert.InRange(guest.Problems.Count(line => line.StartsWith("Dropped")), 1, 2000 / 60 * 7);
        Assert.DoesNotContain(guest.Problems, line => line.Contains("Exception"));
        Assert.True(double.IsFinite(guest.Client.ServiceTime));
    }

    [Fact]
    public void A_flood_is_cut_off_at_its_source()
    {
        using var party = new Party();
        var (ann, ben) = (party.NewGuestInRoom("Ann"), party.NewGuestInRoom("Ben"));
        int view = ben.Client.NewViewId(_ => false);
        ann.Told.Clear();
        for (int frame = 0; frame < 600; frame++)
        {
            for (int i = 0; i < 100; i++) ben.Client.SendStream(view, 0, new byte[100]);
            party.Frames();
        }
        int taken = ann.Told.Count;
        Assert.InRange(taken * 100, 100_000, new ServiceSettings().BytesPerSecond * 14);
        Assert.InRange(party.ServiceLog.Count(line => line.Contains("too much")), 5, 11);
    }
}
