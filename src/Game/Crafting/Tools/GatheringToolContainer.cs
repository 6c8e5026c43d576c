/*
 * Passes each call on to the tool that Tools holds for the given type. A type without an entry is
 * no error: queries answer 0 and other calls do nothing.
 */
namespace PexloGames;

/// <summary>The gathering tool of each type.</summary>
public sealed partial class GatheringToolContainer : DataAsset
{
    public ToolDictionary Tools = new();

    public void Initialise()
    {
        // Must run before CreateTool, because the type given here becomes part of the key under
        // which the tool saves its uses. It also drops the tool's listeners, so subscribe
        // afterwards.
        foreach (var (type, tool) in Tools) tool.Initialise(type);
    }

    /// <summary>The highest tier that the player owns, or 0.</summary>
    public int GetHighestTierTool(ToolType type) => Tools.GetValueOrDefault(type)?.GetHighestTier() ?? 0;

    /// <summary>
    /// After Initialise a tier that can be crafted but has no factor of its own gives 1.
    /// </summary>
    public int GetYieldMultiplier(ToolType type, int tier) => Tools.GetValueOrDefault(type)?.YieldMultiplier.GetValueOrDefault(tier) ?? 0;

    public void CreateTool(ToolType type, int tier) => Tools.GetValueOrDefault(type)?.CreateTool(tier);

    public int GetCurrentQuantityOfTool(ToolType type, int tier) => Tools.GetValueOrDefault(type)?.GetNumberOfTools(tier) ?? 0;

    public void SetToolName(ToolType type, int tier, string toolName) => Tools.GetValueOrDefault(type)?.SetToolName(tier, toolName);
}

public sealed class ToolDictionary : SerializableDictionary<ToolType, GatheringTool>;
