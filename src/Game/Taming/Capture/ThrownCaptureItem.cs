/*
 * Carries a canister along an arc, placing it anew in each tick from the share of the flight time
 * that has passed. Initialise starts the flight, and until then Tick does nothing. At the end the
 * canister raises its signal, plays its sound and is destroyed after a delay.
 */
namespace PexloGames;

/// <summary>A canister that flies from the player's hand to a dinosaur and bursts there.</summary>
public sealed class ThrownCaptureItem : Component
{
    enum ThrowState { NULL, IN_AIR, LANDED }

    [ContentRecord]
    public sealed class CanisterSkin
    {
        /// <summary>The picture of the item whose canister has this colour.</summary>
        public string name = "";
        public Colour color = Colour.White;
        /// <summary>The trail behind the flying canister.</summary>
        public SceneObject? trail;
    }

    const float secondsToLeave = 2, turnsInAir = 2.5f;

    public AudioClip? captureDetonationSound;
    public AudioSource? audioSource;
    public MeshRenderer itemRenderer = null!;

    /// <summary>The first entry is used for unknown items.</summary>
    public CanisterSkin[] itemSkins = [];

    Vector3 startPosition, endPosition;
    Quaternion asInHand;
    float arcHeight, inAirDuration, currentThrowTime;
    ThrowState currentState;

    public Signal<ThrownCaptureItem> OnDetonate { get; } = new();

    public void SetAppearance(CraftableItem canisterItem)
    {
        // An unknown name falls back to entry 0, so the array must not be empty.
        var skin = Array.Find(itemSkins, skin => skin.name == canisterItem.SpriteName) ?? itemSkins[0];
        itemRenderer.Material.Colour = skin.color;
        skin.trail.Alive()?.ActiveSelf = true;
    }

    /// <summary>Starts the flight in an arc.</summary>
    public void Initialise(Vector3 start, Vector3 end, float height, float duration)
    {
        startPosition = start;
        endPosition = end;
        arcHeight = height;
        inAirDuration = duration;
        currentThrowTime = 0;
        Object.Position = start;
        asInHand = Object.Rotation;
        currentState = ThrowState.IN_AIR;
    }

    protected override void Tick()
    {
        if (currentState != ThrowState.IN_AIR) return;

        float share = Math.Clamp(currentThrowTime / inAirDuration, 0, 1);
        // The sine is 0 at both ends and 1 halfway, so a height of 2 lifts the middle of the line
        // by 2.
        Object.Position = Vector3.Lerp(startPosition, endPosition, share) + Vector3.UnitY * arcHeight * MathF.Sin(share * MathF.PI);
        var across = Vector3.Cross(Vector3.UnitY, endPosition - startPosition).Normalised();
        // The spin is added to the rotation held at the start, so it begins without a jump.
        Object.Rotation = Quaternion.CreateFromAxisAngle(across, share * turnsInAir * MathF.Tau) * asInHand;
        // Counted after placing, so the first tick shows the exact start.
        currentThrowTime += Time.Delta;
        if (share >= 1) Detonate();
    }

    void Detonate()
    {
        // Leaving IN_AIR first keeps later ticks from detonating again while the object still
        // exists.
        currentState = ThrowState.LANDED;
        OnDetonate.Raise(this);
        SoundManager.Instance?.PlayOnce(captureDetonationSound, audioSource, 1, 1);
        Objects.Destroy(Object, secondsToLeave);
    }
}
