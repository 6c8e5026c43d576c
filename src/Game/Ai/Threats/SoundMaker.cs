/*
 * Reports itself at intervals to each SoundListener found within soundRadius. Enabling starts the
 * repeating routine only where the NetView is its own, and otherwise switches the component off.
 * Derived classes can run their own routine through Begin, which shares the noise field so that
 * OnDisabled stops it too.
 */
namespace PexloGames;

/// <summary>A sound that wild dinosaurs can hear. Only the game of the player who makes it notifies them.</summary>
public class SoundMaker : Component
{
    const float pause = 0.5f;

    static readonly LayerMask listenerLayer = LayerMask.Of(nameof(Layers.Horse));

    /// <summary>The present range. At 0 there is no sound.</summary>
    public float soundRadius;
    public float maxSoundRadius = 20;
    public int maxNotifiableListeners = 10;

    Collider[] soundListenerColliders = [];
    Routine? noise;

    public void MakeSound()
    {
        if (soundRadius <= 0) return;

        int count = Physics.OverlapSphere(Object.Position, soundRadius, soundListenerColliders, listenerLayer);
        for (int i = 0; i < count; i++) soundListenerColliders[i].Object.Get<SoundListener>()?.NotifyOfSound(this);
    }

    /// <summary>
    /// The size is fixed here and limits how many colliders one sound can reach; changing
    /// maxNotifiableListeners later has no effect.
    /// </summary>
    protected override void OnCreated() => soundListenerColliders = new Collider[maxNotifiableListeners];

    protected override void OnEnabled()
    {
        if (Object.Get<NetView>() is { IsMine: true }) Begin(MakeNoise());
        else Enabled = false;
    }

    protected override void OnDisabled() => Stop(noise);

    protected void Begin(IEnumerator<Wait> routine)
    {
        // Ends the previous routine first, so that two never make sounds side by side.
        Stop(noise);
        noise = Start(routine);
    }

    IEnumerator<Wait> MakeNoise()
    {
        while (true)
        {
            MakeSound();
            yield return Wait.Seconds(pause);
        }
    }
}
