namespace PexloGames;

/// <summary>Tells whoever hovers over the goal of his task to come down. From there he sees neither the goal nor arrows.</summary>
public sealed class HighAbove : Component
{
    public const string HowToReachGoal = "Your goal is right below you. Come down with {Descend}";

    /// <summary>How near he is to the goal, seen from above, and how far over it he still reaches it. A place that he has not reached by now lies lower.</summary>
    const float nearGoal = 10, inReach = 8, reachesPlace = 3;

    /// <summary>Whoever only flies past is gone by then.</summary>
    const float secondsBeforeWord = 1.5f;

    DrawNavPath way = null!;
    float hovered;
    bool isTold;

    protected override void OnCreated() => way = Object.Get<DrawNavPath>()!;

    protected override void Tick()
    {
        bool hovers = Hovers;
        hovered = hovers && !IsStillComing ? hovered + Time.Delta : 0;
        isTold &= hovers;
        if (isTold || hovered < secondsBeforeWord || !PlayerScreen.IsPlayerFree) return;

        isTold = true;
        Tell.News(HowToReachGoal, () => Hovers);
    }

    public bool Hovers =>
        StoryPlay.GoesOn && way.IsDrawing && way.Target is { } goal && Game.LocalRider is { joyPawn: { isFlying: true } pawn, IsFighting: false }
            && pawn.Object.Position - goal.Position is var over && over.Y > (IsPlace(goal) ? reachesPlace : inReach) && over.x0z().Length() < nearGoal;

    bool IsStillComing => way.Target is { } goal && Game.LocalRider is { joyPawn: var pawn } && Vector3.Dot(pawn.vel, pawn.Object.Position - goal.Position) < 0;

    static bool IsPlace(SceneObject goal) =>
        OversightModel.Instance.StoryQuestController.QuestsModel?.PresentQuest is ExploreQuest { LacksMount: false } quest && quest.destination.FindIn(Scenes.Active) == goal;
}
