using System.Globalization;

namespace PexloGames;

/// <summary>
/// The display over a fighter: name, level, health, the canisters for taming, and floating numbers. Fighters without one have a <see
/// cref="MockBattleEntityOverlay"/>, so that no caller has to check for null.
/// </summary>
public partial class BattleEntityOverlay : Component
{
    const int inFront = -1, behind = -2;
    const float fillLag = 0.05f, fillSpeed = 2;

    public BarDisplay? healthBar;

    /// <summary>Shows lost health for a moment before it shrinks to the new value.</summary>
    public Sprite? delayFillSprite;
    public Sprite barFill = null!;
    public Sprite? warningIcon;
    public Label characterNameLabel = null!, levelLabel = null!;
    public Panel panel = null!;

    /// <summary>The shares of health at which the bar changes its colour.</summary>
    public float lowThreshold = 0.25f, medThreshold = 0.5f;
    public Colour lowColor = new(1, 0, 0), medColor = new(1, 0.92156863f, 0.015686275f), highColor = new(0, 1, 0);

    /// <summary>The background of the level. Its colour tells whether the fighter is tame, wild or hostile.</summary>
    public Sprite? standingSprite;
    public Colour tamedColor, wildColor, hostileColor;

    public Sprite? rankSpriteBG;
    public Label? rankNumLabel;

    public StaminaBar? staminaBar;
    public BlockingIndicator? blockingIndicator;
    public Template? incomingAttackIndicatorPrefab;
    public FloatingDamageOverlay? damageMessageOverlay;

    /// <summary>Anchored to the end of the health bar.</summary>
    public Anchors? damageOverlayWidget;
    public Vector3 scale = new(1.25f);

    BattleEntity? targetEntity;
    Dino? dino;
    DinoBlueprint? blueprint;
    Colour? nonPvPRankBGColor;
    bool isPvPOverlay;

    public virtual bool IsVisible => panel.alpha > 0;

    /// <summary>True if it is visible at any distance.</summary>
    public virtual bool AlwaysShow
    {
        get => Follower.Alive()?.alwaysShow == true;
        set => Follower.Alive()?.alwaysShow = value;
    }

    /// <summary>The filled share of the health bar.</summary>
    public virtual float BarPercent => healthBar.Alive()?.currentPercentValue ?? 0;

    /// <summary>True while only its level and its health are of interest, because the player fights somebody else.</summary>
    public bool IsBrief
    {
        get => !characterNameLabel.Object.ActiveSelf;
        set
        {
            if (IsBrief == value) return;

            characterNameLabel.Object.ActiveSelf = !value;
            tamingSpriteIcon.Alive()?.Object.Parent?.ActiveSelf = !value;
        }
    }

    UIFollowDistance? Follower => Object.Get<UIFollowDistance>();

    public static BattleEntityOverlay? SpawnOver(BattleEntity fighter, Template prefab)
    {
        if (MainSceneUIManager.Instance?.uiOverlayDisplayer is not { } displayer) return null;

        var follower = displayer.SpawnUIOverlayForTransform(fighter.Object, prefab, null, fighter.overlayYOffset);
        follower.HeightNow = () => fighter.SignHeight;
        follower.alwaysShow = follower.canShowInMainView = false;
        return follower.Object.Get<BattleEntityOverlay>();
    }

    public void Remove()
    {
        if (Object.Get<UIFollowTarget>() is { } follower) MainSceneUIManager.Instance?.uiOverlayDisplayer?.DestroyUIOverlay(follower);
    }

    /// <summary>Called again when the fighter gets a new record.</summary>
    public virtual void Initialize(Dino dino)
    {
        LeaveDino();
        this.dino = dino;
        targetEntity = dino.battleEntity;
        blueprint = dino.dinoBlueprint;
        if (blueprint is not null)
        {
            Hear(blueprint.OnLevelChanged, Blueprint_OnLevelChanged);
            WriteLevel(blueprint.Level);
        }
        characterNameLabel.text = Terms.Say(dino.characterData.Name);
        if (targetEntity.Alive() is { IsInitialised: true } fighter) SetHealthBar(fighter.CurrentHealth, fighter.CurrentStats.TotalHealth, instantly: true);
        SendPanelToBack();
        Object.LocalScale = scale;
        nonPvPRankBGColor ??= rankSpriteBG.Alive()?.Colour;
        SetAsPvPOverlay(NetworkRoomInfo.IsPvPRoom && dino.Object.Get<NetView>() is not null);
        ShowStanding();
        ShowCanisters(false);
        if (dino.Object.IsActive) dino.After(Wait.NextFrame, () => Listen(dino)); // a page may hide this one meanwhile
    }

