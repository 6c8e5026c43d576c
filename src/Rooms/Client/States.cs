namespace Rooms;

public enum ConnectionState { Disconnected, Connecting, Connected }

/// <summary>The way from the start into a room, step by step. The loading screen goes by the names.</summary>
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

/// <summary>Why a room was not entered.</summary>
public static class JoinFailure
{
    /// <summary>The player is in this room already.</summary>
    public const short ActiveJoinerExists = 32746;

    /// <summary>The room is there, but keeps no place for this player.</summary>
    public const short NoRejoiner = 32748;

    public const short NoSuchRoom = 32758;
    public const short Full = 32701;
    public const short Closed = 32702;
    public const short NameTaken = 32703;
    public const short NothingFits = 32704;

    /// <summary>The request itself was wrong.</summary>
    public const short Refused = 32705;
}

/// <summary>Why a connection ended or never came about.</summary>
public enum LostCause : short
{
    /// <summary>Somebody wanted it to end.</summary>
    None = 0,
    NoAnswer = 1001,
    ClosedByService = 1002,

    /// <summary>The service has as many players as it takes.</summary>
    UserLimit = 1042,

    /// <summary>The service did not want to go on with this client.</summary>
    ServerLogic = 1043,
}
