namespace PexloGames;

/// <summary>Smooths the received fractional parameters instead of setting them at once.</summary>
public sealed class NetAnimatorViewLerped : CompressedAnimatorView
{
    const float standingSpeed = 0.2f, secondsToStop = 0.3f;

    public float lerpSpeed = 1;

    readonly Dictionary<string, float> ToUpdate = [];

    Vector3 before;
    float stoodFor;

    public override void SetFloat(string name, float num) => ToUpdate[name] = num;

    /// <summary>Whoever loses his connection or pauses his game does not tell that he stops. His copy must not go on running on the spot.</summary>
    protected override void Tick()
    {
        base.Tick();
        if (ToUpdate.Count == 0) return;

        var place = (Object.GetAbove<Rider>()?.Object ?? Object).Position;
        stoodFor = Vector3.Distance(place, before) > standingSpeed * Time.Delta ? 0 : stoodFor + Time.Delta;
        before = place;
        float share = Math.Min(1, lerpSpeed * Time.Delta);
        foreach (var (name, told) in ToUpdate)
        {
            float target = stoodFor > secondsToStop && name is ("velY" or "velz") ? 0 : told;
            Animator.SetFloat(name, float.Lerp(Animator.GetFloat(name), target, share));
        }
    }
}
