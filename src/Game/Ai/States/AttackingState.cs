namespace PexloGames;

/// <summary>
/// The fight of a wild dinosaur against a player. It opens with a roar, goes on until one of them is dead or the player got away, and
/// leaves the dinosaur as healthy as it was.
/// </summary>
public sealed class AttackingState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.Attacking, animator, navMeshAgent)
{
    const float wholeHealth = 100000;

    internal IState? attackingSubState { get; private set; }

    /// <summary>Whom this fight is about. He knows who is after him exactly as long as this holds.</summary>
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

    /// <summary>This fight opens with a scene of its own.</summary>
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

    /// <summary>It gives up and goes home.</summary>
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

    /// <summary>Nobody attacks a player who looks at a menu, or who is just taming it.</summary>
    public bool ShouldIgnorePlayer() =>
        dinoAI.BeingTamed || MainSceneUIManager.Instance is not { CurrentPopup: null, CurrentViewName: ViewNames.Follow or ViewNames.Capture };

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
        else if (attackingSubState is not (PausedSubState or CutscenePlayingSubState) && ShouldIgnorePlayer()) SwitchToSubState(new PausedSubState(this, playCutscene));
        else if (attackTarget is null or { IsDead: true }) dinoAI.StartPatrolling();
        else if (HasLostTarget) StopAttacking();
        else
        {
            dinoAI.UpdateMovingAnimParameters();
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

    /// <summary>Behind a page the fight waits. Otherwise it may be gone for good, so it lets go of the player and of all that it waits for.</summary>
    public override void OnDisabled()
    {
        bool isHidden = Body.IsAlive && !Body.ActiveSelf && attackTarget is not null;
        if (!isHidden) attackTarget = null;
        SwitchToSubState(isHidden ? new PausedSubState(this, showCutscene: false) : null);
    }

    /// <summary>The player is on foot, where one blow fells him.</summary>
    internal bool IsAgainstWalker => targettedRider is { MountedDino: null };

    internal void WarnWalker()
    {
        if (IsAgainstWalker && StoryPlay.GoesOn && HabitatManager.Instance.InhabitantCount > 0) UIFramework.Instance?.ShowInfo("On foot one blow is enough. Call your dinosaur with R");
    }

    internal CutsceneSequenceManager? Scenes => GameManager.Instance?.cutsceneSequenceManager.Alive();

    /// <summary>Somebody else fights for the player now, because he mounted, dismounted or took another dinosaur; or nobody can see him any more.</summary>
    bool HasLostTarget => DevConsole.PlayerIsInvisible || targettedRider?.CurrentBattleEntity != attackTarget;

    /// <summary>On some routes being seen is the end of the mission, not the beginning of a fight.</summary>
    bool HandleCustomPatrolBehaviour() => dinoAI.customPatrolBehaviour switch
    {
        null => false,
        SneakPatrolBehaviour sneaking => sneaking.sneakSection.Alive() is { CurrentlySneaking: true, movePlayerBackToStartWhenSpotted: true },
        var route => route.PatrolSection.Alive() is { movePlayerBackToStartWhenSpotted: true },
    };
}
