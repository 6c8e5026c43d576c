namespace PexloGames;

/// <summary>A term with its parameters, as a file.</summary>
public sealed class TermWithParamsScriptable : DataAsset, ITermWithParameters
{
    public List<TermParameter> paramValue = [];
    public string term = "";

    IReadOnlyList<TermParameter> ITermWithParameters.ParamValue => paramValue;
    string ITermWithParameters.Term => term;
}
