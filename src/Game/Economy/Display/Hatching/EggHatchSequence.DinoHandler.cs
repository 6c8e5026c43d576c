/*
 * Creates the display dinosaur at the spawn point of the sequence, fits its size to the picture
 * and animates its growth. Spawn starts it small and turned aside and leaves the rest to Tick,
 * while SpawnGrown sets the final state at once. Both replace the previous dinosaur, and Roar and
 * Tick do nothing without a living one.
 */
namespace PexloGames;

public sealed partial class EggHatchSequence
{
    /// <summary>Shows the new dinosaur: it grows out of the egg and turns towards the player.</summary>
    public sealed class DinoHandler : EggCrackEffect
    {
        const float newbornScale = 0.25f, growthRate = 1.5f, bulkyScale = 0.8f, mostHeight = 1.55f, newbornYaw = 95, turnsPerSecond = 60, secondsToLookUp = 1.2f;

        /// <summary>Slightly from the side, where more of the dinosaur is visible than from the front.</summary>
        static readonly Quaternion towardPlayer = Turn.Yaw(26);

        Dino? dinoInstance;
        bool grow;

        public SkinnedRenderer? Skin => dinoInstance.Alive()?.dinoMeshRenderer;

        public void Spawn(CharacterData dino, int evoLevel)
        {
            ClearDino();
            var place = eggCrackSequence.SpawnPoint;
            var blueprint = DinoBlueprint.CreateDinoBlueprint(dino, 1, evoLevel, -1, storyAIDino: false);
            dinoInstance = DinoSpawner.SpawnDisplayDino(blueprint, place, Vector3.Zero, Turn.Yaw(newbornYaw), removeColliders: true);
            // Assigned afresh, so that a reduction for the previous dinosaur does not carry over
            // to this one.
            place.LocalScale = new(dino.displayModelScale * (dino.species == Species.Brontosaurus ? bulkyScale : 1));
            // This is the height when grown, because the newborn scale applies to the dinosaur and
            // not to the place. A height of 3.1 halves the scale of the place (1.55 / 3.1 = 0.5).
            // Without a mesh the height is 0 and nothing shrinks.
            float height = (Skin?.mesh?.Bounds.Size.Y ?? 0) * place.Scale.Y;
            if (height > mostHeight) place.LocalScale *= mostHeight / height; // it must fit into the picture even when it roars
            dinoInstance.Object.LocalScale = new(newbornScale);
            dinoInstance.Object.Get<DinoAnimationManager>()?.IsNewborn = true;
            dinoInstance.animator.SetTrigger(AnimationManager.HIT);
            grow = true;
            After(Wait.Seconds(secondsToLookUp), LookAtPlayer);
        }

        public void SpawnGrown(CharacterData dino, int evoLevel)
        {
            // Tick still runs afterwards but changes nothing, because scale and rotation have
            // reached their goals already.
            Spawn(dino, evoLevel);
            (dinoInstance!.Object.LocalScale, dinoInstance.Object.LocalRotation) = (Vector3.One, towardPlayer);
            LookAtPlayer();
        }

        public void Roar()
        {
            if (dinoInstance.Alive() is not { } dino) return;

            dino.animator.Enabled = false;
            dino.animator.Enabled = true;
            // Makes the roar from a bought egg equally loud at any distance; a dinosaur that
            // hatches in the world keeps its setting.
            if (eggCrackSequence is EggHatchSequence && dino.Object.Get<AudioSource>() is { } voice) voice.spatialBlend = 0;
            dino.PlayRoar();
        }

        public void ClearDino()
        {
            Objects.Destroy(dinoInstance.Alive()?.Object);
            dinoInstance = null;
        }

        void LookAtPlayer() => dinoInstance.Alive()?.animator.LooksAt = eggCrackSequence.Watcher;

        protected override void Tick()
        {
            if (!grow || dinoInstance.Alive() is not { } dino) return;

            // Each frame closes a share of the remaining gap, so growth slows down towards full
            // size. The turn speeds up with the scale: 60 * 0.25 = 15 degrees per second at first,
            // nearly 60 at the end.
            dino.Object.LocalScale = Vector3.Lerp(dino.Object.LocalScale, Vector3.One, Time.Delta * growthRate);
            dino.Object.LocalRotation = Turn.Toward(dino.Object.LocalRotation, towardPlayer, turnsPerSecond * Time.Delta * dino.Object.LocalScale.X);
        }
    }
}
