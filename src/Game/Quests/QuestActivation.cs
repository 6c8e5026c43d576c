namespace PexloGames;

/// <summary>Changes the world when the story comes to a certain point.</summary>
public abstract class QuestActivation : DataAsset
{
    /// <summary>Leave it out once the story is further than <see cref="ignoreAfterIndex"/>.</summary>
    public bool ignoreAfterCertainQuest;

    /// <summary>The last group of the rank for which it counts.</summary>
    public int ignoreAfterIndex;

    bool activationPerformed;

    /// <summary>Once, until it is reset, and only where the story is played.</summary>
    public void Activate()
    {
        if (activationPerformed || !StoryPlay.GoesOn) return;

        activationPerformed = true;
        ActivateImpl();
    }

    public void ResetActivation()
    {
        activationPerformed = false;
        StopActivation();
    }

    /// <summary>Ends what lasts. It does not begin again by itself.</summary>
    public virtual void StopActivation() { }

    protected abstract void ActivateImpl();

    protected override void OnLoaded() => activationPerformed = false;
}
