/*
 * Builds people by copying a prefab under this object and dressing the copy. The SpawnNPC
 * overloads turn their argument into appearance data and meet in SpawnNPCWithData; a profile first
 * passes through GenerateCharacterData, which keeps its fixed values and draws the open ones from
 * one set of random choices. OnCreated fills Instance, so the component must exist before anybody
 * is spawned through it. People become children of this object, which lets ClearNPCs find them
 * without a list.
 */
namespace PexloGames;

/// <summary>Creates people with a given or a random look.</summary>
public sealed partial class NPCSpawner : Component
{
    const string nothingToChooseFrom = "Could not get a random material from the collection because the collection was null or empty!";

    static readonly PerGame<NPCSpawner?> instance = new(() => null);

    public Template malePrefab = null!, femalePrefab = null!;

    public static NPCSpawner Instance => instance.Value.Alive()!;

    public NPC SpawnNPC(CharacterAppearanceSO characterAppearanceSO) => SpawnNPCWithData(new(characterAppearanceSO));
    public NPC SpawnNPC(CharacterAppearanceProfile characterAppearanceProfile) => SpawnNPCWithData(GenerateCharacterData(characterAppearanceProfile));
    public NPC SpawnNPC(CharacterAppearanceData characterAppearanceData) => SpawnNPCWithData(new(characterAppearanceData));

    /// <summary>Uses the given object without copying it.</summary>
    public NPC SpawnNPCWithData(CharacterAppearanceData characterAppearanceData)
    {
        // Writes the choice back into the caller's object, so a second spawn with it gets the same
        // prefab. A gender other than Female leads to malePrefab.
        characterAppearanceData.prefab ??= characterAppearanceData.gender == Genders.Female ? femalePrefab : malePrefab;
        var person = Objects.Copy(characterAppearanceData.prefab, Object);
        person.GetBelow<CharacterAppearance>(alsoInactive: true)?.ChangeCharacterAppearance(characterAppearanceData);
        return person.Get<NPC>()!;
    }

    /// <summary>Chooses everything at random that the profile leaves open.</summary>
    public CharacterAppearanceData GenerateCharacterData(CharacterAppearanceProfile characterAppearanceProfile)
    {
        CharacterAppearanceData look = new(characterAppearanceProfile.defaultCharacterAppearanceValues);
        // Without random choices the defaults stand alone, and SpawnNPCWithData still picks a
        // prefab by gender if they name none.
        if (DetermineCharacterAppearanceRandomData(characterAppearanceProfile) is not { } choice) return look;

        var gender = look.gender;
        var wardrobe = CharacterMaterialDatabase.Instance;
        // Replaces a prefab from the defaults, unlike the ??= lines below; a null is filled in
        // later by gender.
        look.prefab = choice.prefab;
        look.shirtMaterial ??= GetRandomMaterialFromCollection(choice.shirtMaterials, wardrobe.GetDefaultShirt(gender));
        look.pantsMaterial ??= GetRandomMaterialFromCollection(choice.pantsMaterials, wardrobe.GetDefaultPants(gender));
        look.skinMaterial ??= GetRandomMaterialFromCollection(choice.skinMaterials, wardrobe.GetDefaultSkin(gender));
        if (look.hair.hairMaterial is null) look.hair = GetRandomHairStyleFromCollection(choice.hairAndColorVariations, wardrobe.GetDefaultHair(gender));
        // DEFAULT_NULL_INDEX marks an index as open, whereas -1 is the result when there is
        // nothing to draw from.
        if (look.weaponIndex == CharacterAppearanceSO.DEFAULT_NULL_INDEX) look.weaponIndex = CalculateRandomIndex(choice.weaponIndices, -1);
        if (look.tankIndex == CharacterAppearanceSO.DEFAULT_NULL_INDEX) look.tankIndex = CalculateRandomIndex(choice.tankIndices, -1);
        ChooseLens(look, choice);
        // A part that is already on stays on; otherwise a coin decides, if the choice allows it.
        look.shoulderPadOn |= choice.randomizeShoulderpad && Heads;
        look.earpieceOn |= choice.randomizeEarpiece && Heads;
        return look;
    }

    partial void ChooseLens(CharacterAppearanceData look, CharacterAppearanceRandomData choice);

    public CharacterAppearanceRandomData? DetermineCharacterAppearanceRandomData(CharacterAppearanceProfile characterAppearanceProfile)
    {
        var (man, woman) = (characterAppearanceProfile.maleCharacterAppearanceRandomizerData,
            characterAppearanceProfile.femaleCharacterAppearanceRandomizerData);
        if (man is null && woman is null)
            Debug.Log($"There was no characterAppearanceRandomData applied to the {characterAppearanceProfile.AssetName} scriptable object!");
        // && binds before ||: with both sets a coin decides, with one set that one is taken, with
        // none the result is null.
        return man is null || woman is not null && Heads ? woman : man;
    }

    public Material? GetRandomMaterialFromCollection(List<Material> materialCollection, Material? defaultMaterial)
    {
        if (materialCollection.Count > 0) return materialCollection[Chance.Range(0, materialCollection.Count)];
        Debug.Log(nothingToChooseFrom);
        return defaultMaterial;
    }

    public Hair GetRandomHairStyleFromCollection(List<HairStyleAndColorVariations> hairstyleAndColorVariations, Material? material)
    {
        if (hairstyleAndColorVariations.Count == 0)
        {
            Debug.Log("hairstyleAndColorVariations have not been assigned");
            return new(material, 0);
        }
        // Draws the style before its colour, so the number of colours does not favour a style:
        // with one and four colours, the lone colour has a chance of 1/2, each other 1/8.
        var style = hairstyleAndColorVariations[Chance.Range(0, hairstyleAndColorVariations.Count)];
        return new(GetRandomMaterialFromCollection(style.hairMaterials, material), style.hairMeshIndex);
    }

    public int CalculateRandomIndex(List<int> indices, int defaultIndex)
    {
        if (indices.Count > 0) return indices[Chance.Range(0, indices.Count)];
        Debug.Log(nothingToChooseFrom);
        return defaultIndex;
    }

    public void ClearNPCs()
    {
        foreach (var person in Object.Children.ToArray()) Objects.Destroy(person);
    }

    protected override void OnCreated() => instance.Value = this;

    /// <summary>
    /// The upper bound is excluded, so Range gives 0 or 1.
    /// </summary>
    static bool Heads => Chance.Range(0, 2) == 0;
}
