namespace PexloGames;

public partial class UITween
{
    /// <summary>True if it leaves before all others.</summary>
    public bool alwaysFirst;
}
