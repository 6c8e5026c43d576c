namespace PexloGames;

/// <summary>Nobody else is seen while the player lives through something of his own.</summary>
public sealed class DisableOtherPlayersActivation : QuestActivation
{
    const float secondsUntilHidden = 5;

    Routine? hiding;

    public override void StopActivation()
    {
        if (GameManager.Instance is not { } game) return;

        game.Stop(hiding);
        game.TogglePlayerVisibility(true);
        game.CanToggleVisibilityOnCombatChange = true;
    }

    protected override void ActivateImpl() => hiding = GameManager.Instance?.PerformActionAfterDelay(Hide, secondsUntilHidden);

    /// <summary>A fight that ends must not show them again.</summary>
    static void Hide()
    {
        var game = GameManager.Instance!;
        game.TogglePlayerVisibility(false);
        game.CanToggleVisibilityOnCombatChange = false;
    }
}
