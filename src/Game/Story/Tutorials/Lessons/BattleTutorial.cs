namespace PexloGames;

/// <summary>
/// The first fight as a lesson. The player's dinosaur cannot be defeated, the enemy survives until everything was explained, and
/// spells are locked until their step. All these changes are undone at the end.
/// </summary>
public sealed partial class BattleTutorial : InSceneTutorial
{
    const float DINO_HIT_STEP_COMPLETE_DELAY = 1, DINO_BURST_ATTACK_HIT_STEP_COMPLETE_DELAY = 2, DINO_DEFEATED_STEP_COMPLETE_DELAY = 2;
    const int mountStepIndex = 0, goStepIndex = 1, blockedStepIndex = 8, hitStepIndex = 10;
    const float healthFloor = 0.5f, chargedEnough = 0.95f, firstStamina = 0.1f;
    const float enemyFloor = 0.55f, enemyFloorAtHeavyBlow = 0.15f;
    const float enemyHeldWhileCharging = 5, enemyHeldAfterHeavyHit = 2;
    const float distanceAway = 25, distanceBack = 12;

    /// <summary>So often the player may let go before the ring is full. Then he fights on as he can.</summary>
    const int triesToCharge = 4;

    /// <summary>Several quick presses are one try.</summary>
    const float secondsPerTry = 1;

    /// <summary>Runs in every frame while the player is mounted, because he may begin the lesson on foot.</summary>
    public Calls onPlayerMounted = new();
    public Calls onBasicAttackAssigned = new(), onEnemyDinoTookDamageFirstTime = new(), onEnemyDinoTookBasicAttackDamage = new();
    public Calls onEnemyDinoTookDamageHeavyAttack = new(), onHeavyAttackCast = new();
    public Calls onEnemyDinoDefeated = new();

    /// <summary>Steps that point at the stamina bar of the player's dinosaur.</summary>
    public TutorialUIStep[] stepsToIndicateStaminaBar = [];
    public PointingStep[] stepsToIndicateEnemy = [];
    public WidgetCollider? secondAbilityButtonCollider;

    int leftAt;
    bool isRunning, isAway, hasEnemyDinoTakenDamage, hasLandedHeavyHit, holdsPlayersSpells;

    public BattleEntity? playerDino { get => field.Alive(); private set; }
    public Dino? enemyDino { get => field.Alive(); private set; }

    /// <summary>The enemy whose health is kept up. Before the fight it is the one that the player will probably meet.</summary>
    BattleEntity? heldEnemy { get => field.Alive(); set; }

    static ActionUI? Actions => GameManager.Instance?.riderActionUI.Alive();
    static ActionButton? MainButton => Actions.Alive()?.mainActionButton.Alive();
    static UIDimmer? Dimmer => UIDimmer.instance;

    public override void StartTutorial()
    {
        isRunning = holdsPlayersSpells = true;
        isAway = false;
        leftAt = mountStepIndex;
        hasEnemyDinoTakenDamage = hasLandedHeavyHit = false;
        HealFirstDino();
        Hear(Actions.Alive()?.ActionButtonAssigned, OnActionButtonAssigned);
        AssignPlayerDinoReference();
        playerDino?.Stamina = 0;
        HoldEnemy(BattleEntity.All.FirstOrDefault(static entity => entity is { IsDead: false, Dino: { } dino } && IsForLesson(dino)));
        if (Objects.First<ActiveQuestManager>() is { ActiveQuest.GoToActionDrawsPath: true } guide) guide.PerformGoToForActiveQuest();
        GameManager.Instance?.combatButtonDisabler.DisableButtons(TellWhyNot);
        base.StartTutorial();

        ToggleChargeRing(false);
        BeginBlocking();
        GameManager.Instance?.joypawnInputController.Alive()?.ToggleInput(true);
        PlayerSpawner.instance?.localPlayerJoyPawn?.CanMove = true;
    }

    public override void RaiseTutorialFinished()
    {
        if (isRunning) GiveEverythingBack();
        base.RaiseTutorialFinished();
    }

    [ByName]
    public void DimUI()
    {
        Dimmer.Alive()?.Dim();
        if (playerDino is { } mount) Dimmer.Alive()?.BringPanelToFront(mount.Overlay.panel);
    }

    /// <summary>Fills the stamina for a heavy attack, because the earlier attacks have used it.</summary>
    [ByName]
    public void ReachedBurstAttackChargeStep()
    {
        ToggleChargeRing(true);
        if (playerDino is { } mount) mount.Stamina = MathF.Max(mount.Stamina, EntityStamina.neededForHeavyAttack);
    }

    [ByName] public void LetEnemyFall() => heldEnemy?.LeastHealthShare = 0;

    [ByName] public void StartWaitUntilHeavyAttackCast() => Start(WaitUntilHeavyAttackCast());

    [ByName]
    public void DisableMainActionButton()
    {
        blockButton.Object.ActiveSelf = true;
        MainButton.Alive()?.button.Collider.Enabled = false;
    }

    [ByName] public void EnableMainActionButton() => MainButton.Alive()?.button.Collider.Enabled = true;

