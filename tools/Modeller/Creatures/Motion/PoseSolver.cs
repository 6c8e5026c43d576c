/*
 * Builds one pose from a set of controls, and from the phase of a gait if there is one. Solve
 * starts from rest and sets trunk, neck, tail, arms, wings and lids; once pose.Update has given
 * the hips their places, the limbs can be bent toward their targets. Folding the wings and
 * whirling the whole body come last, on top of the placed limbs. GroundContact shares the one Pose
 * object, which each Solve overwrites, while Crouch, Missing, Tail, Neck and Wing keep their
 * values between calls.
 */
namespace Modeller.Creatures;

/// <summary>
/// Turns controls into a pose: spine, neck and tail go forward from the hip, the legs backward from where their feet stand.
/// </summary>
sealed class PoseSolver
{
    readonly Rig rig;
    readonly Pose pose;
    readonly GroundContact ground;

    /// <summary>How much lower the body goes so that straight legs reach a full step.</summary>
    public float Crouch { get; set; }
    /// <summary>The most that a standing leg was too short since this was last set to 0.</summary>
    public float Missing { get; set; }

    /// <summary>Joint by joint, where springs and not the keys move neck and tail.</summary>
    public Vector3[]? Tail { get; set; }
    /// <summary>
    /// Null leaves the neck to its control, split evenly; otherwise there must be an entry for each
    /// joint of rig.Neck.
    /// </summary>
    public Vector3[]? Neck { get; set; }
    /// <summary>
    /// In the order of rig.Wing: shoulder, elbow, wrist, f2, f3. Solve does not clear it, so values
    /// stay until they are overwritten.
    /// </summary>
    public Vector3[] Wing { get; } = new Vector3[5];

    public Pose Pose => pose;

    public PoseSolver(Rig rig)
    {
        this.rig = rig;
        pose = new(rig.Skeleton);
        ground = new(rig, pose);
    }

    public void Solve(Controls controls, Gait? gait, float phase)
    {
        var amounts = new Amounts(rig, controls);
        pose.Rest();
        MoveTrunk(controls, amounts);
        if (rig.HasArms) HangArms(controls);
        if (rig.HasWings && amounts.Open > 0) SpreadWings(amounts.Open);
        ShutEyes(controls[Control.Lids].X);
        // Reach starts from Places and Rotations, which lag behind Turns and Offsets until this
        // runs.
        pose.Update();

        ground.Touch(controls, amounts);
        if (gait == null && amounts.Hold > 0) ground.KeepFeet(controls, amounts);
        foreach (var limb in rig.Limbs) Place(limb, controls, amounts, gait, phase);
        // Reach updates only the limb's own joints; whatever else hangs from them follows here.
        pose.Update();
        if (rig.HasWings) WingFold.Apply(rig, pose, 1 - amounts.Open);
        if (controls[Control.Whirl] != Vector3.Zero) Whirl(controls[Control.Whirl].X);
    }

    /// <summary>On two legs one foot stays.</summary>
    Vector3 WhirlsAbout => rig.Kind == "two" ? rig.Limbs[0].Rest : TurningPoint(rig.Limbs[0], rig.Limbs[0].Rest);

    void Whirl(float degrees)
    {
        // Joint 0 has no parent, so its turn and offset are in the creature's space already, and
        // turning both about the middle swings the body as one piece.
        var (round, middle) = (Turn.By(new(0, degrees, 0)), WhirlsAbout);
        (pose.Turns[0], pose.Offsets[0]) = (round * pose.Turns[0], middle + Vector3.Transform(pose.Offsets[0] - middle, round));
        pose.Update();
    }

    void MoveTrunk(Controls controls, Amounts amounts)
    {
        float bow = amounts.Bow;
        // Control.Place is not scaled by the unit and is added to the feet's targets too, so it
        // carries body and feet together; Control.Body moves the trunk over its feet. Adding to
        // the offset works only because Rest has just reset it.
        pose.Offsets[0] += controls[Control.Body] * amounts.Unit + rig.Tuning.StandingBody * amounts.Standing + controls[Control.Place] - new Vector3(0, Crouch + bow * .1f * rig.Height, 0);
        pose.Turns[0] = Turn.By(controls[Control.Turn] + rig.Tuning.StandingTurn * amounts.Standing + new Vector3(bow * (rig.IsFourLegged ? 9 : 17), 0, 0));
        pose.Turns[rig.Belly] = pose.Turns[rig.Chest] = Turn.By(controls[Control.Spine] / 2 + new Vector3(bow * 6, 0, 0));
        for (int i = 0; i < rig.Neck.Length; i++)
        {
            var own = Neck?[i] ?? controls[Control.Neck] / rig.Neck.Length;
            // A full bow's 52 degrees are split over the neck, 13 for each of four joints. Nine
            // tenths of the standing turn are taken back, so the head does not tip with the trunk.
            pose.Turns[rig.Neck[i]] = Turn.By(own + new Vector3(bow * 52 - rig.Tuning.StandingTurn.X * amounts.Standing * .9f, 0, 0) / rig.Neck.Length);
        }
        pose.Turns[rig.Skull] = Turn.By(controls[Control.Head] - new Vector3(bow * (rig.IsFourLegged ? 4 : 14), 0, 0));
        if (rig.Skeleton.Has("jaw")) pose.Turns[rig.Skeleton["jaw"]] = Rotation.Pitch(MathF.Max(0, controls[Control.Jaw].X) + rig.Tuning.ShutJaw);
        for (int i = 0; i < rig.Tail.Length; i++) pose.Turns[rig.Tail[i]] = Turn.By(Tail?[i] ?? controls[Control.Tail] / rig.Tail.Length);
    }

