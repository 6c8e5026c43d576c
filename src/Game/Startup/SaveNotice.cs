namespace PexloGames;

/// <summary>Tells the player if something was wrong with his save when the game began.</summary>
public sealed class SaveNotice : Component
{
    protected override void Tick()
    {
        if (Preferences.Notice is null) Enabled = false;
        if (Preferences.Notice is not { } notice || LoadingScreenController.Instance is { IsShowing: true } || UIFramework.Instance is not { } framework) return;

        Preferences.Notice = null;
        if (framework.SpawnDialogPopup(framework.systemConfirmPopup) is not { } dialog) return;

        dialog.SetHeaderTerm("Your save");
        dialog.SetBodyTerm(notice);
        dialog.SetAcceptButtonTerm("All right");
        dialog.AddAcceptCallback(dialog.Hide);
        if (dialog.declineButton.Alive() is { } decline) decline.Object.ActiveSelf = false;
    }
}