    [ByName]
    public void MakeSuperAvailableStep()
    {
        onFinishedCastingBlock.Run();
        holdsPlayersSpells = false;
        MakeSuperAvailable();
        StaminaBar.isInBattleTutorial = false;
    }

    [ByName] public void MakeSuperAvailable() => playerDino?.Spells.FirstOrDefault(static spell => spell.IsSuper).Alive()?.CurrentCooldown = 0;

    [ByName]
    public void MakeAllAbilitiesAvailable()
    {
        foreach (var spell in playerDino?.Spells ?? []) spell.CurrentCooldown = 0;
    }

    [ByName]
    public void AssignPlayerDinoReference()
    {
        if (Game.LocalDinoBattleEntity is not { } mount) return;

        playerDino = mount;
        foreach (var step in stepsToIndicateStaminaBar) step.SetIndicatorTarget(mount.Overlay.Object);
    }

    protected override void Tick()
    {
        if (!isRunning) return;

        FollowPlayer();
        if (heldEnemy is { } enemy) PreventSpells(enemy);
        if (playerDino is not { IsDead: false } mount) return;

        if (holdsPlayersSpells) PreventSpells(mount);
        float least = healthFloor * mount.GetMaxHP();
        if (mount.CurrentHealth < least) mount.Heal(least - mount.CurrentHealth);
    }

    static void TellWhyNot()
    {
        if (!Needs.Peace.RefusePlayer()) Tell.Player("Follow the arrows, and ride up to the Stegosaurus");
    }

    /// <summary>Who gets off, or rides away from his enemy, hears what he has to do first, and then goes on where he was.</summary>
    void FollowPlayer()
    {
        if (Game.LocalRider is not { } rider) return;

        isAway = enemyDino is { } enemy && Vector3.Distance(enemy.Object.Position, rider.Object.Position) > (isAway ? distanceBack : distanceAway);
        bool isRiding = Game.LocalDinoBattleEntity is not null;
        if (isRiding)
        {
            if (heldEnemy is { IsDead: false }) AssignPlayerDinoReference(); // he may come back on another one, or on a new body
            onPlayerMounted.Run();
        }

        int first = rider.MountedDino is null ? mountStepIndex : isAway ? goStepIndex : int.MaxValue;
        if (Step > first && Step is not (blockedStepIndex or hitStepIndex)) // these are over in a moment
        {
            leftAt = Math.Max(leftAt, Step);
            GoTo(first);
        }
        else if (isRiding && !isAway && Step > mountStepIndex)
        {
            if (leftAt > Step) GoTo(leftAt);
            leftAt = mountStepIndex;
        }
    }

    static void HealFirstDino()
    {
        if (HabitatManager.Instance.Alive()?.GetHabitatData(0)?.Characters is not [{ } first, ..]) return;

        first.ResetHealth();
        if (BattleEntity.All.FirstOrDefault(entity => entity.Dino?.dinoBlueprint == first).Alive() is { } living)
            living.Overlay.SetHealthBar(living.CurrentHealth, living.GetMaxHP(), instantly: false);
    }

    /// <summary>Keeps the spells on cooldown. Blocking is a basic ability and stays available.</summary>
    static void PreventSpells(BattleEntity fighter)
    {
        foreach (var spell in fighter.Spells)
            if (!spell.IsBasicAbility) spell.CurrentCooldown = spell.Cooldown;
    }

    void HoldEnemy(BattleEntity? enemy)
    {
        LetEnemyFall();
        heldEnemy = enemy;
        heldEnemy?.ClearTalents();
        heldEnemy?.LeastHealthShare = enemyFloor;
    }

    /// <summary>Others that he meets or fights on his way there teach nothing: they may only graze, or fall before the second lesson.</summary>
    static bool IsForLesson(Dino dino) => dino.QuestForDino is BattleQuest;

    /// <summary>Listens until the main button offers to attack the enemy of the quest.</summary>
    void OnActionButtonAssigned(ITargettable target)
    {
        if (target is not TargettableDino { Dino: var met } || !IsForLesson(met) || Game.LocalDinoBattleEntity is null) return;

        AssignPlayerDinoReference();
        playerDino?.Stamina = firstStamina;
        StaminaBar.isInBattleTutorial = true;
        if (Game.LocalRider is not { } player || target.DeedFor(player) != Deed.Strike || target.Transform.Get<Dino>() is not { battleEntity: { } fighter } enemy) return;

        enemyDino = enemy;
        Hear(fighter.OnHealthChanged, OnEnemyDamaged);
        Hear(fighter.OnDeath, OnEnemyDefeated);
        Unhear(Actions.Alive()?.ActionButtonAssigned, OnActionButtonAssigned);
        HoldEnemy(fighter);
        blockButton.Object.ActiveSelf = false; // mounting shows the button
        foreach (var step in stepsToIndicateEnemy) step.SetIndicatorTarget(TutorialDino.BackOf(enemy));
        DisableButtonsToDeactivate();
        onPlayerMounted.Run();
        onBasicAttackAssigned.Run();
    }

