/*
 * Turns the clips written for one creature into recorded poses. All walks through the clips that
 * fit the rig; for each, Bake lets ClipMotion fill the shared controls, the one PoseSolver pose
 * the creature, and copies the joints of every frame. A clip that begins or ends in another has
 * that other baked on demand and is blended into its first frame. The constructor measures the bow
 * before any clip is baked, because that reach is kept in the rig and scales the Bow control.
 */
namespace Modeller.Creatures;

/// <summary>Plays written clips on one creature and records every frame.</summary>
sealed class ClipBaker
{
    readonly Rig rig;
    readonly List<ClipDescription> clips;
    readonly PoseSolver solver;
    readonly Controls controls = new();
    readonly Dictionary<string, BakedClip> baked = [];

    public ClipBaker(Rig rig, ClipBook book)
    {
        this.rig = rig;
        clips = [.. book.For(rig)];
        solver = new(rig);
        if (!rig.IsHuman) FindBow();
    }

    public IEnumerable<BakedClip> All()
    {
        foreach (var clip in clips)
        {
            yield return Bake(clip);
            // The second Bake only fetches the stored clip, so the mirror is made from the
            // finished frames, joins included.
            if (clip.Mirror != null) yield return Bake(clip).Mirrored(rig.Skeleton, clip.Mirror);
        }
    }

    // Past a right angle the mouth rises again, so the search goes up from nothing and takes the first touch.
    void FindBow()
    {
        var bow = new Controls();
        bow[Control.Bow] = Vector3.UnitX;
        // The reach found here is what a Bow of 1 means for this rig. With a hip at 2 the search
        // stops once the muzzle is lower than .15; without a touch it ends near 3.
        for (rig.BowReach = 0; rig.BowReach < 3; rig.BowReach += .02f)
        {
            solver.Solve(bow, null, 0);
            if (solver.Pose.Move(rig.Muzzle, rig.Skull).Y < .075f * rig.Height) return;
        }
    }

    BakedClip Bake(ClipDescription clip)
    {
        if (baked.TryGetValue(clip.Name, out var done)) return done;

        var motion = new ClipMotion(clip, rig);
        // Both ends count, so 1.5 seconds give 46 frames. Join blends over at least 3 frames, and
        // fewer here would take it outside the arrays.
        int frames = Math.Max(3, (int)MathF.Round(motion.Seconds * BakedClip.FramesPerSecond) + 1);
        // The springs run through the whole clip beforehand, because Frame picks their result by
        // index and Crouch plays the same frames several times.
        var tail = rig.Tail.Length == 0 ? null : new Springs(motion, Control.Tail, rig.Tail.Length, 2.1f / motion.Size, .45f, .8f).Run(frames);
        var neck = rig.Neck.Length == 0 ? null : new Springs(motion, Control.Neck, rig.Neck.Length, 5f / motion.Size, .6f, .12f).Run(frames);
        var gait = clip.Gait == null ? null : clip.Gait with { Stride = clip.Gait.Stride * rig.Tuning.Factor("stride") };

        void Frame(int frame)
        {
            float time = frame / (frames - 1f);
            motion.Write(controls, time);
            solver.Tail = Chain(motion, Control.Tail, tail?[frame], time);
            solver.Neck = Chain(motion, Control.Neck, neck?[frame], time);
            // Each further wing joint reads the keys .03 of the clip later. At time .02 joint 1
            // asks for -.01, which a one-shot holds at 0.
            for (int i = 0; i < solver.Wing.Length; i++)
                solver.Wing[i] = motion.Key(Control.Wing, clip.Loop ? time - i * .03f : Math.Clamp(time - i * .03f, 0, 1)) + motion.Waves(Control.Wing, time, i);
            solver.Solve(controls, gait, time);
        }

        solver.Crouch = 0;
        if (gait != null) Crouch(frames, Frame);
        var turns = new Quaternion[frames][];
        var offsets = new Vector3[frames][];
        for (int frame = 0; frame < frames; frame++)
        {
            Frame(frame);
            (turns[frame], offsets[frame]) = ([.. solver.Pose.Turns], [.. solver.Pose.Offsets]);
            if (clip.Seated) offsets[frame][0] -= rig.Skeleton.Root.Place;
            if (frame > 0) KeepSign(turns[frame], turns[frame - 1]);
        }
        solver.Crouch = 0;

        done = new(clip.NameFor(rig), motion.Seconds, clip.Loop, turns, offsets)
        {
            Metres = gait == null ? 0 : gait.Stride * rig.LegLength / gait.OnGround,
            Degrees = gait?.Turning ?? 0,
            Events = ClipSignals.Events(clip, rig, motion.Seconds),
            Curves = ClipSignals.Curves(clip, rig, motion.Seconds),
        };
        if (clip.From != null) Join(done, clip.From, end: false);
        if (clip.To != null) Join(done, clip.To, end: true);
        // Stored under the written name, by which From and To refer to it, and only after joining.
        // Clips must therefore not lead back to themselves through From and To.
        return baked[clip.Name] = done;
    }

    /// <summary>
    /// A wave is shared out along the chain: 20 degrees on 5 joints are 4 for each.
    /// </summary>
    static Vector3[]? Chain(ClipMotion motion, Control control, Vector3[]? swung, float time) =>
        swung == null ? null : [.. swung.Select((turn, joint) => turn + motion.Waves(control, time, joint) / swung.Length)];

    // Straight legs must sink a little to reach a full step.
    void Crouch(int frames, Action<int> play)
    {
        for (int round = 0; round < 4; round++)
        {
            // Each round measures afresh what is still missing with the hip already lowered, and
            // adds it with 5 per cent to spare.
            solver.Missing = 0;
            for (int frame = 0; frame < frames; frame++) play(frame);
            solver.Crouch += solver.Missing * 1.05f;
        }
    }

    // The same rotation has two forms; files are read by the short way between neighbours.
    static void KeepSign(Quaternion[] turns, Quaternion[] before)
    {
        for (int i = 0; i < turns.Length; i++)
            if (Quaternion.Dot(turns[i], before[i]) < 0) turns[i] = -turns[i];
    }

    // One-shots begin and end exactly in the first frame of another clip, so that nothing jumps.
    void Join(BakedClip clip, string otherName, bool end)
    {
        var other = Bake(clips.First(candidate => candidate.Name == otherName));
        // 46 frames give a blend of 7, whose share of the other pose is greatest at the outermost
        // frame and shrinks inwards.
        int length = Math.Max(3, (int)(clip.Frames * .16f));
        for (int i = 0; i < length; i++)
        {
            int frame = end ? clip.Frames - 1 - i : i;
            float share = Curves.Soft(1 - i / (float)length);
            for (int joint = 0; joint < rig.Skeleton.Count; joint++)
            {
                clip.Turns[frame][joint] = Quaternion.Slerp(clip.Turns[frame][joint], other.Turns[0][joint], share);
                clip.Offsets[frame][joint] = Vector3.Lerp(clip.Offsets[frame][joint], other.Offsets[0][joint], share);
            }
        }
    }
}