    void HangArms(Controls controls)
    {
        // Joints come in pairs, left then right, and the elbows must directly follow the
        // shoulders. In a human these joints also belong to the fore limbs, which PlaceHand later
        // blends toward the grip.
        pose.Turns[rig.Arm] = Turn.By(controls[Control.ArmL]);
        pose.Turns[rig.Arm + 1] = Turn.By(controls[Control.ArmR]);
        pose.Turns[rig.Arm + 2] = Turn.By(controls[Control.ElbowL]);
        pose.Turns[rig.Arm + 3] = Turn.By(controls[Control.ElbowR]);
    }

    // Of a wing's control, x sweeps back, y twists and z lifts. Each joint adds its share.
    void SpreadWings(float open)
    {
        ReadOnlySpan<float> share = [1, .34f, .52f, .42f, .34f], raised = [8, 0, 4, 2, 3];
        for (int i = 0; i < rig.Wing.Length; i++)
        {
            // Sweep and lift are scaled by the joint's share, twist is not: a sweep of 50 turns
            // the elbow by 17.
            var turn = new Vector3(Wing[i].Y, Wing[i].X * share[i], Wing[i].Z * share[i] + raised[i]) * open;
            pose.Turns[rig.Wing[i]] = Turn.By(turn);
            // A mirror image keeps the turn about x and reverses those about y and z.
            pose.Turns[rig.Wing[i] + 1] = Turn.By(turn * new Vector3(1, -1, -1));
        }
    }

    void ShutEyes(float shut)
    {
        if (!rig.Skeleton.Has("lid")) return;
        int lid = rig.Skeleton["lid"];
        float radius = rig.Skeleton[lid].Radius;
        // A person's lid comes out of the head through all that the eye is made of, so that must be over at once.
        var way = rig.IsHuman ? Vector3.UnitZ * (shut < .5f ? 0 : Face.LidDepth) : Eyes.LidAt(radius, Math.Clamp(shut, 0, 1)) - Eyes.OpenLid(radius);
        pose.Offsets[lid] += way;
        pose.Offsets[lid + 1] += way * new Vector3(-1, 1, 1);
    }

    void Place(Limb limb, Controls controls, Amounts amounts, Gait? gait, float phase)
    {
        if (rig.IsHuman && limb.IsFore) PlaceHand(limb, controls, amounts);
        else PlaceFoot(limb, controls, amounts, gait, phase);
    }

    void PlaceHand(Limb limb, Controls controls, Amounts amounts)
    {
        float weight = limb.IsLeft ? controls[Control.Grip].X : controls[Control.Grip].Y;
        if (weight <= 0) return;
        // The hold is measured from the hip at rest, not as posed, so the hand stays at its place
        // while the body moves.
        var end = rig.Tuning.HoldOf(limb) + rig.Skeleton.Root.Place + controls.FootOf(limb) * amounts.Unit;
        limb.Reach(pose, end, Quaternion.Identity, 0, weight, new(limb.IsLeft ? .6f : -.6f, -1.6f, 0));
    }

