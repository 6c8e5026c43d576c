namespace PexloGames;

/// <summary>Brings the player back after a lost connection, and keeps the master's role with somebody who has a good one.</summary>
[Unfinished("does not reconnect")]
public sealed class DisconnectHandler : PexloNetBehaviour
{
    static readonly PerGame<DisconnectHandler?> live = new(() => null);

    public static DisconnectHandler? instance => live.Value.Alive();

    /// <summary>After the next connecting, join any room that fits.</summary>
    public bool joinRandomRoom { get; private set; }

    /// <summary>After the next connecting, go back to the last room.</summary>
    public bool rejoinSavedRoom { get; private set; }

    /// <summary>The player was lost and waits to come back.</summary>
    public bool reconnecting { get; private set; }

    public void RejoinRoom() => rejoinSavedRoom = false;
    public void ResetJoinRandom() => joinRandomRoom = false;

    protected override void OnCreated()
    {
        base.OnCreated();
        live.Value = this;
    }
}