    public virtual void SetHealthBar(float current, float total, bool instantly)
    {
        float share = total > 0 ? Math.Clamp(current / total, 0, 1) : 0;
        if (healthBar.Alive() is not { } bar) Debug.LogError("HEALTH BAR MISSING!", Object);
        else if (instantly)
        {
            bar.UpdateDisplayQuick(Math.Clamp(current, 0, MathF.Max(0, total)), total);
            delayFillSprite.Alive()?.fillAmount = share;
            ShowHealth(share);
            return;
        }
        else
        {
            TellChange((int)MathF.Round((share - bar.currentPercentValue) * total));
            if (current < total) bar.UpdateDisplayQuick(current, total);
            else bar.UpdateDisplay(current, total);
            ShowHealth(share);
        }
        if (isPvPOverlay) SetRankBGColour();
    }

    public virtual void ToggleVisibility(bool isVisible)
    {
        panel.alpha = isVisible ? 1 : 0;
        if (isVisible) MakeVisible();
    }

    /// <summary>While all signs are hidden, it comes back with them.</summary>
    public virtual void Switch(bool on) => UIOverlayDisplayer.Switch(Object, on);

    public void MakeVisible()
    {
        Follower.Alive()?.MakeVisible();
        HideSurvivalPointsUI();
    }

    /// <summary>Draws it in front of all others.</summary>
    public virtual void SetOverlayToTop()
    {
        foreach (var entity in BattleEntity.All) entity.Overlay.SendPanelToBack();
        panel.depth = inFront;
    }

    public virtual void SendPanelToBack() => panel.depth = behind;

    public virtual void SetAsPvPOverlay(string playerName, int rank)
    {
        tamingSpriteBG.Alive()?.Enabled = false;
        AlwaysShow = false;
        SetAsPvPOverlay(true);
        rankNumLabel.Alive()?.text = rank.ToString(CultureInfo.InvariantCulture);
        characterNameLabel.text = playerName;
    }

    public virtual void SetAsPvPOverlay(bool pvp)
    {
        isPvPOverlay = pvp;
        rankSpriteBG.Alive()?.Enabled = pvp;
        rankNumLabel.Alive()?.Enabled = pvp;
        SetRankBGColour();
    }

    public void SetRankBGColour()
    {
        if (rankSpriteBG.Alive() is not { } badge) return;

        var side = isPvPOverlay && targetEntity.Alive() is { } entity ? TeamPvPManager.Instance?.TeamData.GetValueOrDefault(entity.Team) : null;
        badge.Colour = side?.Color ?? nonPvPRankBGColor ?? badge.Colour; // also after a match, when he has no team any more
    }

    public virtual void SetDinoLabelAsSpeciesName(Species dinoSpecies)
    {
        characterNameLabel.text = Terms.Say(dino.Alive()?.characterData.Name ?? dinoSpecies.ToString()); // one species can have several kinds
        SetAsPvPOverlay(false);
    }

    public virtual void Blueprint_OnLevelChanged(OnLevelChangedData data) => WriteLevel(data.newLevel);

    public virtual void SpawnMessageOverlay(string message, Colour colour, float scale) =>
        damageMessageOverlay.Alive()?.SpawnMessage(Terms.Translation(message) ?? message, colour, scale);

    /// <summary>Only for the player's own dinosaur.</summary>
    public virtual void ShowAndInitStaminaBar(BattleEntity entity)
    {
        if (!entity.IsLocalPlayer) return;

        staminaBar.Alive()?.Initialize(entity);
        ToggleVisibility(true);
    }

