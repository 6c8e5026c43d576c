namespace PexloGames;

public static partial class RoomNameUtility
{
    const string LettersAndDigits = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";

    public static string GetRandomRoomString() => string.Concat(Enumerable.Range(0, 9).Select(_ => LettersAndDigits[Chance.Range(0, LettersAndDigits.Length)]));
}
