/*
 * Shows the overlay for a limited time, frame by frame, and passes a target to the blocking
 * indicator.
 */
namespace PexloGames;

public partial class BattleEntityOverlay
{
    /// <summary>Does nothing if it is visible already.</summary>
    public virtual IEnumerator<Wait> MakeVisibleForSeconds(float seconds)
    {
        if (IsVisible) yield break;

        for (float shown = 0; shown < seconds; shown += Time.Delta)
        {
            // Set again in each frame, so that a call which hides it meanwhile does not cut the
            // time short.
            ToggleVisibility(true);
            yield return Wait.NextFrame;
            if (!IsAlive) yield break;
        }
        ToggleVisibility(false);
    }

    public virtual void SetBlockingIndicatorTargetEntity(BattleEntity entity) => blockingIndicator.Alive()?.SetTargetEntity(entity);
}
