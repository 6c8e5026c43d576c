namespace PexloGames;

/// <summary>Converts a look to text and back, for saving. Materials are saved by name.</summary>
public static class CharacterAppearanceDataSerializer
{
    /// <summary>The elements of the text in order.</summary>
    public sealed class CharacterAppearanceDataSerializable
    {
        public Genders gender;
        public string? shirtMaterialID, pantsMaterialID, skinMaterialID, hairMaterialID;
        public int hairIndex, weaponIndex, tankIndex;
        public bool lensOn, shoulderPadOn, earpieceOn;
    }

    public static string Serialize(CharacterAppearanceData data) => XmlRecord.Write(new CharacterAppearanceDataSerializable
    {
        gender = data.gender,
        shirtMaterialID = NameOf(data.shirtMaterial),
        pantsMaterialID = NameOf(data.pantsMaterial),
        skinMaterialID = NameOf(data.skinMaterial),
        hairMaterialID = NameOf(data.hair.hairMaterial),
        hairIndex = data.hair.hairMeshIndex,
        weaponIndex = data.weaponIndex,
        tankIndex = data.tankIndex,
        lensOn = data.lensOn,
        shoulderPadOn = data.shoulderPadOn,
        earpieceOn = data.earpieceOn,
    });

    /// <summary>Returns null if the text is not valid. Materials that do not exist any more are replaced with the default ones.</summary>
    public static CharacterAppearanceData? Deserialize(string data)
    {
        if (!XmlRecord.TryRead(data, out CharacterAppearanceDataSerializable read) || !Enum.IsDefined(read.gender)) return null;

        var materials = CharacterMaterialDatabase.Instance;
        return new(
            null, read.gender,
            GetMaterialByID(read.shirtMaterialID, materials.GetDefaultShirt(read.gender)),
            GetMaterialByID(read.pantsMaterialID, materials.GetDefaultPants(read.gender)),
            GetMaterialByID(read.skinMaterialID, materials.GetDefaultSkin(read.gender)),
            new(GetMaterialByID(read.hairMaterialID, materials.GetDefaultHair(read.gender)), read.hairIndex),
            read.weaponIndex, read.tankIndex, read.lensOn, read.shoulderPadOn, read.earpieceOn);
    }

    static Material? GetMaterialByID(string? materialID, Material? defaultMaterial) =>
        materialID is not null && CharacterMaterialDatabase.Instance.materialStringToID.TryGetValue(materialID, out byte id)
            ? CharacterMaterialDatabase.Instance.characterMaterialsByID[id] : defaultMaterial;

    /// <summary>Null for materials that could not be found again by name.</summary>
    static string? NameOf(Material? material) =>
        material is not null && CharacterMaterialDatabase.Instance.IDByCharacterMaterial.ContainsKey(material) ? material.AssetName : null;
}
