namespace PexloGames;

/// <summary>The name and the colour of a team.</summary>
public sealed partial class PvPTeamSO : DataAsset
{
    public string teamName = "";
    public Colour color = Colour.White;
    public Colour Color => color;

    /// <summary>The translated name.</summary>
    public string ShownName => Terms.Say(teamName);
}
