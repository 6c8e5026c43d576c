namespace PexloGames;

/// <summary>Writes texts that the game chooses into the label beside it, in the player's language.</summary>
[Unfinished("parameters are not put in yet")]
public class DynamicLocalizedUILabel : Component
{
    public Label UiLabel => Object.Get<Label>()!;

    public virtual void SetTextFromTerm(string term) => UiLabel.text = term;
    public void SetTextFromTerm(string name, string value, string term) => UiLabel.text = term;
    public void SetTextFromTerm(IReadOnlyList<TermParameter> paramValues, string term) => UiLabel.text = term;
    public void SetTextFromTerm(ITermWithParameters termWithParameters) => UiLabel.text = termWithParameters.Term;

    /// <summary>Exactly this, in every language.</summary>
    public void SetText(string text) => UiLabel.text = text;

    public static bool CheckIfTermExists(string term) => Terms.Exists(term);
    public static string? GetTermTranslation(string term) => Terms.Translation(term);
}
