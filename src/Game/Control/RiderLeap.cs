namespace PexloGames;

/// <summary>The jump of the player's mount over a low obstacle: it walks to the start, crouches and jumps in an arc.</summary>
public sealed class RiderLeap(Rider rider)
{
    // Fixed by the animation: the fraction at which the feet leave the ground, and the fraction at which they land.
    const float takeOffShare = 0.35f, landingShare = 0.9f, height = 1.2f;

    static readonly int jumping = Animator.Hash("jumping");

    Action? landed;

    /// <summary>Where he comes down. Null while he does not leap.</summary>
    Vector3? landing;

    public void Over(SceneObject start, SceneObject end)
    {
        if (rider.MountedDino is not { } mount)
        {
            Tell.Player("Your dinosaur could leap over this");
            return;
        }
        if (Needs.Ground.RefusePlayer() || !rider.joyPawn.CanMove) return; // he is stunned, or just getting on or off

        TargetAction leap = null!;
        leap = new()
        {
            actionToPerform = () => rider.Start(Fly(mount, end, leap)),
            subActionFinishedCallback = done => landed += done,
            unsubActionFinishedCallback = done => landed -= done,
        };
        rider.targetActionAI.PerformActionOnTargetWhenInRange(mount.Object, start.Get<JumpStart>() ?? start.Add<JumpStart>(), 0, leap);
    }

    /// <summary>Ends a leap on the ground, before something else moves him.</summary>
    public void Land()
    {
        if (landing is not { } ground) return;

        landing = null;
        rider.joyPawn.Object.Position = ground;
    }

    IEnumerator<Wait> Fly(Dino mount, SceneObject end, TargetAction leap)
    {
        var pawn = rider.joyPawn.Object;
        var (from, turned) = (pawn.Position, pawn.Rotation);
        var to = end.Position;
        if (Navigation.Sample(to, out var ground, 3)) to = ground;
        landing = to;
        var wanted = Turn.Look((to - from) with { Y = 0 });
        float seconds = mount.animator.GetLengthOfClip("JumpMain");
        mount.animator.SetBool(jumping, true);
        for (float passed = 0; passed < seconds && landing is not null && rider.targetActionAI.performingAction && rider.MountedDino == mount; passed += Time.Delta)
        {
            float share = passed / seconds, aloft = Math.Clamp((share - takeOffShare) / (landingShare - takeOffShare), 0, 1);
            leap.isPastReturn = aloft > 0;
            pawn.Rotation = Quaternion.Slerp(turned, wanted, Math.Min(1, share / takeOffShare));
            pawn.Position = Vector3.Lerp(from, to, aloft) + Vector3.UnitY * (height * MathF.Sin(MathF.PI * aloft));
            yield return Wait.NextFrame;
        }
        landing = null;
        mount.Alive()?.animator.SetBool(jumping, false);
        rider.joyPawn.vel = Vector3.Zero;
        landed?.Invoke();
    }
}
