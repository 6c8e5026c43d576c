/*
 * Numbers the wearable materials once, when the component is created, and fills four dictionaries
 * that lead from number to material or name and back. Network messages use the numbers and saves
 * use the names. It also hands out the default materials of each gender, which take the place of
 * those that cannot be found.
 */
namespace PexloGames;

/// <summary>Gives every material that people can wear a number for messages and a name for saves.</summary>
[Order(Created = -900)]
public sealed class CharacterMaterialDatabase : Component
{
    static readonly PerGame<CharacterMaterialDatabase?> instance = new(() => null);

    public AppearanceDatabaseSO db = null!;
    public CharacterAppearanceSO defaultMale = null!, defaultFemale = null!;

    public Dictionary<byte, Material> characterMaterialsByID { get; } = [];
    public Dictionary<Material, byte> IDByCharacterMaterial { get; } = [];
    public Dictionary<byte, string> materialIDToString { get; } = [];
    public Dictionary<string, byte> materialStringToID { get; } = [];

    /// <summary>
    /// Null before the component is created and once it is gone, although the type hides this.
    /// </summary>
    public static CharacterMaterialDatabase Instance => instance.Value.Alive()!;

    public Material? GetDefaultHair(Genders gender) => Default(gender).hair.hairMaterial;
    public Material? GetDefaultShirt(Genders gender) => Default(gender).shirtMaterial;
    public Material? GetDefaultPants(Genders gender) => Default(gender).pantsMaterial;
    public Material? GetDefaultSkin(Genders gender) => Default(gender).skinMaterial;

    protected override void OnCreated()
    {
        instance.Value = this;
        // The number is the place in the list, so sender and receiver need the same order.
        foreach (var (place, material) in db.Scrape().Index())
        {
            // A missing material still uses up its place, so those after it keep their numbers.
            if (material is null) Debug.LogErrorFormat("CharacterMaterialDatabase contains a missing material ({0})!", place);
            else if (place > byte.MaxValue) Debug.LogError($"There are too many materials for people: {material.AssetName} has no number", this);
            else if (!materialStringToID.TryAdd(material.AssetName, (byte)place))
                Debug.LogError($"Two materials for people are called {material.AssetName}", this);
            else
            {
                // Reached only when the name was new: of two equal names the first keeps its
                // number and the second gets none.
                characterMaterialsByID[(byte)place] = material;
                IDByCharacterMaterial[material] = (byte)place;
                materialIDToString[(byte)place] = material.AssetName;
            }
        }
    }

    /// <summary>
    /// Both falls to the female default.
    /// </summary>
    CharacterAppearanceSO Default(Genders gender) => gender == Genders.Male ? defaultMale : defaultFemale;
}
