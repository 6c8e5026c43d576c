/*
 * The first quest means player level 1 and group index 0.
 */
namespace PexloGames;

public partial class ProgressQuestController
{
    public bool IsPlayerOnFirstQuest() => OversightModel.Instance.PlayerXpBank.PlayerLevel == 1 && CurrentLevelQuestIndex == 0;
}
