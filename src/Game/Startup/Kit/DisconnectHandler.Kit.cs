namespace PexloGames;

public partial class DisconnectHandler
{
    /// <summary>Connect to the same region again, even if the settings name another one by now.</summary>
    public bool joinNewRegion;

    partial void ChooseRegion(ref string region)
    {
        if (joinNewRegion) region = Net.Region;
    }
}
