namespace PexloGames;

/// <summary>Smooths the received fractional parameters instead of setting them at once.</summary>
public sealed class NetAnimatorViewLerped : CompressedAnimatorView
{
    const float standingSpeed = 0.2f, secondsToStop = 0.3f;

    public float lerpSpeed = 1;

    readonly Dictionary<string, float> ToUpdate = [];

    (Vector3 Place, Quaternion Turned) before;
    float stoodFor;

    public override void SetFloat(string name, float num) => ToUpdate[name] = num;

    /// <summary>Whoever loses his connection or pauses his game does not tell that he stops. His copy must not go on running on the spot.</summary>
    protected override void Tick()
    {
        base.Tick();
        if (ToUpdate.Count == 0) return;

        var body = Object.GetAbove<Rider>()?.Object ?? Object;
        bool stands = Vector3.Distance(body.Position, before.Place) <= standingSpeed * Time.Delta && Turn.Between(body.Rotation, before.Turned) == 0;
        stoodFor = stands ? stoodFor + Time.Delta : 0;
        before = (body.Position, body.Rotation);
        float share = Math.Min(1, lerpSpeed * Time.Delta);
        foreach (var (name, told) in ToUpdate)
        {
            float target = stoodFor > secondsToStop && name is "velX" or "velY" or "velz" ? 0 : told;
            Animator.SetFloat(name, float.Lerp(Animator.GetFloat(name), target, share));
        }
    }
}
