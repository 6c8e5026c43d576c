namespace PexloGames;

/// <summary>
/// Lets the main button lead a player in survival to the nearest food, at any distance, if he needs food more than water, or no water is near.
/// Touching the food is enough to eat it.
/// </summary>
public sealed partial class TargettableFood : Component, ITargettable
{
    const float reach = 0.5f; // a pickup is taken by touch, before the dinosaur gets this near

    /// <summary>If the way was interrupted, this food is not offered again until the player has moved so far.</summary>
    const float distanceToForget = 15;

    /// <summary>A dinosaur with more than this share of its water looks for food instead. If it starves, half is enough.</summary>
    const float quenchedShare = 0.9f, quenchedShareOfStarving = 0.5f, starvingShare = 0.25f;

    static readonly PerGame<List<TargettableFood>> all = new(() => []);

    readonly Action eat;

    SurvivalResourcePickup pickup = null!;
    Vector3 gaveUpAt = new(float.PositiveInfinity);
    Rider? eater { get => field.Alive(); set; }

    /// <summary>Who is on his way to it.</summary>
    Rider? walker { get => field.Alive(); set; }

    public TargettableFood() => eat = WalkThere;

    public bool IsTargettable => true;
    public bool IsTargetted { get; private set; }
    public bool RequiresFacing => false;
    public int PriorityIndex => -9998; // just above that of water
    public Action? TargettableActionOnPressed { get; private set; }
    public string ActionSprite => "meat";
    public Action? OnTargetLost { get; set; }

    public static TargettableFood? NearestFor(Rider rider)
    {
        TargettableFood? nearest = null;
        float least = float.PositiveInfinity;
        foreach (var food in all.Value)
        {
            float distance = Vector3.DistanceSquared(food.Object.Position, rider.Object.Position);
            if (distance < least && food.IsWantedBy(rider)) (nearest, least) = (food, distance);
        }
        return nearest;
    }

    /// <summary>True if the player needs food more than water.</summary>
    public static bool ComesBeforeWater(Rider rider)
    {
        if (rider.CurrentBattleEntity.Alive()?.SurvivalPlayer is not { hungerResource: var hunger, thirstResource: var thirst }) return false;

        float enough = hunger.Value < hunger.Max * starvingShare ? quenchedShareOfStarving : quenchedShare;
        return thirst.Value > thirst.Max * enough && NearestFor(rider) is not null;
    }

    public bool CanTarget(SceneObject targetter) => targetter.Get<Rider>() is { } rider && IsWantedBy(rider);
    public string? WhyNot(Rider by) => AnswerTo(by).WhyNot;

    /// <summary>Whoever has turned away from it and then clicks it wants it after all.</summary>
    public void OfferAgain() => gaveUpAt = new(float.PositiveInfinity);

    public void Target(SceneObject targeter)
    {
        eater = targeter.Get<Rider>();
        TargettableActionOnPressed = eat;
        IsTargetted = true;
    }

    public void EndTargetting() => IsTargetted = false;

    protected override void OnCreated()
    {
        pickup = Object.Get<SurvivalResourcePickup>()!;
        all.Value.Add(this);
    }

    protected override void OnDestroyed()
    {
        all.Value.Remove(this);
        if (walker is { } rider) LeadToNext(rider);
    }

    /// <summary>When another player becomes master, all food is laid out anew at the same places: whoever is on his way to some goes on to what lies there then.</summary>
    void LeadToNext(Rider rider)
    {
        const float secondsToWait = 3;

        var (place, way) = (Object.Position, rider.targetActionAI);
        double end = Time.SinceStart + secondsToWait;
        rider.After(Wait.Until(() => Time.SinceStart > end || Next() is not null && !(way.HasTarget && way.target is null)), () =>
        {
            if (rider is { IsFighting: false, joyPawn.IsSteered: false }) Next()?.Lead(rider);
        });

        TargettableFood? Next() => all.Value.Find(food => Vector3.Distance(food.Object.Position, place) < reach);
    }

    bool IsWantedBy(Rider rider) => AnswerTo(rider).IsWanted;

    /// <summary>Whether he is led to it, and what he is told if not. Nothing of it is to be wasted.</summary>
    (bool IsWanted, string? WhyNot) AnswerTo(Rider rider)
    {
        if (!NetworkRoomInfo.IsSurvivalRoom || rider.CurrentBattleEntity.Alive()?.SurvivalPlayer is not { hungerResource: var hunger, thirstResource: var thirst })
            return default;
        if (hunger.Value + pickup.amountToAdd > hunger.Max) return (false, "Your dinosaur isn't hungry yet");
        if ((Needs.Peace | Needs.Ground).WhyNot() is { } words) return (false, words);
        if (hunger.Value >= thirst.Value && TargettableWater.IsNear(rider)) return (false, "Your dinosaur needs water more than food");
        if (Vector3.Distance(gaveUpAt, rider.Object.Position) <= distanceToForget) return default;
        return IsCutOffFrom(rider.joyPawn) ? (false, "You can't get there from here") : (true, null);
    }

    bool IsCutOffFrom(JoyPawn walker) =>
        walker is { navAgent: { IsOnMesh: true } agent }
        && !Navigation.CanReach(walker.Object.Position, Object.Position, agent.CreateQueryFilter());

    void WalkThere()
    {
        if (eater is { } rider) Lead(rider);
    }

    void Lead(Rider rider)
    {
        var way = rider.targetActionAI;
        if (way.HasTarget) return;

        way.PerformActionOnTargetWhenInRange(rider.joyPawn.animator.Object, this, reach, new TargetAction { actionToPerform = way.Cancel });
        Hear(way.OnFinished, GiveUp);
        walker = rider;

        void GiveUp()
        {
            Unhear(way.OnFinished, GiveUp);
            gaveUpAt = rider.Object.Position;
            if (IsAlive) walker = null; // otherwise it was taken away
        }
    }
}
