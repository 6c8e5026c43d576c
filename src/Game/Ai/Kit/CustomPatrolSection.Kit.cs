namespace PexloGames;

public partial class CustomPatrolSection
{
    public Dino SpawnDino(CharacterData dinoBreed, int evolutionLevel, float dinoStrength) =>
        SpawnDinoForSection(dinoBreed, evolutionLevel, StrengthCalculator.CalculateLevelFromStrength(dinoStrength, dinoBreed.strengthIndex));
}
