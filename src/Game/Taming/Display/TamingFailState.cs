/*
 * Tells the player that the dinosaur escaped, then ends the taming one second later. StartState
 * starts that delay, and StateEnd hides the popup.
 */
namespace PexloGames;

/// <summary>The state after a failed capture. A dinosaur that was hit by canisters attacks the player.</summary>
public sealed class TamingFailState : TamingState
{
    const float seconds = 1;

    public PopupWindow failedPopup = null!;
    public DynamicLocalizedUILabel escapedLabel = null!;

    public override void StartState()
    {
        failedPopup.Show();
        escapedLabel.SetTextFromTerm([new() { name = "DINO", value = dino.characterData.Name }], "DinoEscaped");
        After(Wait.Seconds(seconds), EndTamingAndAttackPlayer);
    }

    public override void StateEnd()
    {
        base.StateEnd();
        failedPopup.Hide();
    }

    void EndTamingAndAttackPlayer()
    {
        tamingStateMachine.EndStateMachine();
        // Both values are read after the state machine has ended, so EndStateMachine must leave
        // them intact. At 0 percent there is no attack.
        if (tamingStateMachine.capturePercent > 0 && tamingStateMachine.dino is { AI: { } mind }) mind.StartAttacking(player.rider, showCutscene: true);
    }
}
