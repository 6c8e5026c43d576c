namespace PexloGames;

/// <summary>Lets the player's character walk to a resource and gather it. Camera and interface are locked meanwhile.</summary>
public sealed class RiderResourceGathering(Rider rider)
{
    const float secondsToGoOn = 3;

    double finishedAt = double.NegativeInfinity;

    /// <summary>Gives the view back a little after the last piece of ore.</summary>
    Routine? freeing;

    /// <summary>True for a moment after a piece: whoever presses the button then wants the next one.</summary>
    public bool IsAboutToGoOn => Time.SinceStart - finishedAt < secondsToGoOn;

    TargetActionAI targetActionAI => rider.targetActionAI;
    JoyPawn joyPawn => rider.joyPawn;
    Animator riderAnim => rider.riderAnim;

    public void GoGatherResource(CraftingResource resource)
    {
        if (targetActionAI.performingAction && !resource.PerformingGather) return;
        if (resource.IsResting)
        {
            resource.AfterRest = () => GoGatherResource(resource);
            return;
        }

        if (resource.PerformingGather) PerformResourceGather(resource);
        else targetActionAI.PerformActionOnTargetWhenInRange(joyPawn.animator.Object, resource, resource.Radius, new TargetAction
        {
            actionToPerform = () => PerformResourceGather(resource),
            subActionFinishedCallback = done => resource.OnGatheringFinished.Add(done),
            unsubActionFinishedCallback = done => resource.OnGatheringFinished.Remove(done),
        });
        if (rider.followingDino is not null) rider.waitingMount.MakeRoomFor(resource.Object); // it may have come to rest right there
        rider.TellOfAction(resource);
    }

    /// <summary>Starts gathering. A second call while he is mining continues with the next piece.</summary>
    public void PerformResourceGather(CraftingResource resource)
    {
        if (resource.PerformingGather) resource.queuedGather |= riderAnim.GetBool(AnimationManager.MINING);
        else if (resource.Amount > 0) SetToWork(resource);
    }

    /// <summary>Gathers until the piece is done or the player moves away.</summary>
    void SetToWork(CraftingResource resource)
    {
        bool works = true;
        rider.Stop(freeing); // the next piece may begin before that
        riderAnim.SetBool(AnimationManager.BARE_HANDED, resource.Data.ToolType == ToolType.NULL);
        riderAnim.SetBool(resource.Data.IsOre ? AnimationManager.MINING : AnimationManager.GATHER, true);
        resource.GatherResource();
        rider.Hear(resource.OnGatheringFinished, Stop);
        rider.Hear(targetActionAI.OnFinished, Stop);
        joyPawn.StopMoving();
        rider.After(Wait.EndOfFrame, () =>
        {
            if (works) PlayerScreen.Instance?.DisableNavigation(rider);
        });

        void Stop()
        {
            if (!works) return;

            works = resource.queuedGather = false;
            finishedAt = Time.SinceStart;
            rider.Unhear(resource.OnGatheringFinished, Stop);
            rider.Unhear(targetActionAI.OnFinished, Stop);
            StopMiningAnim(resource);
        }
    }

    void StopMiningAnim(CraftingResource resource)
    {
        if (!rider.IsAlive) return;

        if (resource.Data.IsOre)
        {
            riderAnim.SetBool(AnimationManager.MINING, false);
            freeing = rider.After(Wait.Seconds(riderAnim.GetLengthOfClip(AnimationManager.MINING_END_STRING) / 2), FreeView);
        }
        else
        {
            riderAnim.SetBool(AnimationManager.GATHER, false);
            FreeView();
        }
    }

    void FreeView() => PlayerScreen.Instance?.EnableNavigation(true, rider);
}
