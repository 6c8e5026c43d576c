/*
 * Writes a term with its parameter values on a label, and looks up translations for callers that
 * need only the string.
 */
namespace PexloGames;

public partial class DynamicLocalizedUILabel
{
    public void SetTextFromTerm(ITermWithParameters termWithParameters)
    {
        foreach (var parameter in termWithParameters.ParamValue ?? []) Parameters.Set(parameter.name, parameter.value);
        // A term that does not exist is written as it stands, so the label still shows something.
        if (CheckIfTermExists(termWithParameters.Term)) Show(termWithParameters.Term);
        else Write(termWithParameters.Term);
    }

    public static string? GetTermTranslation(string term)
    {
        // An unknown term is logged but still looked up, so the caller has to expect null.
        if (!CheckIfTermExists(term)) Debug.LogError($"Could not get translation for: '{term}'. Please create term in the database");
        var translation = Terms.Translation(term);
        if (translation is null) Debug.LogError($"There is not translation for the term: '{term}'! Add the translation to the term");
        return translation;
    }
}
