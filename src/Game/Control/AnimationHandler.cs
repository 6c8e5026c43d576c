namespace PexloGames;

/// <summary>Plays animations that a scene asks for, for everybody in the room or here only.</summary>
[Unfinished("other players do not see it")]
public sealed class AnimationHandler : Component
{
    Animator? anim;

    protected override void OnStarted() => anim = Object.Get<Animator>();

    /// <summary>For everybody.</summary>
    [ByName] public void SetTrigger(string animName) => AnimTrigger(animName);

    public void AnimTrigger(string animName) => anim.Alive()?.SetTrigger(animName);

    [ByName]
    public void SetTriggerLocal(string animName)
    {
        ResetAnim();
        AnimTrigger(animName);
    }

    [ByName] public void ResetAnim() => anim.Alive()?.SetBool(AnimationManager.INJURED, false);
}
