namespace Rooms;

/// <summary>The types of messages. The numbers belong to the protocol, so new types need new ones.</summary>
enum MessageKind : byte
{
    // From a player to the service

    /// <summary>game version, region, user key (16 bytes)</summary>
    Hello = 1,
    EnterLobby = 2,

    /// <summary>a <see cref="JoinRequest"/>, like the next two</summary>
    Create = 3,
    Join = 4,
    JoinRandom = 5,

    /// <summary>whether to keep the place</summary>
    Leave = 6,

    /// <summary>number of the only player to hear it or 0, view, service time, name, count and values of the arguments</summary>
    Call = 7,

    /// <summary>view, part, service time, data</summary>
    Stream = 8,

    /// <summary>number of the player or 0 for the room, changes</summary>
    SetProperties = 9,

    /// <summary>number</summary>
    SetMaster = 10,

    /// <summary>name</summary>
    SetName = 11,

    /// <summary>the player's own time</summary>
    AskTime = 12,

    /// <summary>The master does not do his work.</summary>
    DoubtMaster = 13,

    // Either way

    /// <summary>whether it is the last one, the next piece of a message that is too large for a packet</summary>
    Piece = 100,

    // From the service to a player

    /// <summary>region, service time</summary>
    Welcome = 101,
    LobbyEntered = 102,

    /// <summary>name, players, most players, open, listed properties</summary>
    Listed = 103,

    /// <summary>name</summary>
    Unlisted = 104,

    /// <summary>The list is whole for now.</summary>
    ListComplete = 105,

    /// <summary>a <see cref="JoinAnswer"/></summary>
    Joined = 106,

    /// <summary>kind of the request, code, reason</summary>
    JoinFailed = 107,
    Left = 108,

    /// <summary>a <see cref="PlayerRecord"/></summary>
    PlayerCame = 109,

    /// <summary>number, number of the master from now on, a <see cref="Departure"/></summary>
    PlayerWent = 110,

    /// <summary>number</summary>
    MasterIs = 111,

    /// <summary>number of the sender, then as sent from the view on</summary>
    CallFrom = 112,

    /// <summary>number of the sender, then as sent</summary>
    StreamFrom = 113,

    /// <summary>number of who wanted it, number of the player or 0 for the room, the values as they are now</summary>
    PropertiesAre = 114,

    /// <summary>number, name</summary>
    NameIs = 115,

    /// <summary>the player's own time as asked, service time</summary>
    TimeIs = 116,

    /// <summary>A player with a bad connection has missed states, so the next ones have to be complete.</summary>
    StatesMissed = 117,
}
