
/// <summary>60 riders that pass from walking to running, with their feet on goals.</summary>
static class AnimationBench
{
    const int characters = 60;

    /// <summary>
    /// The cost of the animators is a difference: the best frame with them on, less the best frame
    /// of the same herd with them off. The bytes are those of the whole first frame, with nothing
    /// taken off.
    /// </summary>
    public static void Run()
    {
        var setup = new GameSetup { Content = new ContentFolder("content"), Code = [typeof(Game).Assembly], WaitForBackground = true };
        using var _ = new RunningGame(setup).Enter();
        var herd = Enumerable.Range(0, characters).Select(i => NewCharacter(i)).ToArray();
        foreach (var one in herd)
            one.Reaching.Add(static one =>
            {
                (one[Limb.LeftFoot].Position, one[Limb.LeftFoot].PositionWeight) = (one.Object.Position + new Vector3(-0.1f, 0.2f, 0), 1);
                (one[Limb.RightFoot].Position, one[Limb.RightFoot].PositionWeight) = (one.Object.Position + new Vector3(0.1f, 0.2f, 0), 1);
            });

        var (micro, bytes) = Timing.Best(GameLoop.RunFrame);
        // Only the animators stop. Their objects stay in the scene, so what they cost by
        // themselves is in both measurements and cancels out.
        foreach (var one in herd) one.Enabled = false;
        var (still, _) = Timing.Best(GameLoop.RunFrame);
        double maths = Timing.Best(BareMaths()).Micro;
        Console.WriteLine($"{characters} characters, two clips mixed and both feet on goals: {micro - still:0} µs, {bytes} bytes a frame (to reach: 1000 µs, 0 bytes); the bare maths of as many joints {maths:0} µs");
    }

    /// <summary>Three blends and one step into the model's space for each joint.</summary>
    static Action BareMaths()
    {
        var turns = Enumerable.Range(0, characters * 20).Select(i => Quaternion.CreateFromYawPitchRoll(i, 1, 2)).ToArray();
        var places = new Vector3[turns.Length];
        return () =>
        {
            // Each place builds on the one before, so the loop starts at 1 and places[0] stays
            // zero. Halving the last place keeps the sum shorter than 2, however long the chain.
            for (int i = 1; i < turns.Length; i++)
            {
                var mixed = Quaternion.Lerp(Quaternion.Lerp(turns[i], turns[i - 1], 0.3f), Quaternion.Lerp(turns[i], turns[i - 1], 0.6f), 0.5f);
                places[i] = places[i - 1] * 0.5f + Vector3.Transform(Vector3.UnitY, turns[i - 1] * mixed);
            }
        };
    }

    static Animator NewCharacter(int i)
    {
        // The object stays inactive until model and controller are set, so the animator never
        // becomes active without them. The speed is set only after that.
        var o = new SceneObject("Rider " + i) { ActiveSelf = false };
        var animator = o.Add<Animator>();
        animator.model = ModelFile.Load("people/Man");
        animator.controller = Assets.Load<AnimatorController>("animation/Rider");
        o.ActiveSelf = true;
        animator.SetFloat("velY", 2.5f);
        return animator;
    }
}
