/*
 * Answers each sent message at once, but queues the answer until Poll hands it to the owner. Send
 * splits a packet into messages, Take chooses the answer by kind, and Answer queues it; kinds
 * without a case get none.
 */
namespace Rooms;

/// <summary>Simulates a service for a single player in offline mode. It answers at the next poll.</summary>
sealed class OfflineLink(ILinkOwner owner) : Link
{
    const int onlyPlayer = 1;

    readonly MessageWriter writer = new();
    readonly Queue<byte[]> answers = new();
    readonly Pieces pieces = new(Wire.LargestFromPlayer);

    public override int RoundTrip => 0;

    public override void Send(ReadOnlySpan<byte> packet)
    {
        while (pieces.Next(ref packet, out var message)) Take((MessageKind)message[1], new MessageReader(message[Wire.HeaderSize..]));
    }

    public override void Poll()
    {
        // The count is taken once, so answers to what the owner sends from within Received wait
        // for the next poll.
        for (int due = answers.Count; due > 0; due--) owner.Received(answers.Dequeue());
    }

    public override void Close(LostCause cause) => answers.Clear();

    void Take(MessageKind kind, MessageReader reader)
    {
        switch (kind)
        {
            case MessageKind.EnterLobby:
                Answer(writer.Begin(MessageKind.LobbyEntered));
                Answer(writer.Begin(MessageKind.ListComplete));
                break;
            // A damaged request reads as null and gets no answer.
            case MessageKind.Create or MessageKind.Join or MessageKind.JoinRandom when JoinRequest.Read(kind, reader) is { } request:
                Answer(new JoinAnswer(true, request.RoomName, request.Options, onlyPlayer, onlyPlayer, []).Write(writer));
                break;
            case MessageKind.Leave:
                Answer(writer.Begin(MessageKind.Left));
                break;
            case MessageKind.SetProperties:
                Answer(writer.Begin(MessageKind.PropertiesAre).Int(onlyPlayer).Raw(reader.Rest()));
                break;
        }
    }

    /// <summary>
    /// Copies the message, because all answers share one writer. The length goes first, low byte
    /// first: 300 becomes 44, 1.
    /// </summary>
    void Answer(MessageWriter answer) => answers.Enqueue([(byte)answer.Message.Length, (byte)(answer.Message.Length >> 8), .. answer.Message]);
}
