namespace PexloGames;

/// <summary>Opens a dialog that asks the player before something happens.</summary>
static class Confirmation
{
    public static void AskToGoHome(Action accepted) => Ask("Go Back to Base?", "Are you sure you want to return to the base?", accepted);

    public static SystemDialogPopup? Ask(string header, string body, Action accepted)
    {
        if (UIFramework.Instance is not { } framework || framework.SpawnDialogPopup(framework.systemConfirmPopup) is not { } dialog) return null;

        dialog.SetHeaderTerm(header);
        dialog.SetBodyTerm(body);
        dialog.AddAcceptCallback(() =>
        {
            dialog.Hide();
            accepted();
        });
        dialog.AddDeclineCallback(dialog.Hide);
        return dialog;
    }
}
