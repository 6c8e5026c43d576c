namespace PexloGames;

/// <summary>Tells who comes to a survival room and who leaves it.</summary>
public sealed class SurvivalManager : PexloNetBehaviour, IMatchNews
{
    static readonly PerGame<SurvivalManager?> instance = new(() => null);

    public event Action<PvPPlayer>? OnOtherPlayerJoined, OnOtherPlayerLeft;
    public event Action? OnLocalPlayerLeft;

    public static SurvivalManager? Instance => instance.Value.Alive();

    /// <summary>He told what he fights with. Whoever was here before him knows where he comes from.</summary>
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

    /// <summary>Whoever fights must see whom, also if he came out of a fight that hid the others.</summary>
    void OnSceneChanged(SceneReference scene)
    {
        if (NetworkRoomInfo.IsSurvivalRoom) NetPlayersManager.instance?.ShowAll();
    }
}
