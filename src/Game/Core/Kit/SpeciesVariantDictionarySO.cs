namespace PexloGames
{
    /// <summary>The kinds that belong to each species.</summary>
    public sealed class SpeciesVariantDictionarySO : DataAsset
    {
        public SpeciesVariantDictionary speciesVariantDictionary = new();
    }

    public sealed class SpeciesVariantDictionary : SerializableDictionary<Species, global::CharacterDataList>;
}

/// <summary>A plain list of kinds, not the asset of the same name, which holds all of them.</summary>
public sealed class CharacterDataList : List<PexloGames.CharacterData>;
