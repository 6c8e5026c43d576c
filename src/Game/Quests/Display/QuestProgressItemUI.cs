/*
 * Fills one row of the objective list with a quest's title, counter, icon and colours. SetQuest
 * writes each of these for both states, so nothing from an earlier call remains when the row is
 * set again.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>One row in the list of objectives. The current one is highlighted, completed ones have a tick.</summary>
public sealed class QuestProgressItemUI : Component
{
    public const string STRING_FORMAT_QUESTPROGRESS = "[ {0}/{1} ]";

    static readonly Colour present = new(0.94f, 0.72f, 0.24f), done = new(0.2622f, 0.3679f, 0.37f), tick = new(0, 1, 0);

    public Sprite missionIcon = null!;
    public Label questName = null!, questProgressText = null!;

    /// <summary>The highlight of the current objective.</summary>
    public SceneObject? activeGround;

    public void SetQuest(QuestObjective quest, bool isActiveObjective)
    {
        SetQuestName(quest.Title);
        int needed = quest.RequiredProgress;
        // An uncounted objective has no counter. The present one shows its real progress, such as
        // "[ 2/5 ]", while a completed one repeats the needed amount, "[ 5/5 ]", whatever its
        // progress says. One that is neither stays blank.
        questProgressText.text = !quest.IsCounted ? "" : isActiveObjective
            ? string.Format(CultureInfo.InvariantCulture, STRING_FORMAT_QUESTPROGRESS, quest.Progress, needed)
            : quest.Complete ? string.Format(CultureInfo.InvariantCulture, STRING_FORMAT_QUESTPROGRESS, needed, needed) : "";

        var colour = isActiveObjective ? present : done;
        missionIcon.sprite = isActiveObjective ? "icon_chevron" : "icon_check";
        missionIcon.Colour = isActiveObjective ? present : tick;
        activeGround.Alive()?.ActiveSelf = isActiveObjective;
        (questName.Colour, questProgressText.Colour) = (colour, colour);
    }

    public void SetQuestName(string name) => DynamicLocalizedUILabel.On(questName).SetTextFromTerm(name);
}
