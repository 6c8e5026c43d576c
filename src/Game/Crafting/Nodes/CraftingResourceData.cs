namespace PexloGames;

/// <summary>How one kind of resource is gathered, and what it brings.</summary>
public sealed class CraftingResourceData : DataAsset
{
    public CraftingResourcesAndCraftableKeys resourceType;

    /// <summary>The best one of these that the player has brings more.</summary>
    public ToolType toolType;

    /// <summary>The last piece brings that many times as much.</summary>
    public Vector2Int destructionBonus;

    /// <summary>The upper end is left out, unless both are the same.</summary>
    public Vector2Int resourcesPerYield = new(1, 1);

    /// <summary>How often it can be gathered before it is used up.</summary>
    public Vector2Int resourceAmountMinMax = new(1, 1);

    public float minRespawnDelay = 5, maxRespawnDelay = 30;
    public float gatherDelay;
    public string actionSprite = "";
    public float maxTargetDistance = 10;

    /// <summary>One of them plays each time.</summary>
    public AudioClip[] resourceGatheredSound = [];
    public AudioClip? resourceDestroyedSound;
    public Template? destroyEmission;

    /// <summary>It is mined and not picked.</summary>
    public bool isOre;

    /// <summary>Shows while it is mined. See <see cref="MiningBeam"/>.</summary>
    public Template? beam;

    /// <summary>While it is the rider's target.</summary>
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