    void OnEnemyDamaged()
    {
        if (playerDino?.BasicAttack is not { IsBusy: true } attack) return;

        // He released the button too early; he may now win without a heavy attack.
        if (!attack.IsHeavy && heldEnemy is { LeastHealthShare: enemyFloorAtHeavyBlow }) LetEnemyFall();
        if (attack.IsHeavy)
        {
            if (hasLandedHeavyHit) return; // only the first heavy hit belongs to a step

            hasLandedHeavyHit = true;
            enemyDino?.battleEntity?.ApplyBuff(Buff.Hit, enemyHeldAfterHeavyHit);
            Later(ReactToHeavyHit, DINO_BURST_ATTACK_HIT_STEP_COMPLETE_DELAY);
        }
        else Later(() =>
        {
            if (hasEnemyDinoTakenDamage) onEnemyDinoTookBasicAttackDamage.Run();
            else
            {
                hasEnemyDinoTakenDamage = true;
                onEnemyDinoTookDamageFirstTime.Run();
            }
        }, DINO_HIT_STEP_COMPLETE_DELAY);
    }

    void ReactToHeavyHit()
    {
        if (playerDino is not { } mount) return; // the hit has ended the fight

        mount.Overlay.DoStaminaBarDelaySpriteFill();
        onEnemyDinoTookDamageHeavyAttack.Run();
        DisableMainActionButton();
        DimUI();
    }

    /// <summary>Ends the tutorial if the enemy falls before the last step.</summary>
    void OnEnemyDefeated(BattleEntity enemy)
    {
        blockButton.Collider.Enabled = true;
        LeaveEnemy();
        playerDino = null;
        Later(() =>
        {
            Dimmer.Alive()?.Undim();
            secondAbilityButtonCollider.Alive()?.Enabled = true;
            onEnemyDinoDefeated.Run();
            if (TutorialManager.Instance is { } manager && manager.currentTutorial == this && manager.currentStep < tutorialSteps.Length - 1)
                manager.EndTutorial(true, true);
        }, DINO_DEFEATED_STEP_COMPLETE_DELAY);
    }

    IEnumerator<Wait> WaitUntilHeavyAttackCast()
    {
        int tries = 0;
        bool wasHeld = false;
        double triedAt = double.NegativeInfinity;
        while (isAway || tries < triesToCharge && MainButton.Alive() is { ButtonChargePercent: <= chargedEnough })
        {
            bool isHeld = MainButton.Alive() is { IsHeld: true };
            MainButton.Alive()?.inHeavyAttackTutorial = !isAway; // on his way he may have to strike others
            if (!isAway)
            {
                // He has no way to hurt his enemy yet, so it leaves him alone as long as it takes. If he rides away, it can give up.
                if (enemyDino?.battleEntity is { } enemy && !enemy.HasBuff(Buff.Hit)) enemy.ApplyBuff(Buff.Hit, enemyHeldWhileCharging);
                if (wasHeld && !isHeld && Time.SinceStart >= triedAt + secondsPerTry)
                {
                    TellWhoLetGo(++tries);
                    triedAt = Time.SinceStart;
                }
            }
            wasHeld = isHeld;
            yield return Wait.NextFrame;
        }

        MainButton.Alive()?.inHeavyAttackTutorial = false;
        heldEnemy?.LeastHealthShare = enemyFloorAtHeavyBlow;
        onHeavyAttackCast.Run();
    }

    static void TellWhoLetGo(int tries) => Tell.Player(tries < triesToCharge
        ? "Not so soon! Hold the button until the ring is full" : "Never mind! Quick blows win too: press and let go");

    void GiveEverythingBack()
    {
        isRunning = false;
        if (playerDino is not null) MakeAllAbilitiesAvailable();
        StopAll();
        Unhear(Actions.Alive()?.ActionButtonAssigned, OnActionButtonAssigned);
        LeaveEnemy();
        GameManager.Instance?.combatButtonDisabler.EnableButtons();
        EnableAllDeactivatedButtons();
        StopBlockButtonIndication();
        Undim();
        ToggleChargeRing(true);
        MainButton.Alive()?.inHeavyAttackTutorial = false;
        StaminaBar.isInBattleTutorial = false;
        blockButton.Object.ActiveSelf = true;
        MakeBlockAvailableAfterSuper();
        LetEnemyFall();
        playerDino = heldEnemy = null;
        enemyDino = null;
    }

    void Undim()
    {
        Dimmer.Alive()?.Undim();
        if (playerDino is { } mount) Dimmer.Alive()?.RestoreDepth(mount.Overlay.panel);
    }

    void LeaveEnemy()
    {
        if (enemyDino?.battleEntity is not { } enemy) return;

        Unhear(enemy.OnHealthChanged, OnEnemyDamaged);
        Unhear(enemy.OnDeath, OnEnemyDefeated);
    }

    void Later(Action action, float seconds) => After(Wait.RealSeconds(seconds), action);

    static void ToggleChargeRing(bool on) => MainButton.Alive()?.chargeFillSprite.Alive()?.Object.ActiveSelf = on;
}
