namespace PexloGames;

/// <summary>The rider goes to what he shall gather and sets to work. Until he is done, the camera and the screen keep still.</summary>
public sealed class RiderResourceGathering(Rider rider)
{
    Action? stopMiningHandler;

    TargetActionAI targetActionAI => rider.targetActionAI;
    JoyPawn joyPawn => rider.joyPawn;
    Animator riderAnim => rider.riderAnim;

    public void GoGatherResource(CraftingResource resource)
    {
        if (targetActionAI.performingAction && !resource.PerformingGather) return;

        if (resource.PerformingGather) PerformResourceGather(resource);
        else targetActionAI.PerformActionOnTargetWhenInRange(joyPawn.animator.Object, resource, resource.Radius, new TargetAction
        {
            actionToPerform = () => PerformResourceGather(resource),
            subActionFinishedCallback = done => resource.OnGatheringFinished += done,
            unsubActionFinishedCallback = done => resource.OnGatheringFinished -= done,
        });
        rider.OnStartActionOnTarget?.Invoke(resource);
    }

    /// <summary>Asked for again while he mines, he goes on with the next piece.</summary>
    public void PerformResourceGather(CraftingResource resource)
    {
        if (resource.PerformingGather) resource.queuedGather |= riderAnim.GetBool(AnimationManager.MINING);
        else if (resource.Amount > 0)
        {
            riderAnim.SetBool(resource.Data.IsOre ? AnimationManager.MINING : AnimationManager.GATHER, true);
            resource.GatherResource();
            stopMiningHandler = () => StopMiningAnim(resource);
            resource.OnGatheringFinished += stopMiningHandler;
            joyPawn.StopMoving();
            rider.PerformActionAtEndOfFrame(() => MainSceneUIManager.Instance?.DisableNavigation());
        }
    }

    public void StopMiningAnim(CraftingResource resource)
    {
        resource.OnGatheringFinished -= stopMiningHandler;
        if (!rider.IsAlive) return;

        if (resource.Data.IsOre)
        {
            riderAnim.SetBool(AnimationManager.MINING, false);
            rider.PerformActionAfterDelay(FreeView, riderAnim.GetLengthOfClip(AnimationManager.MINING_END_STRING) / 2);
        }
        else
        {
            riderAnim.SetBool(AnimationManager.GATHER, false);
            FreeView();
        }
    }

    static void FreeView() => MainSceneUIManager.Instance?.EnableNavigation(true);
}
