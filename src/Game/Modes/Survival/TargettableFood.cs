namespace PexloGames;

/// <summary>
/// Food that the main button leads to once a survivor is rather hungry than thirsty, however far away the nearest lies. Touching it is enough.
/// </summary>
public sealed class TargettableFood : Component, ITargettable
{
    const float reach = 0.5f; // the touch comes first

    /// <summary>Whoever did not get there is led to other food until he has gone so far.</summary>
    const float elsewhere = 15;

    /// <summary>Of all that it can drink. At the bank a dinosaur drinks so much before it goes.</summary>
    const float quenched = 0.9f;

    static readonly PerGame<List<TargettableFood>> all = new(() => []);

    readonly Action eat;

    SurvivalResourcePickup pickup = null!;
    Vector3 gaveUpAt = new(float.PositiveInfinity);
    Rider? eater { get => field.Alive(); set; }

    public TargettableFood() => eat = WalkThere;

    public bool IsTargettable => true;
    public bool IsTargetted { get; private set; }
    public bool RequiresFacing => false;
    public int PriorityIndex => -9998; // just above water
    public Action? TargettableActionOnPressed { get; private set; }
    public string ActionSprite => "meat";
    public Action? OnTargetLost { get; set; }
    public bool greyOutButton { get; set; }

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

    /// <summary>Whether the rider needs food more than water.</summary>
    public static bool ComesBeforeWater(Rider rider) =>
        rider.CurrentBattleEntity.Alive()?.SurvivalPlayer?.thirstResource is { } thirst && thirst.Value > thirst.Max * quenched && NearestFor(rider) is not null;

    public bool CanTarget(SceneObject targetter) => targetter.Get<Rider>() is { } rider && IsWantedBy(rider);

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

    protected override void OnDestroyed() => all.Value.Remove(this);

    /// <summary>Whether the rider is hungry enough that nothing would be wasted.</summary>
    bool IsWantedBy(Rider rider) =>
        NetworkRoomInfo.IsSurvivalRoom && rider.CurrentBattleEntity.Alive() is { InCombat: false, SurvivalPlayer: { } survivor }
        && Vector3.Distance(gaveUpAt, rider.Object.Position) > elsewhere
        && survivor.hungerResource is var hunger && hunger.Value + pickup.amountToAdd <= hunger.Max && hunger.Value < survivor.thirstResource.Value;

    void WalkThere()
    {
        if (eater is not { targetActionAI: { HasTarget: false } way } rider) return;

        way.PerformActionOnTargetWhenInRange(rider.joyPawn.animator.Object, this, reach, new TargetAction { actionToPerform = way.Cancel });
        way.OnFinished += GiveUp;

        void GiveUp()
        {
            way.OnFinished -= GiveUp;
            gaveUpAt = rider.Object.Position;
        }
    }
}
