namespace PexloGames;

/// <summary>Stops the animation of a fighter for a moment when he hits or is hit hard, so that the player feels the impact. The game continues.</summary>
public sealed class HitPause : Component
{
    public float seconds = 0.06f;

    float left;

    Animator? Body => Object.Get<Animator>();

    public void Begin()
    {
        if (!Object.IsActive) return;

        Body.Alive()?.speed = 0;
        left = seconds;
    }

    protected override void Tick()
    {
        if (left > 0 && (left -= Time.Delta) <= 0) End();
    }

    protected override void OnDisabled()
    {
        if (left > 0) End();
    }

    void End()
    {
        left = 0;
        Body.Alive()?.speed = 1;
    }
}
