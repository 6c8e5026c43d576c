namespace PexloGames;

/// <summary>Opens a dialog that asks the player before something happens.</summary>
static class Confirmation
{
    const int leastDear = 10;
    const float dearShare = 0.25f;

    /// <summary>All goods that one click buys for gems are sold through here. If the price is high for what the player has, he is asked first.</summary>
    public static void AskIfDear(Supply? gems, int price, Action buy)
    {
        int owned = gems?.Amount ?? 0;
        if (price < leastDear || price < owned * dearShare || price > owned) buy();
        else Ask("Spend so much?", Terms.Say("This costs {AMOUNT} of your {TOTAL} gems.", ("AMOUNT", price), ("TOTAL", owned)), buy);
    }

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
