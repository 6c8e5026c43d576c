/*
 * Keeps the kind of state given to the constructor readable and unchangeable.
 */
namespace PexloGames;

public partial class DinoAiState
{
    public DinoAIState aiState { get; } = aiState;
}
