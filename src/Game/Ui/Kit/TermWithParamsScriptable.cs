namespace PexloGames;

/// <summary>A term with values for its placeholders, as a data asset.</summary>
public sealed class TermWithParamsScriptable : DataAsset, ITermWithParameters
{
    public List<TermParameter> paramValue = [];
    public string term = "";

    IReadOnlyList<TermParameter> ITermWithParameters.ParamValue => paramValue;
    string ITermWithParameters.Term => term;
}
