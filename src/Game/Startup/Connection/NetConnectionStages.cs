namespace PexloGames;

/// <summary>The steps from the start into a room that the loading screen counts. They are called like those of <see cref="Net.DetailedState"/>.</summary>
public enum NetConnectionStages { Uninitialized, PeerCreated, Queued, Authenticating, Authenticated, JoinedLobby, Joining, Joined }
