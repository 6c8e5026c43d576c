namespace PexloGames;

/// <summary>Asks the player before he sells a dinosaur.</summary>
static class SellQuestion
{
    /// <summary>
    /// Returns null if it cannot be sold: the player is told why. Both texts may name the species {DINO} and the price {AMOUNT}.
    /// </summary>
    public static SystemDialogPopup? Ask(Dino dino, string header, string body, Action? whenSold = null)
    {
        if (DinoSellHandler.Instance is not { } buyer || !buyer.CanSell(dino)
            || PenManager.Instance?.penUIManager?.SellDinoPopupInstance is not { } question)
            return null;

        int value = buyer.CalculateDinoValue(dino);
        question.SetHeaderTerm(Say(header));
        question.SetBodyTerm(Say(body) + Warning(dino));
        question.Object.Get<SellDialogContentUI>().Alive()?.SetupDinoSellContent(dino, value);
        question.AcceptOnlyByClick();
        question.AddDeclineCallback(question.Hide);
        question.AddAcceptCallback(() =>
        {
            if (buyer.SellDino(dino)) whenSold?.Invoke();
            question.Hide();
        });
        question.Hear(dino.Object.Leaving, question.Hide); // it may run away meanwhile
        question.Show();
        return question;

        string Say(string term) => Terms.Say(term, ("DINO", dino.species), ("AMOUNT", value));
    }

    /// <summary>
    /// Whoever sells his only dinosaur shall know it, and so shall whoever is to keep one like it, or would have to raise another one from the beginning.
    /// </summary>
    public static string Warning(Dino dino) =>
        DinoSellHandler.IsOnlyOne(dino) ? "\n" + Terms.Say("You have no other dinosaur!")
        : OversightModel.Instance.StoryQuestController.AsksToKeep(dino) ? "\n" + Terms.Say("Your task is to keep one!")
        : DinoSellHandler.IsToGrow(dino) ? "\n" + Terms.Say("Later tasks ask for one that has grown!") : "";
}
