/*
 * Controls the light of the hatching through four effects: the camera's bloom, the gradients of
 * the rays, the emission of the sparks and the colours of the materials. The last three record
 * their starting values at creation and compute each change from those, so repeated shows don't
 * drift; the bloom works from constants. The bloom and the rays also keep their running routine
 * and stop it before the next, since two at once would write the same values. MaterialFader needs
 * the spawned machine, so the sequence adds it only once that exists.
 */
namespace PexloGames;

public sealed partial class EggHatchSequence
{
    /// <summary>Brightens the picture through the bloom of the player's camera.</summary>
    public sealed class BloomModifier : EggCrackEffect
    {
        const float originThreshold = 1, originIntensity = 0, strongIntensity = 9, flashRiseSpeed = 5, flashFallSpeed = -1;
        const int originIterations = 3, strongIterations = 6;

        Routine? change;

        /// <summary>
        /// Looked up at each use. Without a living camera or bloom it is null, and the changes are
        /// skipped.
        /// </summary>
        Bloom? Light => GameCamera.Instance.Alive()?.Object.Get<Bloom>().Alive();

        public void ReInit() => Set(true);
        public void Disable() => Set(false);

        /// <summary>Strengthens the bloom with a positive value and weakens it with a negative one. A value of 1 takes a second.</summary>
        public void Lerp(float mod)
        {
            Stop(change);
            change = Start(Change(mod));
        }

        public void ProcessFlash()
        {
            Stop(change);
            change = Start(Flash());
        }

        /// <summary>
        /// The routine stops first, or its next step would undo the reset to the weakest bloom.
        /// </summary>
        void Set(bool on)
        {
            Stop(change);
            Show(0);
            Light?.Enabled = on;
        }

        /// <summary>
        /// The sign gives the direction and the size gives the speed: 2 raises the share from 0 to
        /// 1 in half a second, -1 lowers it from 1 to 0 in a second.
        /// </summary>
        IEnumerator<Wait> Change(float mod) => Along(MathF.Abs(mod), t => Show(mod > 0 ? t : 1 - t));

        /// <summary>
        /// Both halves run inside one routine, so stopping it ends the whole flash: a fifth of a
        /// second up, then a second down.
        /// </summary>
        IEnumerator<Wait> Flash()
        {
            for (var up = Change(flashRiseSpeed); up.MoveNext();) yield return up.Current;
            for (var down = Change(flashFallSpeed); down.MoveNext();) yield return down.Current;
        }

        void Show(float share)
        {
            if (Light is not { } light) return;

            // The cast cuts off the fraction: a share of 0.5 gives 4.5 and so 4 iterations, with
            // intensity 4.5 and threshold 0.5. Six iterations come only at a full share.
            light.iterations = (int)Numbers.Lerp(originIterations, strongIterations, share);
            light.intensity = Numbers.Lerp(originIntensity, strongIntensity, share);
            light.threshold = Numbers.Lerp(originThreshold, 0, share);
        }
    }

    /// <summary>Rays of light that come out of the egg.</summary>
    public sealed class LightShaftModifier : EggCrackEffect
    {
        const float fadeInSpeed = 0.66f, fadeOutSpeed = 1;

        ParticleSystem[] particles = [];
        Gradient originColor = new();
        Routine? currentCoroutine;

        public void Show() => Fade(eggCrackSequence.clearColor, originColor, fadeInSpeed);
        public void Hide() => Fade(originColor, eggCrackSequence.clearColor, fadeOutSpeed);
        public void Clear() => Paint(eggCrackSequence.clearColor);

        protected override void OnCreated()
        {
            base.OnCreated();
            particles = [.. eggCrackSequence.lightShafts.GetAllBelow<ParticleSystem>(alsoInactive: true)];
            // The first system's gradient serves for all rays, so there must be at least one
            // system. It is read before Clear paints over it.
            originColor = particles[0].colourOverLifetime;
            Clear();
        }

        void Fade(Gradient from, Gradient to, float speed)
        {
            Stop(currentCoroutine);
            currentCoroutine = Start(Along(speed, t => Paint(Between(from, to, t))));
        }

        void Paint(Gradient colours)
        {
            foreach (var system in particles) system.colourOverLifetime = colours;
        }

