namespace PexloGames;

/// <summary>For keys that have a button only in the saddle.</summary>
public sealed class OnFootAnswer : KeyAnswer
{
    protected override bool IsWithoutButtons => NetworkRoomInfo.IsStoryRoom && Game.LocalRider is { MountedDino: null };
    protected override string Words => OwnMount.HasAny ? words : OwnMount.NoneToRide;
}
