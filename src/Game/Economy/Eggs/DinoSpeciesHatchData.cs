/*
 * Sums the chances of all dinosaurs of one species in an egg; Egg.GetDinoSpeciesHatchData creates
 * an entry with the first dinosaur and adds the others through AddChance.
 */
namespace PexloGames;

/// <summary>The chance that any kind of one species hatches from an egg.</summary>
public sealed class DinoSpeciesHatchData(Egg egg, Species species, CharacterData dino, float chance) : IComparable<DinoSpeciesHatchData>
{
    public Egg egg { get; set; } = egg;
    public Species species { get; set; } = species;
    public float chance { get; set; } = chance;
    /// <summary>
    /// Stays that of the first dinosaur, whatever AddChance adds later.
    /// </summary>
    public string spriteName { get; set; } = dino.silhouetteSprite;
    public List<CharacterData> dinoCharacters { get; set; } = [dino];

    /// <summary>
    /// With 0.2 so far and 0.1 extra, the species has 0.3.
    /// </summary>
    public void AddChance(CharacterData character, float extraChance)
    {
        dinoCharacters.Add(character);
        chance += extraChance;
    }

    /// <summary>Sorts species from peaceful to dangerous.</summary>
    public int CompareTo(DinoSpeciesHatchData? other) => other is null ? 1 : GetSpeciesValueIndex(species) - GetSpeciesValueIndex(other.species);

    /// <summary>
    /// Lower ranks sort first: Ankylosaurus against Velociraptor gives 0 - 5 = -5. Unlisted species
    /// use their enum number.
    /// </summary>
    public static int GetSpeciesValueIndex(Species species) => species switch
    {
        Species.Ankylosaurus => 0,
        Species.Stegosaurus => 1,
        Species.Brontosaurus => 2,
        Species.Triceratops => 3,
        Species.Pteranodon => 4,
        Species.Velociraptor => 5,
        Species.Tyrannosaurus => 6,
        Species.Spinosaurus => 7,
        _ => (int)species,
    };
}
