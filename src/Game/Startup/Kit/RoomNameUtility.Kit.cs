/*
 * Builds a name of nine characters, each drawn separately from 36, so characters may repeat and
 * names are not guaranteed unique.
 */
namespace PexloGames;

public static partial class RoomNameUtility
{
    const string lettersAndDigits = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";

    public static string GetRandomRoomString() => string.Concat(Enumerable.Range(0, 9).Select(_ => lettersAndDigits[Chance.Range(0, lettersAndDigits.Length)]));
}
