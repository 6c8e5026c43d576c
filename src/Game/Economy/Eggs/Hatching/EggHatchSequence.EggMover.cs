/*
 * Animates the egg's local position and rotation, measured from the parent it had on creation.
 * Each movement starts its own routine and mostly runs through Along, which passes it a share from
 * 0 to 1 each frame. Settling, rising and resetting depend on the place that OnCreated records.
 */
namespace PexloGames;

public sealed partial class EggHatchSequence
{
    /// <summary>Moves the whole egg: into the nest, shaking, spinning and rising.</summary>
    public sealed class EggMover : EggCrackEffect
    {
        /// <summary>
        /// Speeds for Along are inverse durations: settles takes 1/6 second, calms 1/2, rises about
        /// 3.3. shakesFor is in seconds.
        /// </summary>
        const float settles = 6, spins = 0.6f, degreesPerFrame = 1.5f, shakesFor = 0.5f, calms = 2, leans = 15, trembles = 9, rises = 0.3f;

        Vector3 originPosition;
        Quaternion originRotation;
        SceneObject? home;

        SceneObject Egg => eggCrackSequence.Egg;

        /// <summary>Moves the egg from its present place into the nest.</summary>
        public void Settle()
        {
            // Must come before the local values are read, so that they are relative to the same
            // parent as the origin.
            Egg.SetParent(home);
            var (from, turned) = (Egg.LocalPosition, Egg.LocalRotation);
            Start(Along(settles, t => (Egg.LocalPosition, Egg.LocalRotation) = (Vector3.Lerp(from, originPosition, t),
                Quaternion.Slerp(turned, originRotation, t))));
        }

        /// <summary>Spins the egg faster and faster.</summary>
        public void ProcessSpin() => Start(Along(spins, t => Egg.LocalAngles += new Vector3(0, t * degreesPerFrame, 0)));

        public void Shake() => Start(ProcessShake());
        public void Rise() => Start(ProcessRise());

        public void ResetEggPosition()
        {
            Egg.SetParent(home);
            (Egg.LocalPosition, Egg.LocalRotation) = (originPosition, originRotation);
        }

        protected override void OnCreated()
        {
            // Sets eggCrackSequence, which Egg needs on the next line.
            base.OnCreated();
            (originPosition, originRotation, home) = (Egg.LocalPosition, Egg.LocalRotation, Egg.Parent);
        }

        IEnumerator<Wait> ProcessRise()
        {
            // Runs as soon as Rise is called, because this method has no yield of its own.
            var top = Egg.LocalPosition + Vector3.UnitY;
            return Along(rises, t => Egg.LocalPosition = EaseMath.Sinerp(originPosition, top, t));
        }

        IEnumerator<Wait> ProcessShake()
        {
            int offset1 = Chance.Range(0, 100), offset2 = Chance.Range(0, 100);
            for (float left = shakesFor; left > 0; left -= Time.Delta)
            {
                float now = (float)Time.SinceStart * trembles;
                // Noise of 0.75 leans 15 * 0.5 = 7.5 degrees, and 0.5 none; Y keeps the current
                // turn.
                var lean = new Vector3(leans * (Noise.At(now + offset1, 0) * 2 - 1), Egg.LocalAngles.Y, leans * (Noise.At(now + offset2, 0) * 2 - 1));
                Egg.LocalRotation = Quaternion.Slerp(Egg.LocalRotation, Turn.By(lean), Time.Delta * leans);
                yield return Wait.NextFrame;
            }
            // Only the lean is taken away; the turn about Y stays.
            var (from, upright) = (Egg.LocalRotation, Turn.Yaw(Egg.LocalAngles.Y));
            var calm = Along(calms, t => Egg.LocalRotation = Quaternion.Slerp(from, upright, t));
            while (calm.MoveNext()) yield return calm.Current;
        }
    }
}
