namespace PexloGames;

/// <summary>
/// Reads from the animator when an attack will hit, because it can be blocked until then. It also counts the fighter's own blocks,
/// which form chains of three.
/// </summary>
public sealed class BlockingService
{
    const string attack = "Attack";
    const int longestChain = 2;

    readonly BattleEntity entity;

    /// <summary>The time at which each attack hits, in seconds of its animation: first the bite, then the tail.</summary>
    readonly List<(AnimationClip Clip, float Lands)> attackFrames = [];

    public BlockingService(BattleEntity entity)
    {
        this.entity = entity;
        if (entity.Animator is not { } animator) return;

        foreach (var clip in animator.Clips.Where(clip => clip.Name.Contains(attack)).DistinctBy(clip => clip.Name).OrderBy(clip => clip.Name, StringComparer.Ordinal))
            if (Array.Find(clip.Events, e => e.Name == AnimationManager.REACHED_CASTING_FRAME) is { } landing) attackFrames.Add((clip, landing.Time));
    }

    public int BlockCount { get; set; }
    public bool HasSpentAllBlocks => BlockCount > longestChain;

    /// <summary>True if the next block ends the chain.</summary>
    public bool IsAtLastBlock => BlockCount == longestChain;

    public bool IsAttacking => entity.Animator?.GetBool(AnimationManager.ATTACKING) == true && Played.Clip is not null;
    public bool InBlockingWindow => currentFrame > 0 && currentFrame < BlockWindowEnd;
    public bool IsPastCastingFrame => currentFrame >= BlockWindowEnd;
    public float normProgressInBlockingWindow => BlockWindowEnd > 0 ? currentFrame / BlockWindowEnd : 0;

    public bool NextOrCurrentClipContainsAttack => Played.Clip is not null;

    /// <summary>The time at which the current attack hits; 0 if there is none.</summary>
    float BlockWindowEnd => LandingOf(Played.Clip);

    public float GetTimeBeforeCastingFrame() => MathF.Max(0, BlockWindowEnd - currentFrame);

    public float GetAttackAnimCastingFrame(int index)
    {
        if (index is 0 or 1) return attackFrames.ElementAtOrDefault(index).Lands;

        Debug.Log("Invalid index, only pass in 0 or 1");
        return 0;
    }

    float currentFrame => Played is { Clip: { } clip } played ? played.Time * clip.Seconds : 0;

    /// <summary>The attack animation that is playing, or that the animator is changing to.</summary>
    (AnimationClip? Clip, float Time) Played
    {
        get
        {
            if (entity.Animator is not { } animator) return default;
            if (animator.State is { Clip: { } current } state && LandingOf(current) > 0) return (current, state.NormalisedTime);
            if (animator.NextState is { Clip: { } next } coming && LandingOf(next) > 0) return (next, coming.NormalisedTime);
            return default;
        }
    }

    float LandingOf(AnimationClip? clip)
    {
        foreach (var (known, lands) in attackFrames)
            if (known == clip) return lands;
        return 0;
    }
}
