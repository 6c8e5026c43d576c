/*
 * Mixes the time scales of the clips by weight and applies the result to the global time scale
 * while the track plays. OnBegun has to run first, as it stores the scale that OnEnded restores.
 */
namespace Engine;

[ContentRecord]
public sealed class TimeDilationClip : TrackClip
{
    public float timeScale = 1;
}

/// <summary>Changes the speed of the whole game.</summary>
public sealed class TimeDilationTrack : Track<TimeDilationClip>
{
    float scaleBefore;

    internal override bool FreezesGame => Mixed == 0;

    float Mixed
    {
        get
        {
            float sum = 0, scale = 0;
            foreach (var clip in clips)
            {
                float weight = WeightOf(clip);
                (sum, scale) = (sum + weight, scale + weight * clip.timeScale);
            }
            // The earlier scale fills the share that the clips leave: with 1 before and a clip of
            // 0.2 at weight 0.5, the result is 0.1 + 0.5 = 0.6.
            return scale + (1 - sum) * scaleBefore;
        }
    }

    protected override void OnBegun() => scaleBefore = Engine.Time.Scale;

    protected override void OnPlayed() => Set(Mixed);

    protected override void OnEnded() => Set(scaleBefore);

    static void Set(float scale)
    {
        if (Engine.Time.Scale != scale) Engine.Time.Scale = scale;
    }
}
