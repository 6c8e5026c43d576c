/*
 * Hides the others five seconds after activation, and shows them again under the same reason when
 * stopped.
 */
namespace PexloGames;

/// <summary>Hides the other players during a part of the story.</summary>
public sealed class DisableOtherPlayersActivation : QuestActivation
{
    const float secondsUntilHidden = 5;

    Routine? hiding;

    public override void StopActivation()
    {
        // Stopped first, or a delay still running would hide them after they were shown.
        GameManager.Instance?.Stop(hiding);
        NetPlayersManager.instance?.Show(HidingReason.Quest);
    }

    protected override void ActivateImpl() =>
        hiding = GameManager.Instance?.After(Wait.Seconds(secondsUntilHidden), static () => NetPlayersManager.instance?.Hide(HidingReason.Quest));
}
