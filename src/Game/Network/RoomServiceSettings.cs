namespace PexloGames;

/// <summary>Where the room service is to be found.</summary>
public sealed record RoomServiceSettings(string Address, int Port, string Region)
{
    [Unfinished("nothing can change them")]
    public static RoomServiceSettings Read() => new("127.0.0.1", 5055, "");
}
