using System.Collections.Concurrent;

namespace Rooms.Server;

/// <summary>The room service. Each room is handled by one thread at a time: by a thread pool, or in step with <see cref="Update"/>.</summary>
public sealed class RoomService : IDisposable
{
    const double secondsBetweenRounds = 0.25;

    readonly IDoor door;
    readonly Func<double> clock;
    readonly LogBook log, failures;
    readonly bool isInStep;
    readonly ConcurrentQueue<Desk> ready = new();
    readonly ConcurrentDictionary<Session, bool> sessions = new();
    double nextRound;

    /// <param name="clock">Seconds from any beginning; asked by several threads unless in step.</param>
    /// <param name="isInStep">All work is done within <see cref="Update"/>, always in the same order.</param>
    public RoomService(ServiceSettings settings, IDoor door, Func<double> clock, Action<string> log, bool isInStep = true)
    {
        Settings = settings;
        this.door = door;
        this.clock = clock;
        this.isInStep = isInStep;
        double half = settings.MegabytesOfLogPerDay * 1e6 / 2 / (24 * 60 * 60);
        (this.log, failures) = (new LogBook(log, clock, half), new LogBook(log, clock, half));
        Lobby = new Lobby(this);
        door.Open(Welcome);
    }

    public ServiceSettings Settings { get; }
    internal Lobby Lobby { get; }
    internal double Time => clock();

    internal void Log(string text) => log.Write(text);

    /// <summary>They have lines of their own, so that nobody can hide them behind others.</summary>
    internal void LogFailure(Exception failure) => failures.Write($"A job failed: {failure}");

    /// <summary>Receives messages, sends answers and does regular work. Call it often.</summary>
    public void Update()
    {
        door.Poll();
        if (Time >= nextRound)
        {
            nextRound = Time + secondsBetweenRounds;
            Lobby.Do(Lobby.LookAround);
        }
        while (ready.TryDequeue(out var desk)) desk.Work();
        foreach (var (session, _) in sessions)
        {
            if (session.IsGone)
            {
                sessions.TryRemove(session, out _);
                continue;
            }
            session.GoOn();
            session.SendWaiting();
        }
    }

    /// <summary>Tells all players that the service is closed.</summary>
    public void Dispose() => door.Dispose();

    internal void Hire(Desk desk)
    {
        if (isInStep) ready.Enqueue(desk);
#pragma warning disable RS0030 // a service is no game: its rooms are meant to run side by side, and Desk keeps each of them in order
        else ThreadPool.UnsafeQueueUserWorkItem(desk, preferLocal: false);
#pragma warning restore RS0030
    }

    internal void Send(IEnumerable<Session> addressed)
    {
        foreach (var session in addressed) session.SendWaiting();
        door.Push();
    }

    Session Welcome(Link link)
    {
        var session = new Session(this, link);
        sessions[session] = true;
        Lobby.Do(() => Lobby.Welcome(session));
        return session;
    }
}
