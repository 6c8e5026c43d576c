namespace PexloGames;

/// <summary>How a side of a match is shown.</summary>
public sealed class PvPTeamSO : DataAsset
{
    public string teamName = "";
    public Colour color = Colour.White;

    public string TeamName => teamName;
    public Colour Color => color;

    /// <summary>In the player's language.</summary>
    public string ShownName => Terms.Say(teamName);
}
