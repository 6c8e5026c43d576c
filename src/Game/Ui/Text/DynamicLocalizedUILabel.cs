namespace PexloGames;

/// <summary>Writes texts that the game chooses into the label beside it, in the player's language.</summary>
public class DynamicLocalizedUILabel : Component
{
    public Label UiLabel => Object.Get<Label>() ?? Object.Add<Label>();

    LocalisedLabel Localised => Object.Get<LocalisedLabel>() ?? Object.Add<LocalisedLabel>();
    TermParameters Parameters => Object.Get<TermParameters>() ?? Object.Add<TermParameters>();

    /// <summary>The one beside a label; it gets one if it has none.</summary>
    public static DynamicLocalizedUILabel On(Label label) => label.Object.Get<DynamicLocalizedUILabel>() ?? label.Object.Add<DynamicLocalizedUILabel>();

    /// <summary>What is no term is written as it is.</summary>
    public virtual void SetTextFromTerm(string term)
    {
        if (CheckIfTermExists(term)) Show(term);
        else Write(term);
    }

    /// <summary>Leaves the text as it is when the term does not exist.</summary>
    public void SetTextFromTerm(string name, string value, string term) => SetTextFromTerm([new TermParameter { name = name, value = value }], term);

    public void SetTextFromTerm(IReadOnlyList<TermParameter> paramValues, string term)
    {
        if (!CheckIfTermExists(term)) return;

        foreach (var parameter in paramValues) Parameters.Set(parameter.name, parameter.value);
        Show(term);
    }

    public void SetTextFromTerm(ITermWithParameters termWithParameters)
    {
        foreach (var parameter in termWithParameters.ParamValue ?? []) Parameters.Set(parameter.name, parameter.value);
        if (CheckIfTermExists(termWithParameters.Term)) Show(termWithParameters.Term);
        else Write(termWithParameters.Term);
    }

    /// <summary>Writes exactly this text, in every language.</summary>
    public void SetText(string text) => Write(text);

    public static bool CheckIfTermExists(string term) => Terms.Exists(term);

    public static string? GetTermTranslation(string term)
    {
        if (!CheckIfTermExists(term)) Debug.LogError($"Could not get translation for: '{term}'. Please create term in the database");
        var translation = Terms.Translation(term);
        if (translation is null) Debug.LogError($"There is not translation for the term: '{term}'! Add the translation to the term");
        return translation;
    }

    void Show(string term)
    {
        Localised.Enabled = true;
        Localised.Term = term;
    }

    void Write(string text)
    {
        Localised.Enabled = false;
        UiLabel.text = text;
    }
}
