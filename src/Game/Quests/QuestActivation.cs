namespace PexloGames;

/// <summary>A change in the game that a rank or a group of quests makes when it begins.</summary>
public abstract class QuestActivation : DataAsset
{
    /// <summary>True if it should not run once the story is past <see cref="ignoreAfterIndex"/>.</summary>
    public bool ignoreAfterCertainQuest;

    /// <summary>The index of the last group in the rank for which it runs.</summary>
    public int ignoreAfterIndex;

    bool activationPerformed;

    /// <summary>Runs it once until it is reset. Does nothing during a match.</summary>
    public void Activate()
    {
        if (activationPerformed || !StoryPlay.GoesOn) return;

        activationPerformed = true;
        ActivateImpl();
    }

    /// <summary>Called if it ran before the game was closed, when its group began. It does not run again.</summary>
    public virtual void GoOn() => activationPerformed = true;

    public void ResetActivation()
    {
        activationPerformed = false;
        StopActivation();
    }

    /// <summary>Ends a change that lasts. It starts again only with the next activation.</summary>
    public virtual void StopActivation() { }

    protected abstract void ActivateImpl();

    protected override void OnLoaded() => activationPerformed = false;
}
