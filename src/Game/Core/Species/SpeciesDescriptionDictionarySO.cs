/*
 * Maps each species to its heading and description texts through a dictionary kept in the asset.
 */
namespace PexloGames;

/// <summary>The texts about each species in the dinosaur index.</summary>
public sealed class SpeciesDescriptionDictionarySO : DataAsset
{
    public SpeciesDescriptionDictionary speciesDescriptionDictionary = new();

    /// <summary>
    /// A species without an entry logs an error and gives null, so callers must check the result.
    /// </summary>
    public DescriptionData? GetValue(Species species)
    {
        if (speciesDescriptionDictionary.TryGetValue(species, out var found)) return found;

        Debug.LogError($"speciesDescriptionDictionary doesn't contain key: {species}");
        return null;
    }
}

public sealed class SpeciesDescriptionDictionary : SerializableDictionary<Species, DescriptionData>;
