namespace PexloGames;

/// <summary>An injured dinosaur of a quest. It lies in the world until the player gives it the right medicine.</summary>
public sealed partial class InjuredDino : Component, ITargettable, ITargetData
{
    const float secondsToStay = 10, overlayOffset = 5.5f;

    static readonly PerGame<List<InjuredDino>> all = new(() => []);

    public float radius = 5, maxTargetDistance = 10;
    public string actionSprite = "medkit_B";
    public bool useSmallSprite;

    Animator? animator;

    /// <summary>Raised once, when the dinosaur got its medicine.</summary>
    public Signal<HealQuest> DinoHealed { get; } = new();

    /// <summary>All injured dinosaurs in the game.</summary>
    public static IReadOnlyList<InjuredDino> All => all.Value;

    /// <summary>True while the player is with one that needs his help.</summary>
    public static bool IsWithPlayer => Game.LocalRider?.riderTargettingController.Alive()?.currentTargettable is InjuredDino { IsTargettable: true };

    UIFollowTarget? healButton { get => field.Alive(); set; }

    public HealQuest quest { get; private set; } = null!;
    public bool IsTargettable { get; private set; } = true;
    public bool IsTargetted { get; private set; }
    public Action? TargettableActionOnPressed { get; private set; }
    public Action? OnTargetLost { get; set; }
    public string ActionSprite => actionSprite;
    public bool UseSmallSprite => useSmallSprite;
    public int PriorityIndex { get; set; }
    public float Radius => radius;
    public float MaxTargetDistance => maxTargetDistance;

    public void Initialise(HealQuest healQuest)
    {
        quest = healQuest;
        if (healQuest.RequiredMedicine.Keys.FirstOrDefault() is { } medicine) actionSprite = medicine.SpriteName; // as on its sign
        animator = Object.Get<Animator>();
        animator.Alive()?.SetBool(AnimationManager.INJURED, true);
        (Object.Get<NavObstacle>() ?? Object.Add<NavObstacle>()).Enabled = true;
        Object.Get<Collider>()?.isTrigger = false;
        CreateInteractButton();
    }

    /// <summary>Creates the sign that shows from a distance which medicine is needed.</summary>
    public void CreateInteractButton()
    {
        healButton = MainSceneUIManager.Instance?.uiOverlayDisplayer?.SpawnUIOverlayForTransform(Object, Assets.Template("HealButtonParent")!, null,
            overlayOffset);
        if (healButton?.Object.Get<UseIngredientsButton>() is not { } sign) return;

        sign.SetIngredients(quest.RequiredMedicine);
        sign.Object.GetBelow<Button>(alsoInactive: true)?.Clicks.Add(HealDino);
    }

    public void Target(SceneObject targeter)
    {
        IsTargetted = true;
        TargettableActionOnPressed = Treat;
    }
    public void EndTargetting() => IsTargetted = false;

    /// <summary>The player can heal it only from nearby.</summary>
    public bool CanTarget(SceneObject targetter) =>
        Vector3.Distance(targetter.Position, Object.Position) < MaxTargetDistance + Radius && TaskGoods.CanHandOver;
    public string? WhyNot(Rider by) => IsTargettable ? TaskGoods.WhyNot : null;

    public void HealDino()
    {
        if (IsTargettable) TaskGoods.HandOver(quest.RequiredMedicine, RescueDino);
    }

    /// <summary>Not if the player still holds the button for something else.</summary>
    void Treat()
    {
        if (ActionButton.IsAsked) HealDino();
    }

    void RescueDino()
    {
        if (!IsTargettable) return;

        IsTargettable = false;
        animator.Alive()?.SetBool(AnimationManager.INJURED, false);
        Objects.Destroy(Object, secondsToStay);
        WalkOff();
        RemoveButton();
        DinoHealed.Raise(quest);
        OnTargetLost?.Invoke();
        Debug.Log("Quest dino rescued.");
    }

    protected override void OnCreated() => all.Value.Add(this);

    protected override void OnDestroyed()
    {
        all.Value.Remove(this);
        RemoveButton();
    }

    void RemoveButton() => MainSceneUIManager.Instance?.uiOverlayDisplayer?.DestroyUIOverlay(healButton);

    /// <summary>The healed dinosaur gets up and trots away. What can still be seen of it in the end disappears in the distance.</summary>
    void WalkOff()
    {
        Object.Get<NavObstacle>()?.Enabled = false;
        Object.Add<Departure>();
        Start(Dither.Vanish(Object, secondsToStay));
    }
}
