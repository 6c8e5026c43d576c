namespace PexloGames;

public partial class DinoPreviewer
{
    const float healthbarAnkyStegoPosY = 409, healtharNormalPosY = 211;

    /// <summary>True if the bars stand higher beside broad models.</summary>
    public bool barsFollowTheModel;

    partial void PlaceBars(bool isBroad)
    {
        if (barsFollowTheModel) healthbarAndXP.Object.SetY(isBroad ? healthbarAnkyStegoPosY : healtharNormalPosY, Space.Self);
    }
}
