namespace PexloGames;

/// <summary>The present objective, with a button that shows the way.</summary>
[Unfinished("it shows nothing")]
public sealed class QuestDisplayPopout : UIParent
{
    public void SetDisplay(QuestObjective quest, QuestController questController) { }
}
