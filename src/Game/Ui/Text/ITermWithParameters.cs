namespace PexloGames;

/// <summary>A text of the game's language files with what is put into it.</summary>
public interface ITermWithParameters
{
    IReadOnlyList<TermParameter>? ParamValue { get; }
    string Term { get; }
}

public sealed class TermWithParameters(string term, IReadOnlyList<TermParameter>? paramValue) : ITermWithParameters
{
    public string Term { get; } = term;
    public IReadOnlyList<TermParameter>? ParamValue { get; } = paramValue;

    public TermWithParameters(string term, string name, string value) : this(term, [new TermParameter { name = name, value = value }]) { }
}
