namespace PexloGames;

public partial class EarlyFeedbackAsker
{
    /// <summary>Lets the game ask again.</summary>
    public void ResetFeedbackGiven() => feedbackGiven = Preferences.Plain.SetBool(FEEDBACK_KEY, false);
}
