/*
 * Drives the AlphaTweener on its object: a single flash is a forward run followed by a reverse
 * run, while a loop is left to the tweener's own style.
 */
namespace PexloGames;

/// <summary>Flashes a sign, either once or until it is stopped.</summary>
public sealed class IndicatorFlasher : Component
{
    AlphaTweener? Flash => Object.Get<AlphaTweener>().Alive();

    [ByName] public void FlashIndicatorOnce() => Flash?.PlayForward();

    [ByName]
    public void ToggleLoopIndicatorFlash(bool on)
    {
        if (Flash is not { } flash) return;

        flash.style = on ? TweenStyle.Loop : TweenStyle.Once;
        if (!on) flash.ResetToBeginning();
        flash.Enabled = on;
    }

    protected override void OnCreated()
    {
        if (Flash is not { } flash) return;

        // Only an end with Factor above 0 starts the way back, so a reverse run that ends at 0
        // does not start another.
        flash.Finished.Set(() =>
        {
            if (flash.Factor > 0) flash.PlayReverse();
        });
    }
}
