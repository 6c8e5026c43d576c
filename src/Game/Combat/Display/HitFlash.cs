/*
 * Compares the health at each change with the last known value and starts a flash when it has
 * dropped. Tick then lowers shareLeft from 1 to 0, and Show blends the flood fill of the body
 * between the flash and its resting look. Disabling the component ends the flash at once.
 */
namespace PexloGames;

/// <summary>Lights a dinosaur up for a moment when it is hurt, so that everybody sees whom a blow has met.</summary>
public sealed class HitFlash : Component
{
    public Colour colour = new(1, 0.86f, 0.66f);
    public float strength = 0.6f, seconds = 0.22f;

    BattleEntity fighter = null!;
    Renderer? body;
    float health, shareLeft;

    protected override void OnCreated()
    {
        fighter = Object.Get<BattleEntity>()!;
        Hear(fighter.OnHealthChanged, FlashIfHurt);
    }

    protected override void OnStarted()
    {
        // Without this start value health would be 0, and the first loss would not count as one.
        if (fighter.IsInitialised) health = fighter.CurrentHealth;
    }

    protected override void Tick()
    {
        if (shareLeft > 0) Show(shareLeft - Time.Delta / seconds);
    }

    protected override void OnDisabled() => Show(0);

    void FlashIfHurt()
    {
        bool isHurt = fighter.CurrentHealth < health;
        // Stored before the return, so that healing and changes while inactive also move the value
        // for the next comparison.
        health = fighter.CurrentHealth;
        if (!isHurt || !Object.IsActive) return;

        body = fighter.Dino?.dinoMeshRenderer;
        Show(1);
    }

    void Show(float share)
    {
        shareLeft = MathF.Max(0, share);
        if (body.Alive() is not { } lit) return;

        // It fades to what was there before.
        var (restingStrength, restingColour) = fighter.Stunned ? (StunRenderEffect.strength, StunRenderEffect.stunColor) : (0, colour);
        // At half the share and without a stun, the strength is halfway between 0 and 0.6, so 0.3.
        // A stunned fighter fades back to the stun's look instead of to none.
        AbilityEffectBehaviour.SetFloodFill(lit, float.Lerp(restingStrength, strength, shareLeft), restingColour.Toward(colour, shareLeft));
    }
}
