namespace PexloGames;

/// <summary>Answers who presses a key on foot that has a button only in the saddle.</summary>
public sealed class OnFootAnswer : Component
{
    /// <summary>The names of the actions in the list of keys.</summary>
    public string[] keys = [];
    public string words = "";

    protected override void Tick()
    {
        if (NetworkRoomInfo.IsStoryRoom && Game.LocalRider is { MountedDino: null } && PlayerScreen.IsPlayerInWorld && Array.Exists(keys, KeyBindings.WentDown)
            && !PlayerScreen.IsTyping) Tell.Player(OwnMount.HasAny ? words : OwnMount.NoneToRide, static () => Game.CurrentMountedDino is not null);
    }
}
