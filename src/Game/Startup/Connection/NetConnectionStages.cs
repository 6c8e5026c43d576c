namespace PexloGames;

/// <summary>The steps of connecting that the loading screen counts, named like the values of <see cref="Net.DetailedState"/>.</summary>
public enum NetConnectionStages { Uninitialized, PeerCreated, Queued, Authenticating, Authenticated, JoinedLobby, Joining, Joined }
