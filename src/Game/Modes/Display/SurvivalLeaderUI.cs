namespace PexloGames;

/// <summary>A message about the new leader.</summary>
public sealed class SurvivalLeaderUI : UIParent
{
    const float secondsShown = 5;

    /// <summary>The call that begins the match comes as soon as he sees the world, and stands in the same place.</summary>
    const double secondsToLook = 0.5;

    public Label textLabel = null!;
    public AudioClip? LocalPlayerBecameLeaderSound, RemotePlayerBecameLeaderSound;

    /// <summary>At first the local player. Stays the same if he changes his dinosaur, which is no news.</summary>
    NetPlayer? knownLeader;
    Routine? leaving;

    SurvivalPlayer? localSurvivalPlayer { get => field.Alive(); set; }

    SurvivalUI? advice { get => field.Alive(); set; }

    /// <param name="advice">Stands in the same place when it tells him how to eat and drink.</param>
    public void Initialize(SurvivalPlayer localSurvivalPlayer, SurvivalUI advice) => (this.localSurvivalPlayer, this.advice) = (localSurvivalPlayer, advice);

    protected override void Tick()
    {
        if (!NetworkRoomInfo.IsSurvivalRoom || SceneLoader.loadingScene)
        {
            Hide(); // he has left the match
            knownLeader = Net.LocalPlayer; // who arrives alone leads nobody
            return;
        }
        if (localSurvivalPlayer is not { } own || SurvivalPlayer.leadingSurvivalPlayer is not { } leader) return;
        if (leader.netView?.Owner is not { } player) return;
        if (own.IsDead)
        {
            Hide();
            knownLeader = player; // he need not hear of it when he is up again
            return;
        }
        if (Showing && !PlayerScreen.IsPlayerInWorld) Hide(); // the scores say so too, in the same place
        if (player == knownLeader) return;
        if (MatchCall.Instance is { Showing: true } || advice is { IsAdvising: true } || PlayerScreen.SecondsBackInWorld < secondsToLook) return; // a page would cover it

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
