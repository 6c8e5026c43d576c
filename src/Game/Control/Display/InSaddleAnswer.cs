namespace PexloGames;

/// <summary>For keys that have a button only on foot.</summary>
public sealed class InSaddleAnswer : KeyAnswer
{
    protected override bool IsWithoutButtons => NetworkRoomInfo.IsStoryRoom && OwnMount.CanDismount;
}
