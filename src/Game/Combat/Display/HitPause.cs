namespace PexloGames;

/// <summary>Who strikes, and who is struck hard, stands still for a moment, so that the blow is felt. The game goes on meanwhile.</summary>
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
