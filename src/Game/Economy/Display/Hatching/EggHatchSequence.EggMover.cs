/*
 * Moves the egg's parent object by routines that write its local position or rotation. The resting
 * pose and parent are recorded at creation, because the sequence later hangs the egg on the
 * machine's arm; Settle glides back to that pose and ResetEggPosition jumps there. Stop the
 * running routines before a reset, or they write over it.
 */
namespace PexloGames;

public sealed partial class EggHatchSequence
{
    /// <summary>Moves the whole egg: into the nest, shaking, spinning and rising.</summary>
    public sealed class EggMover : EggCrackEffect
    {
        const float settleSpeed = 6, spinSpeed = 0.6f, shakeSeconds = 0.5f, calmSpeed = 2, riseSpeed = 0.3f;
        const float degreesPerFrame = 1.5f, leanDegrees = 15, leanRate = 15, tremblesPerSecond = 9;

        Vector3 originPosition;
        Quaternion originRotation;
        SceneObject? home;

        SceneObject Egg => eggCrackSequence.Egg;

        /// <summary>Moves the egg from its present place into the nest.</summary>
        public void Settle()
        {
            // The parent changes before the pose is read, so both ends of the blend are in the
            // nest's coordinates.
            Egg.SetParent(home);
            var (from, turned) = (Egg.LocalPosition, Egg.LocalRotation);
            Start(Along(settleSpeed, t => (Egg.LocalPosition, Egg.LocalRotation) = (Vector3.Lerp(from, originPosition, t),
                Quaternion.Slerp(turned, originRotation, t))));
        }

        /// <summary>Spins the egg faster and faster.</summary>
        public void ProcessSpin() => Start(Along(spinSpeed, t => Egg.LocalAngles += new Vector3(0, t * degreesPerFrame, 0)));

        public void Shake() => Start(ProcessShake());
        public void Rise() => Start(ProcessRise());

        public void ResetEggPosition()
        {
            Egg.SetParent(home);
            (Egg.LocalPosition, Egg.LocalRotation) = (originPosition, originRotation);
        }

        protected override void OnCreated()
        {
            base.OnCreated();
            originPosition = Egg.LocalPosition;
            originRotation = Egg.LocalRotation;
            home = Egg.Parent;
        }

        /// <summary>
        /// Without a yield of its own, this fixes the top when Rise is called, one unit above the
        /// egg's place at that moment.
        /// </summary>
        IEnumerator<Wait> ProcessRise()
        {
            var top = Egg.LocalPosition + Vector3.UnitY;
            return Along(riseSpeed, t => Egg.LocalPosition = EaseMath.Sinerp(originPosition, top, t));
        }

        IEnumerator<Wait> ProcessShake()
        {
            // Separate offsets let the two tilts read different stretches of the noise.
            int offset1 = Chance.Range(0, 100), offset2 = Chance.Range(0, 100);
            for (float left = shakeSeconds; left > 0; left -= Time.Delta)
            {
                float now = (float)Time.SinceStart * tremblesPerSecond;
                // A noise value of 0.75 leans the egg 15 * (0.75 * 2 - 1) = 7.5 degrees. Y keeps
                // its present angle, so the spin goes on.
                var lean = new Vector3(leanDegrees * (Noise.At(now + offset1, 0) * 2 - 1), Egg.LocalAngles.Y, leanDegrees * (Noise.At(now + offset2, 0) * 2 - 1));
                Egg.LocalRotation = Quaternion.Slerp(Egg.LocalRotation, Turn.By(lean), Time.Delta * leanRate);
                yield return Wait.NextFrame;
            }
            // Only the tilt is taken away; the yaw reached so far stays.
            var (from, upright) = (Egg.LocalRotation, Turn.Yaw(Egg.LocalAngles.Y));
            var calm = Along(calmSpeed, t => Egg.LocalRotation = Quaternion.Slerp(from, upright, t));
            while (calm.MoveNext()) yield return calm.Current;
        }
    }
}