    public virtual void DoStaminaBarDelaySpriteFill() => staminaBar.Alive()?.DoDelaySpriteDepleteAnimation();
    public virtual void DoStaminaBarSpriteFill() => staminaBar.Alive()?.DoFillSpriteAnimation();

    /// <summary>Called if there is not enough stamina for an attack.</summary>
    public void FlashStaminaBarRed()
    {
        if (IsVisible && staminaBar.Alive() is { Object.IsActive: true } bar) bar.DoFlashRed();
    }

    public void SpawnStaminaIncreaseGlowParticles()
    {
        if (IsVisible) staminaBar.Alive()?.SpawnFlashParticles();
    }

    /// <summary>Shows the warning over the part of the attacker's body that will hit.</summary>
    public virtual void InitializeIncomingAttackIndicator(SceneObject target, BlockingDecorator attackerBlocking)
    {
        if (incomingAttackIndicatorPrefab is null) return;

        incomingAttackIndicatorInstance ??= Interface.AddChild(Object.Parent!, incomingAttackIndicatorPrefab).Get<IncomingAttackIndicator>();
        incomingAttackIndicatorInstance?.Initialize(target, attackerBlocking);
    }

    public void HideSurvivalPointsUI() => Object.Get<SurvivalPointsUI>()?.SetVisible(false);

    protected override void OnCreated() => HideSurvivalPointsUI();

    protected override void Tick()
    {
        if (delayFillSprite.Alive() is { } trail) trail.fillAmount += (BarPercent - fillLag - trail.fillAmount) * fillSpeed * Delta;
    }

    protected override void OnDestroyed() => Objects.Destroy(incomingAttackIndicatorInstance?.Object);

    IncomingAttackIndicator? incomingAttackIndicatorInstance { get => field.Alive(); set; }

    void WriteLevel(int level) => levelLabel.text = Terms.Say("LVL {LEVEL}", ("LEVEL", level));

    /// <summary>Shows a number for damage or healing, or a word if the attack was blocked.</summary>
    void TellChange(int delta)
    {
        if (damageMessageOverlay.Alive() is not { } words) return;

        if (targetEntity.Alive()?.LastAttackedBy.Alive()?.BasicAttack is { IsBusy: true, WasBlocked: true })
        {
            string blocked = Terms.Say("Blocked");
            if (delta >= 0)
                words.SpawnMessage(delta == 0 ? blocked : $"{blocked}: {Terms.Number(delta)}", new Colour(1, 0, 1), 1);
        }
        else if (delta != 0 && words.ShouldShow())
        {
            if (delta > 0) words.SpawnHeal(delta);
            else words.SpawnDamage(delta, "");
        }
    }

    void ShowHealth(float share)
    {
        bool isLow = share <= lowThreshold;
        var colour = isLow ? lowColor : share <= medThreshold ? medColor : highColor;
        barFill.Colour = colour.WithAlpha(barFill.Colour.A);
        warningIcon.Alive()?.Enabled = isLow;
        if (damageOverlayWidget.Alive() is not { } lost) return;

        lost.left.relative = share;
        lost.Place();
    }

    /// <summary>Called one frame after the dinosaur was created, when its AI and the taming rules exist.</summary>
    void Listen(Dino newcomer)
    {
        if (!IsAlive || newcomer != dino || !dino.IsAlive) return;

        Hear(dino.AI?.StateChanged, HandleStateChange);
        ChooseCanister(dino);
    }

    void HandleStateChange(DinoAIState state)
    {
        UpdateRequiredCanistersLabel();
        ShowStanding();
    }

    void ShowStanding() =>
        standingSprite.Alive()?.Colour = dino.Alive() is not { IsCaptured: false } wild ? tamedColor : wild.AI?.aiState == DinoAIState.Attacking
            ? hostileColor : wildColor;

    void LeaveDino()
    {
        Unhear(blueprint?.OnLevelChanged, Blueprint_OnLevelChanged);
        Unhear(reqCanister?.SupplyAmountChanged, HandleCanisterAmountChanged);
        Unhear(dino.Alive()?.AI?.StateChanged, HandleStateChange);
        (dino, blueprint, reqCanister) = (null, null, null);
    }
}
