/*
 * Answers by tool type and tier, with 0 or an empty name for a type that Tools lacks, so callers
 * need no check.
 */
namespace PexloGames;

public partial class GatheringToolContainer
{
    public int GetNumOfUsesLeft(ToolType type, int tier) => Tools.GetValueOrDefault(type)?.Uses.GetValueOrDefault(tier) ?? 0;
    /// <summary>
    /// With 3 tools of 10 uses each and 25 uses left in all, the current one has 25 - 10 * 2 = 5.
    /// </summary>
    public int GetUsesOfCurrentTool(ToolType type, int tier) => Tools.GetValueOrDefault(type)?.GetUsesForCurrentTool(tier) ?? 0;
    public string GetToolName(ToolType type, int tier) => Tools.GetValueOrDefault(type)?.GetToolName(tier) ?? "";
}
