namespace PexloGames;

/// <summary>A tool that increases the amount of gathered resources. It has several tiers and never breaks.</summary>
public sealed partial class GatheringTool : DataAsset
{
    const string TOOL_USES_KEY = "ToolUses";

    /// <summary>The uses that crafting one tool adds, by tier. It also lists all tiers.</summary>
    public ToolUsesDictionary UsesPerToolCraft = new();

    /// <summary>The factor for the gathered amount, by tier.</summary>
    public ToolUsesDictionary YieldMultiplier = new();

    readonly Dictionary<int, string> toolNames = [];

    /// <summary>Raised with the new number of tools and their tier.</summary>
    public Signal<int, int> OnToolAmountChanged { get; } = new();

    /// <summary>The remaining uses by tier. The player owns the tiers above 0.</summary>
    public Dictionary<int, int> Uses { get; } = [];

    public ToolType toolType { get; private set; }

    /// <summary>Loads the uses and removes all listeners.</summary>
    public void Initialise(ToolType type)
    {
        OnToolAmountChanged.Clear();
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
        OnToolAmountChanged.Raise(GetNumberOfTools(tier), tier);
    }

    public int GetHighestTier()
    {
        int highest = 0;
        foreach (var (tier, uses) in Uses)
            if (uses > 0 && tier > highest) highest = tier;
        return highest;
    }

    public int GetNumberOfTools(int tier) => (Uses.GetValueOrDefault(tier) + PerTool(tier) - 1) / PerTool(tier);

    public void SetToolName(int tier, string toolName) => toolNames[tier] = toolName;

    int PerTool(int tier) => Math.Max(UsesPerToolCraft.GetValueOrDefault(tier), 1);

    string KeyOf(int tier) => $"{toolType}{tier}{TOOL_USES_KEY}";
}

/// <summary>Numbers by tier.</summary>
public sealed class ToolUsesDictionary : SerializableDictionary<int, int>;
