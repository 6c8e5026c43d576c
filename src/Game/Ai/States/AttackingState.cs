namespace PexloGames;

/// <summary>
/// A wild dinosaur's fight against a player. It begins with a roar and ends when one of them is defeated or the player has escaped.
/// Afterwards a dinosaur that was not beaten has its whole health again.
/// </summary>
public sealed class AttackingState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.Attacking, animator, navMeshAgent)
{
    const float wholeHealth = 100000;

    /// <summary>Several may attack together, and each of them again and again.</summary>
    const float secondsToWarnAgain = 45;

    static readonly PerGame<double> nextWarning = new(static () => 0);

    internal IState? attackingSubState { get; private set; }

    /// <summary>The fighter it attacks. Setting this also keeps that fighter's list of attackers up to date.</summary>
    public BattleEntity? attackTarget
    {
        get => field.Alive();
        private set
        {
            if (field.Alive() is { } former && former != value) former.RemoveTarget(dinoTransform);
            field = value;
            value?.AddTargetter(dinoTransform);
        }
    }

    public Rider? targettedRider => attackTarget?.Owner.Alive();
    public Dino thisDino { get; } = dinoAI.Object.Get<Dino>()!;

    /// <summary>True if the fight begins with a film.</summary>
    public bool playCutscene { get; private set; }
    public BattleEntity battleEntity => dinoAI.battleEntity;

    internal DinoAI Mind => dinoAI;
    internal NavAgent Agent => navMeshAgent;
    internal SceneObject Body => dinoTransform;

    public void StartAttacking(Rider target, bool showCutscene)
    {
        attackTarget = target.CurrentBattleEntity;
        if (ShouldIgnorePlayer())
        {
            SwitchToSubState(new PausedSubState(this, showCutscene));
            return;
        }

        dinoAI.RaisePlayerSpotted(target);
        dinoAI.customPatrolBehaviour?.PlayerSpotted(); // who strikes it from behind, or fails to tame it, was not seen before
        if (HandleCustomPatrolBehaviour())
        {
            SwitchToSubState(new RoaringSubState(this, attackPlayerAfterRoar: false));
            return;
        }
        playCutscene = showCutscene && Scenes?.BattleCutscenePerformedRecently == false;
        dinoAI.Hurry(true);
        dinoAI.alertableBySound?.Reset();
        dinoAI.alertableBySound?.CanBeThreatened = false;
        if (playCutscene) SwitchToSubState(new TurningSubState(this));
        else SwitchToRoaring();
    }

    /// <summary>Gives up and returns to its place.</summary>
    public void StopAttacking()
    {
        attackTarget = null;
        if (Body.IsAlive && !battleEntity.IsDead) dinoAI.StartMovingToPoint(dinoAI.spawnPos); // it may have gone with its area
    }

    public void SwitchToSubState(IState? newSubState)
    {
        attackingSubState?.StateEnd();
        attackingSubState = newSubState;
        newSubState?.StartState();
    }

    public void SwitchToAttacking() => SwitchToSubState(new AttackingSubState(this));
    public void SwitchToRoaring() => SwitchToSubState(new RoaringSubState(this, attackPlayerAfterRoar: true));
    public void SwitchToCutscenePlaying() => SwitchToSubState(new CutscenePlayingSubState(this));

    /// <summary>True while the player has a page open or is taming this dinosaur.</summary>
    public bool ShouldIgnorePlayer() =>
        dinoAI.BeingTamed || PlayerScreen.Instance is not { HasPopupWindowWaiting: false } || !PlayerScreen.IsPlayerActing;

    public override bool IsThreatening => attackTarget is not null;

    public override void StartState() { }

    public override void StateUpdate()
    {
        if (battleEntity.IsDead) StopAttacking();
        else if (battleEntity.HasBuff(Buff.Hit) || battleEntity.HasBuff(Buff.Stun) || battleEntity.HasBuff(Buff.FreezeCasting))
        {
            if (navMeshAgent.HasPath) navMeshAgent.ResetPath();
            dinoAI.UpdateMovingAnimParameters();
        }
        else if (Time.Scale > 0 && attackingSubState is not (PausedSubState or CutscenePlayingSubState) && ShouldIgnorePlayer())
            SwitchToSubState(new PausedSubState(this, playCutscene)); // while the world stands still, a blow that has begun is still to come
        else if (attackTarget is null or { IsDead: true }) dinoAI.StartPatrolling();
        else if (HasLostTarget) StopAttacking();
        else
        {
            dinoAI.UpdateMovingAnimParameters();
            if (attackingSubState is TurningSubState) dinoAI.StepOff(attackTarget.Object); // in a film it does so by itself
            attackingSubState?.StateUpdate();
        }
    }

    public override void StateEnd()
    {
        attackTarget = null;
        dinoAI.Hurry(false);
        dinoAI.alertableBySound?.CanBeThreatened = true;
        if (!battleEntity.IsDead) battleEntity.ApplyHealing(wholeHealth, false, false);
        SwitchToSubState(null);
    }

    /// <summary>If a page only hides the dinosaur, the fight is paused. Otherwise the dinosaur may be gone for good, so the target is released.</summary>
    public override void OnDisabled()
    {
        bool isHidden = Body.IsAlive && !Body.ActiveSelf && attackTarget is not null;
        if (!isHidden) attackTarget = null;
        SwitchToSubState(isHidden ? new PausedSubState(this, showCutscene: false) : null);
    }

    /// <summary>True if the player is on foot, where a single blow defeats him.</summary>
    internal bool IsAgainstWalker => targettedRider is { MountedDino: null };

    /// <summary>Not of one that the story wants him to tame, and not while he is to sneak: for that he has to go on foot.</summary>
    internal void WarnWalker()
    {
        if (!IsAgainstWalker || thisDino.IsTameQuestDino || Time.SinceStart < nextWarning.Value) return;
        if (OversightModel.Instance.StoryQuestController.QuestsModel?.PresentQuest is SneakQuest) return;
        // Whose dinosaur has just fallen is on foot too, and cannot call it.
        if (!StoryPlay.GoesOn || GameManager.Instance is not { IsPlayerBeaten: false } || HabitatManager.Instance.InhabitantCount == 0
            || Game.CurrentOutOfHabitatDino.Alive() is { Dead: true }) return;

        nextWarning.Value = Time.SinceStart + secondsToWarnAgain;
        Tell.Player(OwnMount.WarningOnFoot);
    }

    internal CutsceneSequenceManager? Scenes => GameManager.Instance?.cutsceneSequenceManager.Alive();

    /// <summary>True if another fighter acts for the player now, for example because he mounted, or if he is invisible.</summary>
    bool HasLostTarget => DevConsole.PlayerIsInvisible || targettedRider?.CurrentBattleEntity != attackTarget;

    /// <summary>True if being seen on this route ends the mission instead of starting a fight.</summary>
    bool HandleCustomPatrolBehaviour() => dinoAI.customPatrolBehaviour is { SendsBack: true };
}
