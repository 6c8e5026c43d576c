/*
 * Shows or hides a name sign by the distance between the object that its follower tracks and the
 * dinosaur. OnEnabled sets the state outright, Tick changes it when the range test flips, and both
 * go through FollowTargetEnabled, which switches the follower and the children of its object
 * together. While currentlyEnabled is false, none of the three callbacks touches the sign.
 */
namespace PexloGames;

/// <summary>Shows a name only while its owner is near the dinosaur that the camera follows.</summary>
public sealed class DisableOutsideRange : Component
{
    public float enableDistance = 14;

    /// <summary>False if the name should not be changed.</summary>
    public bool currentlyEnabled = true;

    UIFollowTarget? followTarget;
    bool followTargetEnabled = true;

    /// <summary>
    /// An object set from outside wins while it is alive; otherwise the local rider's current
    /// dinosaur is looked up on each read.
    /// </summary>
    public SceneObject? POVHorseTransform { get => field.Alive() ?? Game.LocalRider?.MountedDino?.Object; set; }

    public bool FollowTargetEnabled
    {
        get => followTargetEnabled;
        set
        {
            followTargetEnabled = value;
            if (Follower is not { } follower) return;

            foreach (var child in follower.Object.Children) child.ActiveSelf = value;
            follower.Enabled = value;
        }
    }

    UIFollowTarget? Follower => followTarget.Alive() ?? (followTarget = Object.Get<UIFollowTarget>());

    bool IsWithin(SceneObject dino, SceneObject bearer) => Vector3.Distance(dino.Position, bearer.Position) <= enableDistance;

    protected override void OnEnabled()
    {
        if (!currentlyEnabled || POVHorseTransform is not { } dino || Follower?.target.Alive() is not { } bearer) return;

        FollowTargetEnabled = IsWithin(dino, bearer);
    }

    protected override void Tick()
    {
        if (!currentlyEnabled) return;

        // A sign whose bearer is gone destroys its own object, and without a dinosaur to measure
        // from it is shown. With a distance of 14, exactly 14 still counts as near.
        if (Follower?.target.Alive() is not { } bearer) Objects.Destroy(Object);
        else if (POVHorseTransform is not { } dino) FollowTargetEnabled = true;
        else if (IsWithin(dino, bearer) != followTargetEnabled) FollowTargetEnabled = !followTargetEnabled;
    }

    protected override void OnDisabled()
    {
        if (!currentlyEnabled || Follower is not { } follower) return;

        if (follower.IsVisible) FollowTargetEnabled = true;
        else follower.Enabled = true;
    }
}
