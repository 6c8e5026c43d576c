using System.Collections.Concurrent;

namespace Rooms.Server;

/// <summary>
/// Runs jobs one after the other on a thread pool, so that its state needs no locks. Different desks run at the same time and share
/// nothing; they send jobs to each other.
/// </summary>
abstract class Desk(RoomService service) : IThreadPoolWorkItem
{
    /// <summary>After this number other desks have their turn.</summary>
    const int mostJobsInARow = 200;

    readonly ConcurrentQueue<Action> jobs = new();
    readonly HashSet<Session> addressed = [];
    int waiting;

    protected MessageWriter Writer { get; } = new();
    protected RoomService Service => service;

    public void Do(Action job)
    {
        jobs.Enqueue(job);
        if (Interlocked.Increment(ref waiting) == 1) service.Hire(this);
    }

    void IThreadPoolWorkItem.Execute() => Work();

    public void Work()
    {
        int done = 0;
        while (done < mostJobsInARow && jobs.TryDequeue(out var job))
        {
            done++;
            try
            {
                job();
            }
            catch (Exception e)
            {
                service.LogFailure(e);
            }
        }
        if (addressed.Count > 0) service.Send(addressed);
        addressed.Clear();
        if (Interlocked.Add(ref waiting, -done) > 0) service.Hire(this);
    }

    public void Take(Session session, ReadOnlySpan<byte> packet)
    {
        while (!packet.IsEmpty)
        {
            if (!session.Pieces.Next(ref packet, out var message))
            {
                if (!packet.IsEmpty || !session.IsGreeted) session.Refuse("a damaged packet");
                return;
            }
            if (message[0] != Wire.Version && !session.IsGreeted)
            {
                session.Close(message[0] < Wire.Version ? LostCause.GameIsOld : LostCause.ServiceIsOld);
                return;
            }
            var kind = (MessageKind)message[1];
            if (message[0] != Wire.Version || message.Length > Wire.LargestFromPlayer || !Take(session, kind, new MessageReader(message[Wire.HeaderSize..])))
                session.Refuse($"a message of kind {kind}, version {message[0]}, {message.Length} bytes");
        }
    }

    /// <summary>Handles a message. Returns false if it is invalid or not allowed.</summary>
    protected virtual bool Take(Session session, MessageKind kind, MessageReader reader)
    {
        if (kind != MessageKind.AskTime) return false;

        double askedAt = reader.Double();
        if (reader.IsWhole) Send(session, Writer.Begin(MessageKind.TimeIs).Double(askedAt).Double(service.Time));
        return reader.IsWhole;
    }

    protected void Send(Session session, MessageWriter message)
    {
        session.Add(message.Message);
        addressed.Add(session);
    }
}
