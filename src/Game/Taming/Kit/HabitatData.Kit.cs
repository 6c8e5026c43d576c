/*
 * Compares a species' habitat class with this one, and looks for saddled inhabitants; with no
 * inhabitants the answer is false.
 */
namespace PexloGames;

public partial class HabitatData
{
    public bool TypeMatches(Species species) => CharacterData.HabitatOf(species) == habitatClass;
    public bool IsAnyDinoSaddled() => Characters.Exists(dino => dino.IsSaddled);
}
