namespace PexloGames;

/// <summary>What the player is asked before it happens.</summary>
static class Confirmation
{
    const int leastDear = 10;
    const float dearShare = 0.25f;

    /// <summary>All goods that one click buys for gems are sold through here. If the price is high for what the player has, he is asked first.</summary>
    public static void AskIfDear(Supply? gems, int price, Action buy)
    {
        int owned = gems?.Amount ?? 0;
        if (price < leastDear || price < owned * dearShare || price > owned) buy();
        else Tell.Ask("Spend that much?", Terms.Say("This costs {AMOUNT} of your {TOTAL} gems.", ("AMOUNT", price), ("TOTAL", owned)), buy);
    }

    /// <param name="reason">Why he should, if he has not asked for it himself, or what he gives up.</param>
    public static void AskToGoHome(Action accepted, string reason = "")
    {
        const string question = "Are you sure you want to return to the base?";
        Tell.Ask("Go Back to Base?", reason == "" ? question : Terms.Say(reason) + " " + Terms.Say(question), accepted);
    }
}
