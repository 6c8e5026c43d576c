/*
 * Creates blueprints in two ways that end in the same overload: story dinosaurs get their level
 * from a strength and the strength index of their kind, while a message supplies level, kind and
 * evolution as packed bits.
 */
namespace PexloGames;

public partial class DinoBlueprint
{
    public static DinoBlueprint CreateDinoBlueprint(CharacterData characterData, float dinoStrength, int evolutionLevel) =>
        CreateDinoBlueprint(characterData, StrengthCalculator.CalculateLevelFromStrength(dinoStrength, characterData.strengthIndex), evolutionLevel, -1,
            storyAIDino: true);

    /// <summary>Reads a dinosaur from a message. It belongs to a player and has full health.</summary>
    public static DinoBlueprint CreateDinoBlueprint(byte[] bytes)
    {
        var (level, id, evolution) = Deserialize(bytes);
        return CreateDinoBlueprint(CharacterDataContainer.GetCharacterData(id), level, evolution, -1, storyAIDino: false);
    }

    public static BlueprintData Deserialize(byte[] bytes)
    {
        var bits = CompressionExtentions.ToBoolList(bytes);
        int index = 0;
        // Arguments are evaluated from left to right and share the index, so this order and these
        // widths must match the ones used for writing.
        return new(Next(levelBits), Next(NUM_CHARACTER_DATA_BITS), Next(evolutionBits));

        int Next(int length) => CompressionExtentions.DecodeInt(bits, ref index, length, 1);
    }
}
