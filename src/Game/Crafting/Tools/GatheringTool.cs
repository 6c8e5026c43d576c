namespace PexloGames;

/// <summary>A tool that brings more out of what is gathered, in better and better makes. It never wears out.</summary>
public sealed class GatheringTool : DataAsset
{
    const string TOOL_USES_KEY = "ToolUses";

    /// <summary>What one tool of a tier adds. There are no other tiers than these.</summary>
    public ToolUsesDictionary UsesPerToolCraft = new();

    /// <summary>By tier.</summary>
    public ToolUsesDictionary YieldMultiplier = new();

    readonly Dictionary<int, string> toolNames = [];

    /// <summary>How many there are now, and of which tier.</summary>
    public event Action<int, int>? OnToolAmountChanged;

    /// <summary>By tier; the player has those that are above 0.</summary>
    public Dictionary<int, int> Uses { get; } = [];

    public ToolType toolType { get; private set; }

    /// <summary>Whoever listened before is forgotten.</summary>
    public void Initialise(ToolType type)
    {
        OnToolAmountChanged = null;
        toolType = type;
        foreach (int tier in UsesPerToolCraft.Keys)
        {
            Uses[tier] = Preferences.Protected.GetInt(KeyOf(tier));
            YieldMultiplier.TryAdd(tier, 1);
        }
    }

    public void CreateTool(int tier)
    {
        if (!UsesPerToolCraft.TryGetValue(tier, out int uses))
        {
            Debug.LogError($"{AssetName} has no tier {tier}");
            return;
        }
        Uses[tier] = Uses.GetValueOrDefault(tier) + Math.Max(uses, 1);
        Preferences.Protected.SetInt(KeyOf(tier), Uses[tier]);
        OnToolAmountChanged?.Invoke(GetNumberOfTools(tier), tier);
    }

    public int GetHighestTier()
    {
        int highest = 0;
        foreach (var (tier, uses) in Uses)
            if (uses > 0 && tier > highest) highest = tier;
        return highest;
    }

    public int GetNumberOfTools(int tier) => (Uses.GetValueOrDefault(tier) + PerTool(tier) - 1) / PerTool(tier);

    /// <summary>What is left of the one in hand.</summary>
    public int GetUsesForCurrentTool(int tier) => Uses.GetValueOrDefault(tier) is > 0 and var uses ? uses - PerTool(tier) * (GetNumberOfTools(tier) - 1) : 0;

    public void SetToolName(int tier, string toolName) => toolNames[tier] = toolName;
    public string GetToolName(int tier) => toolNames.GetValueOrDefault(tier, "");

    int PerTool(int tier) => Math.Max(UsesPerToolCraft.GetValueOrDefault(tier), 1);

    string KeyOf(int tier) => $"{toolType}{tier}{TOOL_USES_KEY}";
}

/// <summary>Numbers by tier.</summary>
public sealed class ToolUsesDictionary : SerializableDictionary<int, int>;