        /// <summary>
        /// Blends at the key times of both gradients, so no key of either is lost: times 0, 1 and
        /// 0, 0.5, 1 give 0, 0.5, 1.
        /// </summary>
        static Gradient Between(Gradient a, Gradient b, float t) =>
            new([.. a.keys.Concat(b.keys).Select(key => key.time).Distinct().Order()
                .Select(time => new GradientKey { time = time, colour = a.At(time).Toward(b.At(time), t) })]);
    }

    /// <summary>Sparks that rise around the nest, and faster before the shell bursts.</summary>
    public sealed class ParticleFireIncrease : EggCrackEffect
    {
        float originEmission;

        ParticleSystem Fire => eggCrackSequence.particleFire;

        public void Begin() => Set(gravity: 0, times: 1);

        /// <summary>A burst that was stopped would go on for ever.</summary>
        public void End() => Set(gravity: 0, times: 0);
        public void Burst() => Start(ProcessBurst());

        protected override void OnCreated()
        {
            base.OnCreated();
            originEmission = Fire.emission.rateOverTime;
            Fire.SetEmissionRateOverTime(0);
        }

        /// <summary>
        /// Twice the usual sparks for a second, then four times for four seconds, then the usual
        /// rate without gravity.
        /// </summary>
        IEnumerator<Wait> ProcessBurst()
        {
            Set(gravity: -1, times: 2);
            yield return Wait.Seconds(1);

            Set(gravity: -5, times: 4);
            yield return Wait.Seconds(4);

            Begin();
        }

        /// <summary>
        /// Multiplies the recorded rate, not the present one, so calls don't add up.
        /// </summary>
        void Set(float gravity, float times) => (Fire.main.gravity, Fire.emission.rateOverTime) = (gravity, originEmission * times);
    }

    /// <summary>Darkens the machine and the cave while the nest lights up. Later only the cave lights up again.</summary>
    public sealed class MaterialFader : EggCrackEffect
    {
        const float longest = 2, brightenSpeed = 0.7f, darkCaveLight = 0.04f;

        Renderer[] renderersToFade = [], eggBaseRenderers = [];
        (Material Material, Colour Colour)[] cave = [];
        Colour originalColor;

        /// <summary>
        /// Must not be used before the spawner has delivered the machine.
        /// </summary>
        SceneObject Hatchery => Stage.hatcherySpawner.spawnedObject!;

        /// <summary>
        /// The share passes 1 halfway through the two seconds and Show clamps it, so full darkness
        /// comes after one second.
        /// </summary>
        public void FadeMaterial() => Start(Along(1 / longest, t => Show(t * longest)));
        public void Blacken() => Show(1);

        /// <summary>Lights up the cave again for the dinosaur.</summary>
        public void BrightenCave() => Start(Along(brightenSpeed, t => LightCave(float.Lerp(darkCaveLight, 1, t))));

        /// <summary>
        /// Switches the machine on again, which Show turns off at full darkness, and gives all its
        /// renderers the first one's recorded colour.
        /// </summary>
        public void ResetOpacity()
        {
            Hatchery.ActiveSelf = true;
            LightCave(1);
            foreach (var renderer in renderersToFade) renderer.Material.Colour = originalColor;
        }

        protected override void OnCreated()
        {
            base.OnCreated();
            renderersToFade = [.. Hatchery.GetAllBelow<MeshRenderer>(alsoInactive: true)];
            originalColor = renderersToFade[0].Material.Colour;
            // Each cave material is kept with its own colour, which LightCave needs to bring it
            // back from black.
            cave = [.. Stage.cave.GetAllBelow<MeshRenderer>(alsoInactive: true).Select(renderer => (renderer.Material, renderer.Material.Colour))];
            eggBaseRenderers = [.. Stage.EggBase.GetAllBelow<MeshRenderer>(alsoInactive: true)];
        }

        void LightCave(float share)
        {
            foreach (var (material, colour) in cave) material.Colour = Colour.Black.Toward(colour, share);
        }

        void Show(float t)
        {
            // Clamping also makes the end exactly 1, which the comparison below relies on to
            // switch the machine off.
            t = Math.Clamp(t, 0, 1);
            LightCave(float.Lerp(1, darkCaveLight, t));
            foreach (var renderer in renderersToFade) renderer.Material.Colour = originalColor.Toward(Colour.Black, t);
            foreach (var renderer in eggBaseRenderers) renderer.Material.Colour = Colour.Black.Toward(Colour.White, t);
            if (t == 1) Hatchery.ActiveSelf = false; // black material still reflects light
        }
    }
}
