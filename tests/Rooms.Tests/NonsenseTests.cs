#pragma warning disable RS0030 // there is no game here whose Chance could be asked

namespace PexloGames.Tests;

/// <summary>Whatever somebody sends: nobody else notices.</summary>
public class NonsenseTests
{
    /// <summary>A player without manners, who speaks to the service directly.</summary>
    sealed class Vandal(MemoryLine line, int seed) : ILinkOwner
    {
        readonly Random chance = new(seed);
        readonly MessageWriter writer = new();
        readonly byte[] packet = new byte[4000];
        Link? link;

        public void Connect() => link ??= line.Open(this);

        public void Update() => link?.Poll();

        public void Opened()
        {
            Send(writer.Begin(MessageKind.Hello).Text("2.00").Text("").Raw(Guid.NewGuid().ToByteArray()).Message);
            Send(new JoinRequest(MessageKind.JoinRandom, "", new RoomOptions { Properties = Guest.Scene("Base") }, "Vandal", new Dictionary<string, object?>()).Write(writer).Message);
        }

        public void Received(ReadOnlySpan<byte> packet) { }
        public void Closed(LostCause cause) => link = null;

        /// <summary>Noise, messages of a known kind with noise inside, honest ones with a fault, and honest ones.</summary>
        public void SendNonsense()
        {
            Span<byte> noise = stackalloc byte[chance.Next(60)];
            chance.NextBytes(noise);
            var kind = (MessageKind)chance.Next((int)MessageKind.Call, (int)MessageKind.AskTime + 1);
            if (kind == MessageKind.Leave) kind = MessageKind.Stream;
            switch (chance.Next(8))
            {
                case 0:
                    link?.Send(noise);
                    return;
                case 1:
                    Send(noise.Length < 2 ? [1, 1] : noise);
                    return;
                case 2 or 3:
                    Send(writer.Begin(kind).Raw(noise).Message);
                    return;
            }
            var honest = kind switch
            {
                MessageKind.Call => writer.Begin(kind).Int(chance.Next(3)).Int(chance.Next(5) * 4096 + 7).Text(chance.Next(2) == 0 ? "Say" : "Move")
                    .Arguments([chance.Next(3) switch { 0 => "x", 1 => Vector3.One, _ => chance.Next() }]),
                MessageKind.SetProperties => writer.Begin(kind).Int(chance.Next(4)).Table(new Dictionary<string, object?> { [$"{chance.Next(100)}"] = noise.ToArray() }),
                MessageKind.SetMaster or MessageKind.SetName => writer.Begin(kind).Int(chance.Next(6)),
                _ => writer.Begin(MessageKind.Stream).Int(chance.Next(5) * 4096 + 7).Byte(0).Double(BitConverter.Int64BitsToDouble(chance.NextInt64())).Raw(noise),
            };
            byte[] message = honest.Message.ToArray();
            if (chance.Next(2) == 0) message[chance.Next(2, message.Length)] ^= (byte)(1 << chance.Next(8));
            Send(message.AsSpan(0, chance.Next(4) == 0 ? chance.Next(2, message.Length) : message.Length));
        }

        void Send(ReadOnlySpan<byte> message)
        {
            (packet[0], packet[1]) = ((byte)message.Length, (byte)(message.Length >> 8));
            message.CopyTo(packet.AsSpan(2));
            link?.Send(packet.AsSpan(0, message.Length + 2));
        }
    }

    [Fact]
    public void A_million_messages_of_nonsense_disturb_nobody()
    {
        const int messages = 1_000_000, perFrame = 2000;
        using var party = new Party(new ServiceSettings { BytesPerSecond = int.MaxValue / 8 });
        var (ann, ben) = (party.NewGuestInRoom("Ann"), party.NewGuestInRoom("Ben"));
        var vandal = new Vandal(party.NewLine(), seed: 1);
        vandal.Connect();
        for (int i = 0; i < 5; i++)
        {
            party.Frames();
            vandal.Update();
        }
        Assert.Equal(3, ann.Client.Room!.Players.Count);
        party.ServiceLog.Clear();

        int view = ann.Client.NewViewId(_ => false);
        for (int sent = 0; sent < messages; sent += perFrame)
        {
            for (int i = 0; i < perFrame; i++) vandal.SendNonsense();
            ann.Client.Call(view, "Say", To.Others, $"{sent}");
            party.Frames();
            vandal.Update();
        }
        party.Frames(5);

        double seconds = messages / perFrame / 60.0;
        Assert.Equal(Enumerable.Range(0, messages / perFrame).Select(i => $"Ann: Say {i * perFrame}"), ben.Told.Where(line => line.StartsWith("Ann: ")));
        Assert.InRange(party.ServiceLog.Count, 1, seconds + 2);
        Assert.InRange(ben.Problems.Count, 1, seconds + 2);
        Assert.Equal(["Ann", "Ben"], ben.Client.Room!.Players.Take(2).Select(player => player.Name));
        Assert.DoesNotContain(ben.Told, line => line.Contains("is master") || line.Contains("NaN") || line.StartsWith("Ann ") || line.StartsWith("Ben "));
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
