namespace Engine;

public static class AnimatorExtensions
{
    public const float CLAMP_TO_ZERO_THRESHOLD = 0.001f;

    /// <summary>Sets a parameter, and sets it to 0 if the value is very small.</summary>
    public static void SetFloatZeroClamped(this Animator animator, int id, float value) =>
        animator.SetFloat(id, MathF.Abs(value) < CLAMP_TO_ZERO_THRESHOLD ? 0 : value);

    /// <summary>Moves a parameter to a value over several frames. Call it in every frame.</summary>
    public static void UpdateFloatOverTime(this Animator animator, int id, float desiredValue, float dampTime)
    {
        float now = animator.GetFloat(id);
        if (now == desiredValue) return;

        if (MathF.Abs(now - desiredValue) < 0.01f) animator.SetFloat(id, desiredValue);
        else animator.SetFloat(id, desiredValue, dampTime, Time.Delta);
    }

    /// <summary>The length of a clip in seconds. Upper and lower case are treated alike.</summary>
    public static float GetLengthOfClip(this Animator animator, string clipName)
    {
        foreach (var clip in animator.Clips)
            if (clip.Name.Equals(clipName, StringComparison.OrdinalIgnoreCase)) return clip.Seconds;

        Log.Error($"Animation clip {clipName} not found on animator: {animator.Object.Name}", animator);
        return 1;
    }

    public static float GetSpeedOfCurrentState(this Animator animator) => animator.State.Speed;
}
