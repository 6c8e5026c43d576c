namespace PexloGames;

/// <summary>Raises events for players who join and leave a survival room.</summary>
public sealed class SurvivalManager : PexloNetBehaviour, IMatchNews
{
    static readonly PerGame<SurvivalManager?> instance = new(() => null);

    public event Action<PvPPlayer>? OnOtherPlayerJoined, OnOtherPlayerLeft;
    public event Action? OnLocalPlayerLeft;

    public static SurvivalManager? Instance => instance.Value.Alive();

    /// <summary>Called when another player's data has arrived. The event is raised only for players who were here first.</summary>
    public void OtherPlayerDataReceived(PvPPlayer newPlayer, bool areWeJoiningExistingGame)
    {
        if (areWeJoiningExistingGame) OnOtherPlayerJoined?.Invoke(newPlayer);
    }

    public void OtherPlayerLeft(PvPPlayer leftPlayer) => OnOtherPlayerLeft?.Invoke(leftPlayer);

    protected override void OnCreated()
    {
        if (!instance.Claim(this))
        {
            Objects.Destroy(this);
            return;
        }
        base.OnCreated();
        EnvironmentSceneChanger.NewSceneLoaded += OnSceneChanged;
    }

    protected override void OnLeftRoom() => OnLocalPlayerLeft?.Invoke();

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        EnvironmentSceneChanger.NewSceneLoaded -= OnSceneChanged;
    }

    /// <summary>Shows the other players, who may still be hidden from an earlier fight.</summary>
    void OnSceneChanged(SceneReference scene)
    {
        if (NetworkRoomInfo.IsSurvivalRoom) NetPlayersManager.instance?.ShowAll();
    }
}
