using System.Collections.Immutable;

namespace PexloGames;

/// <summary>A room's full name is a number of six digits, a blank and the name that players see.</summary>
public static partial class RoomNameUtility
{
    public const int LongestDisplayName = Net.LongestRoomName - lengthOfId - 1;

    const int lengthOfId = 6;

    static readonly ImmutableArray<string> RandomRoomNameList =
    [
        "Dino Room", "Herbivores Room", "Carnivores Room", "Omnivores Room", "Dangerous Dinos", "Adventure Room", "Prehistoric Room",
        "Wild Room", "The Explorers", "Hunters", "Evolution Room", "Dino Riders", "Team Dino", "Save the Dinos",
    ];

    public static string CreateRandomRoomID() => Chance.Range(0, 1_000_000).ToString("D6");

    public static string CreateFullRoomName(string displayName) => $"{CreateRandomRoomID()} {displayName}";

    /// <param name="taken">Rooms that the player sees. Two of one name could not be told apart.</param>
    public static string GetRandomDisplayName(params IEnumerable<string> taken)
    {
        var names = RandomRoomNameList.RemoveRange(taken);
        if (names.IsEmpty) names = RandomRoomNameList;
        return names[Chance.Range(0, names.Length)];
    }

    public static string GetRandomRoomName() => CreateFullRoomName(GetRandomDisplayName());

    /// <summary>The name that players see. A short one without a number is returned as it is.</summary>
    public static string GetDisplayRoomName(string roomName) =>
        roomName.Length < lengthOfId + 3 && roomName.IndexOf(' ') != lengthOfId ? roomName : roomName[(lengthOfId + 1)..];

    /// <summary>The same for somebody who was put there and has not chosen it: whoever founded it may have a changed game, which takes any name.</summary>
    public static string GetSeenRoomName(string roomName) => GetDisplayRoomName(roomName) is var name && MayBeRead(name) ? name : RandomRoomNameList[0];

    public static bool MayBeRead(string displayName) => !ProfanityCheck.CheckForProfanityHeavy(displayName) && !ProfanityCheck.CheckForProfanityHidden(displayName);
}
