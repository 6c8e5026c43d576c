namespace PexloGames;

public partial class GatheringTool
{
    /// <summary>The uses that are left for the current tool alone.</summary>
    public int GetUsesForCurrentTool(int tier) => Uses.GetValueOrDefault(tier) is > 0 and var uses ? uses - PerTool(tier) * (GetNumberOfTools(tier) - 1) : 0;

    public string GetToolName(int tier) => toolNames.GetValueOrDefault(tier, "");
}
