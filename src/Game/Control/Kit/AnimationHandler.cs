namespace PexloGames;

/// <summary>Plays animations for scene events, in all games or only in this one.</summary>
public sealed class AnimationHandler : NetBehaviour
{
    Animator? anim;

    /// <summary>Plays the animation in the games of all players.</summary>
    [ByName]
    public void SetTrigger(string animName)
    {
        if (netView is { } view) view.Call(nameof(AnimTrigger), To.All, animName);
        else AnimTrigger(animName);
    }

    [Remote(From.Owner, Rule.Free)] public void AnimTrigger(string animName) => anim.Alive()?.SetTrigger(animName);

    [ByName]
    public void SetTriggerLocal(string animName)
    {
        ResetAnim();
        AnimTrigger(animName);
    }

    [ByName] public void ResetAnim() => anim.Alive()?.SetBool(AnimationManager.INJURED, false);

    protected override void OnStarted() => anim = Object.Get<Animator>();
}
