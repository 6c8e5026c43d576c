namespace PexloGames;

/// <summary>Plays a random animation on a displayed model now and then.</summary>
public sealed partial class DisplayHorseAnimator : Component
{
    const float FIRST_MIN_WAIT_TIME = 2, FIRST_MAX_WAIT_TIME = 5;

    List<WeightedCharacterAnimData> weightedCharacterAnimDatas = [];
    int totalCharWeight;
    Animator? anim;
    bool initialized;

    /// <summary>
    /// Sets the animations to choose from. The first one plays after the component is enabled the next time, or after a call of <see
    /// cref="PlayAnimationAfterRandomWait"/>.
    /// </summary>
    public void SetCharacterToAnimate(List<WeightedCharacterAnimData> list)
    {
        weightedCharacterAnimDatas = list;
        totalCharWeight = list.Sum(entry => entry.weight);
        if (!initialized) anim = Object.Get<Animator>();
        initialized = true;
        foreach (var entry in list) Hear(entry.characterAnimation.AnimationPlayed, PlayAnimationAfterRandomWait);
    }

    protected override void OnEnabled()
    {
        if (initialized) PlayAnimationAfterRandomWait();
    }

    public void PlayAnimationAfterRandomWait()
    {
        if (Object.IsActive) After(Wait.RealSeconds(Chance.Range(FIRST_MIN_WAIT_TIME, FIRST_MAX_WAIT_TIME)), PlayOne);
    }

    void PlayOne()
    {
        if (anim.Alive() is not { } animator) return;

        int drawn = Chance.Range(0, totalCharWeight);
        foreach (var entry in weightedCharacterAnimDatas)
        {
            drawn -= entry.weight;
            if (drawn >= 0) continue;

            entry.characterAnimation.Play(animator);
            return;
        }
    }
}
