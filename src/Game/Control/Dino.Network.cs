namespace PexloGames;

/// <summary>What other players are told about a dinosaur, and how its copies differ.</summary>
public sealed partial class Dino
{
    /// <summary>The evolution of another player's dinosaur, as its owner sent it last.</summary>
    int toldEvolutionLevel = 1;

    internal bool IsCopy => netView is { IsMine: false, OwnerNumber: not 0 };

    /// <summary>True if other players see the dinosaur and this game controls it.</summary>
    bool IsShared => netView is { IsMine: true, ViewId: not 0 };

    /// <summary>False while a player plays as the dinosaur.</summary>
    bool IsSaddledToSee => dinoBlueprint?.IsSaddled == true && Owner?.PlayingAsDino != true;

    /// <summary>Receives the evolution and the saddle from the owner. A saddle that is visible already stays.</summary>
    [Remote(From.Owner, Rule.Free)]
    public void SetDinoData(byte evoLevel, bool isSaddled)
    {
        if (evoLevel is < 1 or > 3) return;

        playerControlled = true;
        toldEvolutionLevel = evoLevel;
        ToggleEvolutionGeometry(evoLevel, true);
        if (isSaddled) ToggleSaddle(true);
    }

    /// <summary>Shows the saddle that the dinosaur has just got, also to other players.</summary>
    public void ShowNewSaddle()
    {
        ToggleSaddle();
        if (IsShared) TellOthers(EvolutionLevel, IsSaddledToSee);
    }

    protected override void OnJoinedRoom()
    {
        if (!IsShared) return;

        playerControlled = true;
        TellOthers(EvolutionLevel, Owner is not null && NetworkRoomInfo.IsStoryRoom && IsSaddledToSee);
    }

    protected override void OnNetPlayerConnected(NetPlayer player)
    {
        if (netView is { IsMine: true })
            NetInstantiateManager.instance?.WhenReady(player, this, ready => netView?.Call(nameof(SetDinoData), ready, (byte)EvolutionLevel, Owner is not null && IsSaddledToSee));
    }

    void StartAsCopy()
    {
        if (netView!.Owner is { } owner) NetPlayersManager.instance?.AddOtherPlayerGo(owner, Object);
        SwitchOff<NavAgent>();
        SwitchOff<SoundListener>();
        SwitchOff<ThreatenedBySound>();
        SwitchOff<AngleBasedDetection>();
        SwitchOff<SoundMaker>();
        if (NetworkRoomInfo.IsStoryRoom)
        {
            SwitchOff<TargettableDino>();
            Objects.Destroy(Object.Get<TargettableDino>());
            Enabled = false;
        }
        Hear(battleEntity?.OnDeath, LockOffIfPlayersTarget);
        RemoteDinoController.Instance?.AddDino(this);

        void SwitchOff<T>() where T : Component
        {
            if (Object.GetBelow<T>() is { } found) found.Enabled = false;
        }
    }

    void StartTellingOthers()
    {
        if (!IsShared || dinoBlueprint is not { } record) return;

        TellOthers(EvolutionLevel, IsSaddledToSee);
        Hear(record.OnEvolutionChanged, SendDinoDataOnEvolutionChanged);
    }

    void SendDinoDataOnEvolutionChanged(OnEvolutionChangedData data)
    {
        if (IsAlive) TellOthers(data.NewEvolution, IsSaddledToSee);
    }

    void TellOthers(int evolutionLevel, bool isSaddled) => netView?.Call(nameof(SetDinoData), To.Others, (byte)evolutionLevel, isSaddled);

    void LeaveNetwork()
    {
        RemoteDinoController.Instance?.RemoveDino(this);
        if (Object.Get<NetView>() is not { } view) return;

        if (IsCopy)
        {
            if (view.Owner is { } owner) NetPlayersManager.instance?.RemoveOtherPlayerGameobject(owner, Object);
        }
        else if (view.OwnerNumber != 0) NetInstantiateManager.instance?.DestroyObject(view);
        else NetInstantiateManager.instance?.Forget(view);
    }
}
