/*
 * Compares the slider with a target at each tick and sets the flag of the chest's animator to
 * match. Until Initialize has supplied a slider, Tick returns early.
 */
namespace PexloGames;

/// <summary>Opens a chest while a slider is near a certain value.</summary>
public sealed class ScifiChestAnimator : Component
{
    static readonly int isOpen = Animator.Hash("isOpen");

    Slider? scrollbar;
    Animator? chestAnimator;
    float targetScrollPosition, activateThreshold;

    public void Initialize(Slider scrollbar, float targetScrollPosition, float activateThreshold) =>
        (this.scrollbar, this.targetScrollPosition, this.activateThreshold) = (scrollbar, targetScrollPosition, activateThreshold);

    protected override void OnCreated() => chestAnimator = Object.Get<Animator>();

    protected override void Tick()
    {
        if (scrollbar.Alive() is not { } bar || chestAnimator.Alive() is not { } chest) return;

        // With a target of 0.5 and a threshold of 0.1, a slider at 0.55 opens the chest and one at
        // 0.7 closes it. The bound is strict, so a threshold of 0 keeps it shut.
        bool open = MathF.Abs(bar.Value - targetScrollPosition) < activateThreshold;
        if (chest.GetBool(isOpen) != open) chest.SetBool(isOpen, open);
    }
}
