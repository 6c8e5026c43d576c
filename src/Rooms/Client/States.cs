namespace Rooms;

public enum ConnectionState { Disconnected, Connecting, Connected }

/// <summary>The steps from the start into a room. The loading screen uses the names.</summary>
public enum ClientState
{
    Uninitialized,
    PeerCreated,
    Queued,
    Authenticating,
    Authenticated,
    JoinedLobby,
    Joining,
    Joined,
    Leaving,
    Disconnected,
}

/// <summary>The reasons why a player could not enter a room.</summary>
public static class JoinFailure
{
    /// <summary>The player is already in this room.</summary>
    public const short ActiveJoinerExists = 32746;

    /// <summary>The room exists but has not kept a place for this player.</summary>
    public const short NoRejoiner = 32748;

    public const short NoSuchRoom = 32758;
    public const short Full = 32701;
    public const short Closed = 32702;
    public const short NameTaken = 32703;
    public const short NothingFits = 32704;

    /// <summary>The request was invalid.</summary>
    public const short Refused = 32705;
}

/// <summary>The reasons why a connection was closed or failed.</summary>
public enum LostCause : short
{
    /// <summary>It was closed on purpose.</summary>
    None = 0,
    NoAnswer = 1001,
    ClosedByService = 1002,

    /// <summary>The service is full.</summary>
    UserLimit = 1042,

    /// <summary>The service has closed the connection.</summary>
    ServerLogic = 1043,

    /// <summary>The service understands only newer games.</summary>
    GameIsOld = 1050,

    /// <summary>The service understands only older games.</summary>
    ServiceIsOld = 1051,
}
