namespace PexloGames;

/// <summary>Smooths the received fractional parameters instead of setting them at once.</summary>
public sealed class NetAnimatorViewLerped : CompressedAnimatorView
{
    public float lerpSpeed = 1;

    readonly Dictionary<string, float> ToUpdate = [];

    public override void SetFloat(string name, float num) => ToUpdate[name] = num;

    protected override void Tick()
    {
        base.Tick();
        float share = Math.Min(1, lerpSpeed * Time.Delta);
        foreach (var (name, target) in ToUpdate) Animator.SetFloat(name, float.Lerp(Animator.GetFloat(name), target, share));
    }
}
