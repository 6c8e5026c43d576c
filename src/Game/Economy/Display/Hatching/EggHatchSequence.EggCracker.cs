namespace PexloGames;

public sealed partial class EggHatchSequence
{
    /// <summary>A piece of the shell, with its places in the whole and in the cracked egg.</summary>
    public sealed class EggBone : Component
    {
        public Vector3 origin, destination;

        /// <summary>The movement of a piece that flies away.</summary>
        public Vector3 velocity, spin;
    }

    /// <summary>Breaks the shell: its pieces come apart one by one and then fly away.</summary>
    public sealed class EggCracker : EggCrackEffect
    {
        const float gap = 0.1f, speed = 12, gravity = 9.81f;

        /// <summary>The number of lower pieces, which stay in the nest.</summary>
        const int cups = 2;

        readonly List<EggBone> bones = [];
        Renderer[] shell = [];
        SceneObject? whole, centre;

        /// <summary>Creates the shell of this egg. Every child of its template is a piece; a child called DisplacementOrigin marks the middle.</summary>
        public void Take(Egg egg)
        {
            Objects.Destroy(whole);
            whole = Objects.Copy(egg.shellPrefab, eggCrackSequence.Egg);
            centre = whole.Find("DisplacementOrigin") ?? whole;
            shell = [.. whole.GetAllBelow<Renderer>(alsoInactive: true)];
            bones.Clear();
            foreach (var part in shell)
            {
                part.materials = [new Material(egg.eggMaterial)];
                var bone = part.Object.Add<EggBone>();
                bone.origin = part.Object.LocalPosition;
                bone.destination = FinalPosition(part);
                bones.Add(bone);
            }
        }

        /// <summary>Sets how much brighter the shell is than its lighting, in steps of 1/50.</summary>
        public void Glow(float strength)
        {
            foreach (var part in shell) part.Alive()?.Material.Set("_GlowStrength", strength);
        }

        /// <summary>Moves one half of the lower shell and throws off splinters.</summary>
        public void CrackFirst() => Crack(bones[0]);
        public void CrackSecond() => Crack(bones[1]);

        /// <summary>Moves all other pieces apart, one after the other.</summary>
        public void ProcessAll() => Start(PushOut());

        public void Burst() => Start(Fly());

        public void ResetBonePositions()
        {
            foreach (var bone in bones)
                if (bone.IsAlive) (bone.Object.LocalPosition, bone.Object.LocalRotation) = (bone.origin, Quaternion.Identity);
        }

        Vector3 FinalPosition(Renderer part)
        {
            var middle = part.Bounds.Centre;
            return part.Object.LocalPosition + part.Object.Parent!.DirectionFromWorld((middle - centre!.Position).Normalised()) * gap;
        }

        void Crack(EggBone bone)
        {
            Start(ProcessDisplacement(bone));
            Splinter();
        }

        void Splinter()
        {
            eggCrackSequence.eggShards.Object.ActiveSelf = false;
            eggCrackSequence.eggShards.Object.ActiveSelf = true;
        }

        static IEnumerator<Wait> ProcessDisplacement(EggBone bone) =>
            Along(speed, t => bone.Object.LocalPosition = Vector3.Lerp(bone.origin, bone.destination, t));

        IEnumerator<Wait> PushOut()
        {
            foreach (var bone in bones.Skip(cups))
                for (var push = ProcessDisplacement(bone); push.MoveNext();) yield return push.Current;
        }

        IEnumerator<Wait> Fly()
        {
            Splinter();
            foreach (var bone in bones.Skip(cups))
            {
                var outward = (bone.destination - bone.origin).Normalised();
                (bone.velocity, bone.spin) = (outward * Chance.Range(3f, 6f) + new Vector3(0, Chance.Range(2f, 4f), 0),
                    Chance.OnSphere * Chance.Range(200f, 600f));
            }
            while (true)
            {
                foreach (var bone in bones.Skip(cups))
                {
                    bone.velocity.Y -= gravity * Time.Delta;
                    bone.Object.LocalPosition += bone.velocity * Time.Delta;
                    bone.Object.LocalRotation = Turn.By(bone.spin * Time.Delta) * bone.Object.LocalRotation;
                }
                yield return Wait.NextFrame;
            }
        }
    }
}
