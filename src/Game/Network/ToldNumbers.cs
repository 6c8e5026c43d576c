namespace PexloGames;

/// <summary>Numbers that other games have written into the properties of a player or a room. They may be anything.</summary>
static class ToldNumbers
{
    /// <summary>More than anybody reaches.</summary>
    public const int MostPoints = 99_999;

    /// <summary>The least one if there is none, or none that makes sense.</summary>
    public static int GetWithin(this Rooms.Properties properties, string key, int least, int most) =>
        properties.Get(key, least) is var told && told >= least && told <= most ? told : least;
}
