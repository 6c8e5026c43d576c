namespace PexloGames;

public partial class Wayfarer
{
    /// <summary>What he is saying now.</summary>
    public string? Words => words.Alive() is null ? null : says[said];
}
