namespace PexloGames;

/// <summary>Locks a button until the story has reached a certain point.</summary>
public sealed class LevelButtonLocker : Component
{
    public int unlockLevel, unlockQuest;

    /// <summary>Shown while the button is locked.</summary>
    public SceneObject? lockSign;

    bool isLocked;

    protected override void OnEnabled()
    {
        if (OversightModel.Instance.Alive() is not { } oversight) return; // the template is shown alone, without the game

        if (oversight.PlayerIsBeyondQuest(unlockLevel, unlockQuest))
        {
            if (isLocked) SetPressable(true);
            return;
        }
        SetPressable(false);
        Hear(oversight.StoryQuestController.QuestsModel?.OnNewQuests, OnNewQuests);
    }

    void OnNewQuests(object? sender, EventArgs args)
    {
        if (OversightModel.Instance.PlayerIsBeyondQuest(unlockLevel, unlockQuest)) SetPressable(true);
    }

    void SetPressable(bool canBePressed)
    {
        isLocked = !canBePressed;
        Object.Get<Button>()?.Enabled = canBePressed;
        Object.Get<WidgetCollider>()?.Enabled = canBePressed;
        lockSign.Alive()?.ActiveSelf = !canBePressed;
    }
}
