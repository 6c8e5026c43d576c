namespace PexloGames;

/// <summary>Raises events for players who join and leave a survival room.</summary>
public sealed class SurvivalManager : PexloNetBehaviour, IMatchNews
{
    static readonly PerGame<SurvivalManager?> instance = new(() => null);

    public Signal<PvPPlayer> OnOtherPlayerJoined { get; } = new();
    public Signal<PvPPlayer> OnOtherPlayerLeft { get; } = new();
    public Signal OnLocalPlayerLeft { get; } = new();

    public static SurvivalManager? Instance => instance.Value.Alive();

    /// <summary>Called when another player's data has arrived. The event is raised only for players who were here first.</summary>
    public void OtherPlayerDataReceived(PvPPlayer newPlayer, bool areWeJoiningExistingGame)
    {
        if (areWeJoiningExistingGame) OnOtherPlayerJoined.Raise(newPlayer);
    }

    public void OtherPlayerLeft(PvPPlayer leftPlayer) => OnOtherPlayerLeft.Raise(leftPlayer);

    protected override void OnCreated()
    {
        if (!instance.Claim(this))
        {
            Objects.Destroy(this);
            return;
        }
        base.OnCreated();
        Hear(EnvironmentSceneChanger.NewSceneLoaded, OnSceneChanged);
    }

    protected override void OnLeftRoom() => OnLocalPlayerLeft.Raise();

    /// <summary>Shows the other players if an earlier fight still hides them. Who is still loading stays hidden.</summary>
    void OnSceneChanged(SceneReference scene)
    {
        if (NetworkRoomInfo.IsSurvivalRoom && NetPlayersManager.instance is { IsHidingOtherPlayers: true } others) others.ShowAll();
    }
}
