namespace PexloGames;

/// <summary>
/// Tells a rider to get off beside what nobody does from the saddle. For something to gather it is his target instead, and lets him get
/// off with the main button: where the story leads him to it, or where he stops beside it and has nothing else to do.
/// </summary>
public sealed partial class WorkOnFoot : Component, ITargettable
{
    /// <summary>From the mount's skin.</summary>
    const float beside = 6, besideAnimal = 12;

    /// <summary>Beyond the sight of one that keeps watch. A fast mount needs some of it to stop.</summary>
    const float outOfSight = 20;

    const float slow = 0.5f;

    static readonly LayerMask resources = LayerMask.Of("Resource");

    readonly Action getOff;

    Collider[] around = new Collider[4];
    QuestObjective? told;

    public WorkOnFoot() => getOff = GetOff;

    public bool IsTargettable => true;
    public bool IsTargetted { get; private set; }
    public Action? TargettableActionOnPressed => getOff;
    public string ActionSprite => "dismount";
    public Action? OnTargetLost { get; set; }

    /// <summary>What he would gather. It stays the same as long as it is beside him.</summary>
    public SceneObject Transform => thing ?? Object;
    SceneObject? thing { get => field.Alive(); set; }

    static ProgressQuestController? Story => OversightModel.Instance.Alive()?.StoryQuestController.Alive();

    /// <summary>Where the arrows lead.</summary>
    static SceneObject? Goal => Story?.drawNavPath.Alive() is { IsDrawing: true, Target: { } goal } ? goal : null;

    /// <summary>The answer to who asks for it from the saddle.</summary>
    public static void TellToGetOff() => Tell.Player(GetOffToGather, isDone: static () => !IsRiding);

    static string GetOffToGather => Game.LocalRider is { PlayingAsDino: true } ? "Dinosaurs can't gather. Stop beside it, and get off with {Act}"
        : "Get off with {Mount}: you can't gather from the saddle";

    static bool IsRiding => Game.LocalRider is { MountedDino: not null, isInTransition: false };

    public bool CanTarget(SceneObject targetter) => thing is not null;
    public Deed DeedFor(Rider by) => thing is null ? Deed.None : Deed.GetOff;
    public void Target(SceneObject targeter) => IsTargetted = true;
    public void EndTargetting()
    {
        IsTargetted = false;
        thing = null;
    }

    /// <summary>True if he is to get off here. Then it is his target.</summary>
    /// <param name="isAlone">Nothing else is near on which he could act.</param>
    public bool IsFor(Rider rider, bool isAlone)
    {
        bool isFree = OwnMount.CanWorkOnFoot && !rider.IsFighting && GameCamera.Instance is not { ShowsFight: true };
        if (thing is { } known && (!isFree || !IsBeside(rider, known) || !isAlone && known != Goal)) thing = null;
        else if (thing is null && isFree)
            thing = Goal is { } goal && IsBeside(rider, goal) ? goal : isAlone && rider.joyPawn.Speed < slow ? NearestTo(rider) : null;
        return thing is not null;
    }

    /// <summary>
    /// For a rider who wants to gather while he rides past, and for a walker who wants to fight, or to tame what can't be tamed now. A click on it tells him
    /// the same.
    /// </summary>
    public string? WhyNothing(Rider rider)
    {
        if (rider.IsFighting)
        {
            if (rider.MountedDino is not null) return RiderAbilityPerforming.WhyNobody(rider);
            if (rider.CurrentBattleEntity.NearestTargetter.Alive()?.Get<ITargettable>()?.WhyNot(rider) is { } danger) return danger;
        }
        else if (OwnMount.CanWorkOnFoot && NearestTo(rider) is not null) return GetOffToGather;
        else if (StoryPlay.GoesOn && Story?.QuestsModel?.PresentQuest is BattleQuest { Advice: { } words }) return words;

        return rider.riderTargettingController.currentTargetFinder?.WhyNothing(rider)
            ?? (rider.MountedDino is null ? "Nothing is near enough for that" : RiderAbilityPerforming.WhyNobody(rider));
    }

    SceneObject? NearestTo(Rider rider)
    {
        const float longestMount = 8;

        SceneObject? nearest = null;
        float least = beside;
        int count = PhysicsExtensions.OverlapSphereNonAllocExtend(rider.Object.Position, beside + longestMount, ref around, resources);
        for (int i = 0; i < count; i++)
        {
            var near = around[i].Object;
            float distance = DistanceTo(near, rider);
            if (distance < least && IsBeside(rider, near)) (nearest, least) = (near, distance);
        }
        return nearest;
    }

    protected override void Tick()
    {
        if (Game.LocalRider is not { MountedDino: not null } rider || Goal is not { } goal || Story?.QuestsModel?.PresentQuest is not { } quest || quest == told) return;
        if (!OwnMount.CanWorkOnFoot || !PlayerScreen.IsPlayerFree || TutorialManager.Instance is { tutorialIsRunning: true }) return;

        if (IsBeside(rider, goal)) Advise(GetOffToGather);
        else if (!OwnMount.CanDismount || quest is TameQuest && IsOfOther(quest, goal)) return; // the arrows still lead to the one he has just beaten
        else if (quest is TameQuest && AdviceBefore(goal, DistanceTo(goal, rider)) is { } advice) Advise(advice);
        else return;
        told = quest;
    }

    static bool IsOfOther(QuestObjective quest, SceneObject animal) => animal.Get<Dino>() is { QuestForDino: { } own } && own != quest;

    static void Advise(string words) => Tell.News(words, isStillNew: static () => IsRiding);

    /// <summary>What a rider has to know before he is closer to a wild dinosaur. Of one that would attack him he has to know it from afar.</summary>
    static string? AdviceBefore(SceneObject animal, float distance)
    {
        float? sightSquared = animal.Get<Dino>() is { AI: { customPatrolBehaviour: not null } watcher } ? watcher.detectionDistanceSqrd
            : animal.Get<ThreatCreatureProperties>() is { questCreature: true, isMeek: false } mood ? mood.ReactDistanceSqrd : null;
        if (sightSquared is { } squared)
            return distance < MathF.Sqrt(squared) + outOfSight ? "Get off with {Mount} before it sees you, and sneak with {Sneak}" : null;
        return distance < besideAnimal && animal.Get<TargettableDino>() is not null ? "Get off with {Mount}: wild dinosaurs are tamed on foot" : null;
    }

    static bool IsBeside(Rider rider, SceneObject thing) =>
        thing is { IsActive: true } && thing.Get<CraftingResource>() is { Amount: > 0 } && DistanceTo(thing, rider) < beside;

    static float DistanceTo(SceneObject thing, Rider rider) => Footprint.Of(rider.MountedDino?.Object ?? rider.Object).ReachFrom(thing.Position);

    /// <summary>Not if he still holds the button for something else.</summary>
    static void GetOff()
    {
        if (ActionButton.IsAsked) OwnMount.GetOff(Game.LocalRider);
    }
}
