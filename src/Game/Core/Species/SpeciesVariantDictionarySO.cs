namespace PexloGames
{
    /// <summary>The kinds of dinosaurs that each species comes in.</summary>
    public sealed class SpeciesVariantDictionarySO : DataAsset
    {
        public SpeciesVariantDictionary speciesVariantDictionary = new();
    }

    public sealed class SpeciesVariantDictionary : SerializableDictionary<Species, global::CharacterDataList>;
}

/// <summary>A plain list of them; the asset of the same name holds all.</summary>
public sealed class CharacterDataList : List<PexloGames.CharacterData>;
