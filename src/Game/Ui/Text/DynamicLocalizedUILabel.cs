namespace PexloGames;

/// <summary>Sets the text of the label beside it from terms that code chooses, and updates it when the language changes.</summary>
public partial class DynamicLocalizedUILabel : Component
{
    public Label UiLabel => Object.Get<Label>() ?? Object.Add<Label>();

    LocalisedLabel Localised => Object.Get<LocalisedLabel>() ?? Object.Add<LocalisedLabel>();
    TermParameters Parameters => Object.Get<TermParameters>() ?? Object.Add<TermParameters>();

    /// <summary>Returns the component beside a label, and adds one if there is none.</summary>
    public static DynamicLocalizedUILabel On(Label label) => label.Object.Get<DynamicLocalizedUILabel>() ?? label.Object.Add<DynamicLocalizedUILabel>();

    /// <summary>A text that is no term is shown unchanged.</summary>
    public virtual void SetTextFromTerm(string term)
    {
        if (CheckIfTermExists(term)) Show(term);
        else Write(term);
    }

    /// <summary>If the term does not exist, the label keeps its text.</summary>
    public void SetTextFromTerm(string name, string value, string term) => SetTextFromTerm([new TermParameter { name = name, value = value }], term);

    public void SetTextFromTerm(IReadOnlyList<TermParameter> paramValues, string term)
    {
        if (!CheckIfTermExists(term)) return;

        foreach (var parameter in paramValues) Parameters.Set(parameter.name, parameter.value);
        Show(term);
    }

    /// <summary>Shows the game's own words, also if they were put together from several terms. They change with the language.</summary>
    public void Say(string words) => Show(words);

    /// <summary>Shows a text without translating it.</summary>
    public void SetText(string text) => Write(text);

    public static bool CheckIfTermExists(string term) => Terms.Exists(term);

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
