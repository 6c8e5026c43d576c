/*
 * Hands listeners of the quest model's signals the objective concerned.
 */
namespace PexloGames;

public sealed class QuestEventArgs(QuestObjective about) : EventArgs
{
    public readonly QuestObjective quest = about;
}