    void PlaceFoot(Limb limb, Controls controls, Amounts amounts, Gait? gait, float phase)
    {
        // A flyer's fore limbs are its wings, so they leave the ground as the wings open: at .3
        // open they still reach with weight .7. The hind legs go by Fly instead.
        float weight = rig.HasWings ? 1 - (limb.IsFore ? amounts.Open : amounts.Fly) : 1;
        if (weight <= 0) return;

        var spread = controls[Control.Feet];
        // Feet.X widens the stance, Feet.Z moves the hind feet forward and Feet.Y the fore feet
        // back. With (.1, .2, .3) the left hind foot goes by (.1, 0, .3) and the right fore foot
        // by (-.1, 0, -.2).
        if (limb.IsFore) spread.Z = -spread.Y;
        spread = new(limb.IsLeft ? spread.X : -spread.X, 0, spread.Z);
        var own = controls.FootOf(limb);
        var rest = rig.HasWings ? rig.Tuning.HoldOf(limb) : limb.Rest;
        var end = rest + (own + spread) * amounts.Unit + controls[Control.Place];
        var foot = Quaternion.Identity;
        float heel = 0, toes = 0;
        bool inAir = false;
        if (gait != null)
        {
            var step = gait.At(phase, limb.Number);
            inAir = step.Up > 0;
            heel = step.Heel * (limb.IsFore ? .8f : 1);
            // The toes may pitch only as far as the foot's height leaves room for: .1 of room
            // under toes .2 long allows asin(.5), or 30 degrees.
            toes = MathF.Min(step.Toes, MathF.Asin(Math.Clamp((step.Up * rig.LegLength * gait.Lift + .2f * rig.Skeleton[limb.End].Radius) / limb.ToeLength, 0, 1)) * Rotation.Degrees);
            foot = Turn.Yaw(step.Forward * gait.Turning * gait.OnGround);
            var pivot = TurningPoint(limb, rest);
            end = pivot + Vector3.Transform(end - pivot, foot) + new Vector3(0, step.Up * gait.Lift, step.Forward * gait.Stride) * rig.LegLength;
        }
        var whirl = controls[Control.Whirl];
        if (whirl != Vector3.Zero && rig.Kind == "four")
        {
            // Whirl later turns the whole body by whirl.X, so that is taken off here. With X at 30
            // and Y at 10 this foot is placed at -20 and ends at 10. Hind left and fore right
            // follow Y, the other two Z.
            foot = Turn.By(new(0, (limb.IsLeft != limb.IsFore ? whirl.Y : whirl.Z) - whirl.X, 0));
            end = WhirlsAbout + Vector3.Transform(end - WhirlsAbout, foot);
        }
        if (limb.HasFoot) (heel, end) = LayFlat(limb, heel, end, amounts);
        if (amounts.Loose > 0) (end, foot) = LetGo(limb, rest + (own + spread) * amounts.Unit, end, foot, amounts);

        float stirrup = rig.IsHuman ? limb.IsLeft ? controls[Control.Saddle].X : controls[Control.Saddle].Y : 0, side = limb.IsLeft ? 1 : -1;
        if (stirrup > 0)
        {
            end = Vector3.Lerp(end, rig.Tuning.HoldOf(limb) + rig.Skeleton.Root.Place + own * amounts.Unit, stirrup);
            foot = Quaternion.Slerp(foot, Turn.By(new(-8, side * 18, 0)), stirrup);
            toes = 0;
        }

        // What is too far away is reached on the toes.
        for (int i = 0; limb.HasFoot && gait == null && i < 18 && !limb.CanReach(pose, end, foot * Rotation.Pitch(heel)); i++) heel += 3;
        // Raising the heel stops after 18 rounds, at 54 degrees more; what is still out of reach
        // comes back as missing.
        float missing = limb.Reach(pose, end, limb.HasFoot ? foot * Rotation.Pitch(heel) : foot, toes, weight, new(stirrup * side * .5f, 0, 0), flatEnd: !limb.HasFoot);
        // A target too near gives a negative number, which the maximum ignores.
        if (!inAir) Missing = MathF.Max(Missing, missing);
    }

    /// <summary>The point that a creature turns about on the spot.</summary>
    public Vector3 TurningPoint(Limb limb, Vector3 rest) =>
        new(0, 0, rig.Kind is "four" or "crawl" ? (rig.Limbs[0].Rest.Z + rig.Limbs[2].Rest.Z) / 2 : rest.Z);

    // Below a lying body the foot's bone lies flat, and the foot slides forward.
    (float Heel, Vector3 End) LayFlat(Limb limb, float heel, Vector3 end, Amounts amounts)
    {
        var bone = -limb.AnkleFromEnd;
        float flat = amounts.Down * (1 - amounts.Loose), slope = MathF.Atan2(-bone.Y, new Vector2(bone.X, bone.Z).Length()) * Rotation.Degrees;
        if (!rig.IsHuman)
        {
            // The hind foot keeps a slope of 12 degrees when fully down: a bone sloping 52 is
            // pitched back by 40. A fore foot tips the other way, by .3 of that.
            heel -= (slope - 12) * flat * (limb.IsFore ? -.3f : 1);
            end.Z += flat * rig.Height * (limb.IsFore ? .16f : .1f);
        }
        // The foot pitches about its ball, so with the toes up the heel would sink. At -30 degrees
        // and a bone .2 long in z, the ball rises by .1 to make up for it.
        if (heel < 0 && flat == 0) end.Y += MathF.Sin(-heel / Rotation.Degrees) * MathF.Abs(bone.Z);
        return (heel, end);
    }

    (Vector3 End, Quaternion Foot) LetGo(Limb limb, Vector3 rest, Vector3 end, Quaternion foot, Amounts amounts)
    {
        var hip = rig.Skeleton.Root.Place + (rig.HasWings ? rig.Tuning.StandingBody : default);
        // Carries the foot along with the trunk as if the two were one stiff piece.
        var fallen = pose.Places[0] + Vector3.Transform(rest - hip, pose.Rotations[0]);
        float radius = rig.IsHuman ? .13f : rig.Skeleton[limb.End].Radius;
        // Squeezes the height toward the ground but not below the radius: with a radius of .1, a
        // height of 1.1 becomes .65.
        fallen.Y = MathF.Max(radius, radius + (fallen.Y - radius) * .55f);
        return (Vector3.Lerp(end, fallen, amounts.Loose), Quaternion.Slerp(foot, pose.Rotations[0], amounts.Loose));
    }
}
