namespace PexloGames;

/// <summary>A message about the new leader.</summary>
public sealed class SurvivalLeaderUI : UIParent
{
    const float secondsShown = 5;

    public Label textLabel = null!;
    public AudioClip? LocalPlayerBecameLeaderSound, RemotePlayerBecameLeaderSound;

    /// <summary>Stays the same if he changes his dinosaur, which is no news.</summary>
    NetPlayer? knownLeader;
    Routine? leaving;

    SurvivalPlayer? localSurvivalPlayer { get => field.Alive(); set; }

    public void Initialize(SurvivalPlayer localSurvivalPlayer) => this.localSurvivalPlayer = localSurvivalPlayer;

    protected override void Tick()
    {
        if (!NetworkRoomInfo.IsSurvivalRoom || SceneLoader.loadingScene)
        {
            Hide(); // he has left the match
            knownLeader = Net.LocalPlayer; // who arrives alone leads nobody
            return;
        }
        if (localSurvivalPlayer is not { } own || SurvivalPlayer.leadingSurvivalPlayer is not { } leader) return;
        if (leader.netView?.Owner is not { } player || player == knownLeader) return;
        if (own.IsDead)
        {
            knownLeader = player; // he need not hear of it when he is up again
            return;
        }
        if (MatchCall.Instance is { Showing: true } || !PlayerScreen.IsPlayerInWorld) return; // the call stands there too, and a page would cover it

        knownLeader = player;
        ShowNewLeader(player);
        Stop(leaving);
        leaving = After(Wait.Seconds(secondsShown), Hide);
    }

    void ShowNewLeader(NetPlayer player)
    {
        Show();
        SoundManager.Instance?.PlayOnce(player.IsLocal ? LocalPlayerBecameLeaderSound : RemotePlayerBecameLeaderSound, 1);
        string text = player.IsLocal ? "You're in the lead!" : "{0} is in the lead!";
        textLabel.text = string.Format(Terms.Say(text), player.Name);
    }
}
