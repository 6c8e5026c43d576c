/*
 * Marks a targeted resource with an outline, sparks and a progress bar, and runs the mining of one
 * piece of ore. Target calls ShowAsTarget once, and EndTargetting undoes it. GatherResource starts
 * Mine, which waits for the animation, lets the delay run out and ends in Collect or Rest; both
 * lead on to the next piece or release the player.
 */
namespace PexloGames;

// The look of a resource, and how it is mined.
partial class CraftingResource
{
    const float MAX_EMISSION_RATE = 20, longestStart = 3;
    const int MIN_MAXIMUM_PARTICLES = 3, MAX_MAXIMUM_PARTICLES = 15;

    static readonly int IKWeightRightArm = Animator.Hash("IKWeight_RightArm");

    /// <summary>
    /// A destroyed beam reads as null, so ShowBeam then makes a new one.
    /// </summary>
    MiningBeam? beam { get => field.Alive(); set; }

    /// <summary>The highest strength of dinosaurs in the surroundings of this resource.</summary>
    public float GetMaxStrengthForArea() => potencyValue < 30 ? 30 : potencyValue < 60 ? 60 : MAX_DINO_STRENGTH;

    void ShowAsTarget()
    {
        if (Data.OutlineMaterial is { } outline) ShowMaterials([outline]);
        if (particleEffectSpawnPos.Alive() is { } place && particleEffectPrefab is { } sparks && Objects.Copy(sparks, place)
            .Get<ParticleSystem>() is { } system)
        {
            // Potency 45 is measured against 60, so strength is 0.75: 15 sparks per second and at
            // most 9 + 3 = 12 at once.
            float strength = potencyValue / GetMaxStrengthForArea();
            system.emission.rateOverTime = MathF.Ceiling(strength * MAX_EMISSION_RATE);
            system.main.maxParticles = (int)MathF.Ceiling(strength * (MAX_MAXIMUM_PARTICLES - MIN_MAXIMUM_PARTICLES)) + MIN_MAXIMUM_PARTICLES;
            system.main.prewarm = true;
        }
        if (TotalAmount > 1 && Actions.Alive() is { } actions)
        {
            actions.ToggleProgressBar(true);
            actions.SetProgressBar(Used);
        }
    }

    /// <summary>Null restores the original materials.</summary>
    void ShowMaterials(Material[]? materials)
    {
        renderer.Alive()?.materials = materials ?? originalMaterials;
        foreach (var extra in extraNodeRenderers)
            if (extra.IsAlive) extra.materials = materials ?? originalMaterials;
    }

    /// <summary>
    /// The time runs while the player is mining. If he is interrupted, he keeps what he has gathered, which is nothing before his first blow.
    /// </summary>
    IEnumerator<Wait> Mine(float delay)
    {
        var miner = Game.LocalRider;
        // The delay counts only in the mining loop, so the animation gets up to 3 seconds to reach
        // it. The MINING flag must be set before this starts, or it counts as having left.
        double givesUpAt = Time.SinceStart + longestStart;
        while (miner.Alive() is { } setsOut && setsOut.riderAnim.GetBool(AnimationManager.MINING) && !IsMining(setsOut) && Time.SinceStart < givesUpAt)
        {
            Reach(setsOut);
            yield return Wait.EndOfFrame;
        }
        // Read before the delay runs, so a later interruption still collects. A rider who is gone
        // gives null, which is not false, and also leads to Collect.
        bool hasLeft = miner.Alive()?.riderAnim.GetBool(AnimationManager.MINING) == false;
        while (delay > 0 && miner.Alive() is { } rider && IsMining(rider))
        {
            Reach(rider);
            ShowBeam(rider);
            yield return Wait.EndOfFrame;
            delay -= Time.Delta;
        }
        // Hidden, not destroyed, so that the next piece can use it again.
        beam?.Object.ActiveSelf = false;
        if (miner.Alive() is { } done)
        {
            done.RigIK.rightHandTarget = null;
            done.RigIK.rightHandWeight = 0;
        }
        // Rest skips Collect, so Amount stays the same, but the player is still released.
        if (hasLeft) Rest();
        else Collect();
    }

    static bool IsMining(Rider rider) => rider.riderAnim.State.Is("MiningLoop");

    void ShowBeam(Rider rider)
    {
        if (Data.beam is not { } look || rider.riderAnim.Object.Get<EntityRigTracking>()?.Get(Point.ItemRHand) is not { } hand) return;

        beam ??= Objects.Copy(look, Object).Get<MiningBeam>()!;
        beam.Object.ActiveSelf = true;
        beam.Aim(hand.Position);
    }

    /// <summary>
    /// Called each frame because the weight follows a value in the animation.
    /// </summary>
    void Reach(Rider rider)
    {
        rider.RigIK.rightHandTarget = Object;
        rider.RigIK.rightHandWeight = rider.riderAnim.GetFloat(IKWeightRightArm);
    }
}
