/*
 * Compares the stun of the player's mount with what is displayed in each Tick, and switches label
 * and frost together through Show when the two differ. The label's Enabled flag serves as the
 * memory of the present state.
 */
namespace PexloGames;

/// <summary>Shows frost at the edges of the screen and a word while the player's mount is stunned.</summary>
public sealed class UIScreenStunEffect : Component
{
    const float strongFrost = 0.75f, weakFrost = 0.55f, strongLabel = 0.9f, weakLabel = 0.5f;

    Label label = null!;
    FrostVignette? frost;

    protected override void OnStarted()
    {
        label = Object.Get<Label>()!;
        frost = GameCamera.Instance?.Object.GetBelow<FrostVignette>(alsoInactive: true);
        Show(false);
    }

    protected override void Tick()
    {
        // A missing or destroyed vignette counts as not stunned, which is why Pulse can use frost
        // without a check.
        bool isStunned = frost.Alive() is not null && PlayerScreen.IsWorldInSight && Game.LocalDinoBattleEntity is { IsDead: false } ridden && ridden.HasBuff(Buff.Stun);
        if (label.Enabled != isStunned) Show(isStunned);
        if (isStunned) Pulse((float)(Time.SinceStart % 1));
    }

    /// <summary>
    /// Starts strong each second and fades: at share 0.5 the frost is 0.65 and the label 0.7.
    /// </summary>
    void Pulse(float share)
    {
        frost!.amount = float.Lerp(strongFrost, weakFrost, share);
        label.alpha = float.Lerp(strongLabel, weakLabel, share);
    }

    void Show(bool on)
    {
        label.Enabled = on;
        frost.Alive()?.Enabled = on;
    }
}
