namespace PexloGames;

/// <summary>
/// Calls of animals that are not visible, from random places around the player. They depend on the ground there: frogs near water,
/// crickets in grass.
/// </summary>
public sealed class VoicesAround : Component
{
    const float pitchVariance = 0.08f, volumeVariance = 0.4f, above = 100;

    /// <summary>Clips by the tag of the ground. Those under an empty tag are used if no other fits.</summary>
    public Dictionary<string, AudioClip[]> voices = [];

    /// <summary>Seconds between two calls, and their distance from the listener.</summary>
    public FromTo pause, distance;
    public float volume = 1;
    public LayerMask ground = LayerMask.Of("Terrain", "Targettable");

    AudioSource source = null!;
    float wait;
    int lastVoice;

    protected override void OnCreated()
    {
        source = Object.Get<AudioSource>()!;
        wait = pause.At(Chance.Value);
    }

    protected override void Tick()
    {
        if ((wait -= Time.Delta) > 0 || source.IsPlaying || Camera.Main is not { Object.Position: var listener }) return;

        wait = pause.At(Chance.Value);
        var place = listener + Vector3.Transform(Vector3.UnitZ * distance.At(Chance.Value), Turn.Yaw(Chance.Range(0f, 360)));
        if (!Physics.Ray(place + Vector3.UnitY * above, -Vector3.UnitY, out var hit, above * 2, ground)) return;

        if ((voices.GetValueOrDefault(PaintedGround.TagAt(hit)) ?? voices.GetValueOrDefault("")) is not { Length: > 0 } here) return;
        Object.Position = hit.Point;
        SoundManager.Instance?.PlayOnceRandomPitchVolume(here.RandomOther(ref lastVoice), source, volume, volumeVariance, pitchVariance);
    }
}
