/*
 * Corrects a posed body against the ground by changing the shared pose in place. Touch lays the
 * trunk down first, since that moves everything else, and then bends neck, tail, arms and open
 * wings joint by joint through Settle. KeepFeet instead shifts the whole body until the standing
 * feet are within reach of their places.
 */
namespace Modeller.Creatures;

/// <summary>Keeps a pose out of the ground, lays it down, and keeps its feet where they stand.</summary>
sealed class GroundContact(Rig rig, Pose pose)
{
    public void Touch(Controls controls, Amounts amounts)
    {
        float ground = controls[Control.Place].Y;
        if (amounts.Down > 0) LayTrunkDown(ground, amounts.Down);
        // A negative Limp switches this off, so a clip can let head and tail pass below the
        // ground.
        if (amounts.Limp >= 0 && rig.Kind != "swim" && amounts.Fly < .5f)
        {
            SettleHead(ground, amounts);
            Settle(rig.Tail, amounts.LimpTail, ground);
            if (rig.HasArms && amounts.Down > 0)
                for (int side = 0; side < 2; side++) Settle([rig.Arm + side, rig.Arm + 2 + side, rig.Arm + 4 + side], 0, ground);
        }
        // Left and right joints alternate, so adding the side picks the wing. The joint appended
        // at the end is only a point for the one before it to aim at.
        if (rig.HasWings && amounts.Open > 0 && amounts.Fly < .9f)
            for (int side = 0; side < 2; side++) Settle([.. rig.Wing.Append(rig.Wing[^1] + 2).Select(joint => joint + side)], 0, ground);
    }

    // The trunk itself finds the ground, in any roll.
    void LayTrunkDown(float ground, float share)
    {
        // With a hip at 2 the lowest corner is to end .01 above the ground. From .5 a full share
        // lowers the body by .49, a half share by .245.
        float lowest = rig.Trunk.Min(corner => pose.Move(corner).Y);
        pose.Offsets[0].Y -= (lowest - ground - .005f * rig.Height) * share;
        pose.Update();
    }

    // Horns, frill and cheeks lie on the ground, not in it.
    void SettleHead(float ground, Amounts amounts)
    {
        int[] chain = [.. rig.Neck, rig.Skull];
        float under = 0;
        for (int i = 0; i < 4; i++)
        {
            Settle(chain, i == 0 ? amounts.Limp : 0, ground, under);
            if (amounts.Down < .01f && amounts.Bow < .01f) return;
            float lowest = rig.Head.Min(place => pose.Move(place, rig.Skull).Y);
            if (lowest > ground - .01f * rig.Height || amounts.Bow > .01f) return;
            // With the skull joint at .3, the head's lowest point at -.1 and a hip at 2, the neck
            // must next hold the joint .42 above the ground. Later rounds only raise.
            under = pose.Places[rig.Skull].Y - lowest + .01f * rig.Height;
        }
    }

    /// <summary>Raises a neck, tail or arm out of the ground, joint by joint; limp ones fall onto it.</summary>
    void Settle(int[] chain, float limp, float ground, float under = 0)
    {
        // Runs from the body outwards, because turning a joint moves all behind it; the pose is
        // updated before the next one is read.
        for (int i = 0; i < chain.Length; i++)
        {
            int joint = chain[i];
            bool last = i == chain.Length - 1, beforeHead = i == chain.Length - 2 && under > 0;
            // The last joint has nothing further to aim at, except the skull, which aims at the
            // muzzle.
            if (last && joint != rig.Skull) return;

            var way = (last ? pose.Move(rig.Muzzle, rig.Skull) : pose.Places[chain[i + 1]]) - pose.Places[joint];
            float height = ground + (last ? .05f * rig.Height : beforeHead ? under : rig.Thickness[chain[i + 1]]), length = way.Length();
            // The present slope, and the one at which the far end just reaches its height: from 1
            // above that height, a length of 2 gives -30 degrees.
            float slope = MathF.Asin(Math.Clamp(way.Y / length, -1, 1)), lowest = MathF.Asin(Math.Clamp((height - pose.Places[joint].Y) / length, -.98f, .98f));
            float turn = lowest > slope ? MathF.Min(lowest - slope, 1) : MathF.Max(lowest - slope, -.55f) * limp;
            var axis = Vector3.Cross(way, Vector3.UnitY);
            // A link that points straight up or down has no axis to turn about.
            if (MathF.Abs(turn) < 1e-4f || axis.Length() < 1e-4f) continue;

            // The head keeps its direction while the neck lifts it; otherwise the height measured
            // in SettleHead would no longer hold.
            var head = pose.Rotations[rig.Skull];
            pose.Rotate(joint, Quaternion.CreateFromAxisAngle(axis.Normalised(), turn) * pose.Rotations[joint]);
            pose.Update(joint);
            if (!beforeHead) continue;
            pose.Rotate(rig.Skull, head);
            pose.Update(rig.Skull);
        }
    }

    /// <summary>Standing feet are stronger than the keys: a body that leans too far is pulled back until each can stay.</summary>
    public void KeepFeet(Controls controls, Amounts amounts)
    {
        // Pulling the body towards one foot may take it away from another, so the limbs are gone
        // through repeatedly.
        for (int round = 0; round < 10; round++)
            foreach (var limb in rig.Limbs)
            {
                if (limb.IsFore && (rig.IsHuman || amounts.Open > 0)) continue;
                var own = controls.FootOf(limb);
                // A foot keyed more than half a per cent of the hip's height up is in the air and
                // holds nothing.
                if (own.Y > .5f) continue;

                var at = (rig.HasWings ? rig.Tuning.HoldOf(limb) : limb.Rest) + own * amounts.Unit + controls[Control.Place];
                var way = limb.WayTo(pose, at, Rotation.Pitch(limb.IsFore ? 6 : 14));
                // A leg may use 99.2 per cent of its length. With length 1 and a foot 1.042 away,
                // the body moves .05 towards it, times Hold.
                float over = way.Length() - limb.Length * .992f;
                if (over <= 0) continue;

                way *= over / way.Length() * amounts.Hold;
                pose.Offsets[0] += way;
                for (int i = 0; i < pose.Places.Length; i++) pose.Places[i] += way;
            }
    }
}
