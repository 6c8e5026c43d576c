namespace PexloGames;

public partial class RenderSettingsVolume
{
    /// <summary>In the order in which they were enabled.</summary>
    public static IReadOnlyList<RenderSettingsVolume> ActiveVolumes => active.Value;
}
