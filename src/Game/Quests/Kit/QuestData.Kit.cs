/*
 * Exposes the activations that run once through a read-only interface.
 */
namespace PexloGames;

public partial class QuestData
{
    public IReadOnlyList<QuestActivation> OnceOnlyActivations => onceOnlyQuestActivations;
}
