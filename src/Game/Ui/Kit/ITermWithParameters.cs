/*
 * Carries a term together with the values that DynamicLocalizedUILabel sets before it shows the
 * term.
 */
namespace PexloGames;

/// <summary>A term with values for its placeholders.</summary>
public interface ITermWithParameters
{
    /// <summary>
    /// Null stands for no parameters, and the label then sets none.
    /// </summary>
    IReadOnlyList<TermParameter>? ParamValue { get; }
    string Term { get; }
}

public sealed class TermWithParameters(string term, IReadOnlyList<TermParameter>? paramValue) : ITermWithParameters
{
    public string Term { get; } = term;
    public IReadOnlyList<TermParameter>? ParamValue { get; } = paramValue;

    public TermWithParameters(string term, string name, string value) : this(term, [new TermParameter { name = name, value = value }]) { }
}
