using System.Globalization;

namespace PexloGames;

/// <summary>One objective with its progress and a button that shows the way.</summary>
public sealed partial class QuestDisplayPopout : UIParent
{
    public enum Display { FRACTION, PERCENTAGE }

    public Label title = null!, objectiveCount = null!;
    public Button goButton = null!;
    public Slider? bar;

    /// <summary>Toggles the panel with every press of its button.</summary>
    public ToggleEffectEventEmitter? eventEmitter;
    public Display displayType;

    Action? onGo;
    float? titleTop;

    static int TimesTold => UIFramework.Instance?.TimesTold ?? 0;

    public void SetDisplay(QuestObjective quest, QuestController questController)
    {
        DynamicLocalizedUILabel.On(title).SetTextFromTerm(quest.Title);
        SetObjectiveCount(quest);
        goButton.Object.ActiveSelf = !quest.Complete;
        if (onGo is not null) goButton.Clicks.Remove(onGo);
        onGo = () =>
        {
            eventEmitter.Alive()?.OnClick();
            bool sawWay = questController.drawNavPath.Alive() is { IsDrawing: true };
            int told = TimesTold; // news may still be there, which is no answer to this click
            questController.GoQuestAction(quest);
            bool isFighting = Game.LocalRider is { IsFighting: true }; // then he can't travel to the place of the objective either
            if (sawWay && (quest.GoToActionDrawsPath || isFighting) && PlayerScreen.IsWorldInSight && told == TimesTold) // nothing else has changed for him
                Tell.Player(isFighting ? "Finish this fight first" : WordsFor(questController.drawNavPath!), () => quest.Complete);
        };
        goButton.Clicks.Add(onGo);
    }

    static string WordsFor(DrawNavPath way) =>
        way.Object.Get<HighAbove>() is { Hovers: true } ? HighAbove.HowToReachGoal
        : way is { IsAlmostThere: true, HasArrows: false } ? "It's right here. Look around"
        : "Follow the arrows";

    public void SetObjectiveCount(QuestObjective quest)
    {
        float share = quest.requiredProgress > 0 ? (float)quest.Progress / quest.requiredProgress : 1;
        string count = displayType == Display.FRACTION
            ? $"{quest.Progress}/{quest.requiredProgress}" : ((int)(100 * share)).ToString(CultureInfo.InvariantCulture) + "%";
        objectiveCount.text = quest.IsCounted ? count : "";
        bar.Alive()?.Object.ActiveSelf = quest.IsCounted;
        titleTop ??= title.top;
        title.top = quest.IsCounted ? titleTop : null; // without a bar below, it stands in the middle
        bar.Alive()?.Value = share;
        Debug.Log("Quest Progress: " + count);
    }

    public override void Toggle()
    {
        if (Showing) Hide();
        else Show();
    }
}
