namespace PexloGames;

/// <summary>How one type of resource is gathered, and what it gives.</summary>
public sealed class CraftingResourceData : DataAsset
{
    public CraftingResourcesAndCraftableKeys resourceType;

    /// <summary>The best tool of this type that the player owns increases the amount.</summary>
    public ToolType toolType;

    /// <summary>A factor for the last piece.</summary>
    public Vector2Int destructionBonus;

    /// <summary>The upper end is exclusive unless both are equal.</summary>
    public Vector2Int resourcesPerYield = new(1, 1);

    /// <summary>How many times it can be gathered.</summary>
    public Vector2Int resourceAmountMinMax = new(1, 1);

    public float minRespawnDelay = 5, maxRespawnDelay = 30;
    public float gatherDelay;
    public string actionSprite = "";
    public float maxTargetDistance = 10;

    /// <summary>One is chosen each time.</summary>
    public AudioClip[] resourceGatheredSound = [];
    public AudioClip? resourceDestroyedSound;
    public Template? destroyEmission;

    /// <summary>True if it is mined, false if it is picked.</summary>
    public bool isOre;

    /// <summary>The effect while it is mined. See <see cref="MiningBeam"/>.</summary>
    public Template? beam;

    /// <summary>The material while it is the player's target.</summary>
    public Material? outlineMaterial;

    public CraftingResourcesAndCraftableKeys ResourceType => resourceType;
    public ToolType ToolType => toolType;
    public Vector2Int DestructionBonus => destructionBonus;
    public Vector2Int ResourcesPerYield => resourcesPerYield;
    public Vector2Int ResourceAmountMinMax => resourceAmountMinMax;
    public float MinRespawnDelay => minRespawnDelay;
    public float MaxRespawnDelay => maxRespawnDelay;
    public float GatherDelay => gatherDelay;
    public string ActionSprite => actionSprite;
    public float MaxTargetDistance => maxTargetDistance;
    public AudioClip? ResourceGatheredSound => resourceGatheredSound.Length == 0 ? null : resourceGatheredSound[Chance.Range(0, resourceGatheredSound.Length)];
    public AudioClip? ResourceDestroyedSound => resourceDestroyedSound;
    public Template? DestroyEmission => destroyEmission;
    public bool IsOre => isOre;
    public Material? OutlineMaterial => outlineMaterial;
}

public sealed class CraftingResourcesDictionary : SerializableDictionary<CraftingResourceEnum, CraftingResourceData>;
