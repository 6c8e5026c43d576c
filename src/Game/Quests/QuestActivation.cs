namespace PexloGames;

/// <summary>A change in the game that a rank or a group of quests makes when it begins.</summary>
public abstract partial class QuestActivation : DataAsset
{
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
