namespace PexloGames;

/// <summary>For keys that have no button in survival.</summary>
public sealed class InSurvivalAnswer : KeyAnswer
{
    protected override bool IsWithoutButtons => NetworkRoomInfo.IsSurvivalRoom;
}
