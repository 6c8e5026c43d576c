namespace PexloGames;

/// <summary>Raises and lowers the volume of the audio source beside it in a sine wave.</summary>
public sealed class SinusoidalVolume : Component
{
    public float maxVolume, minVolume, speed;

    AudioSource source = null!;
    float time;

    protected override void OnCreated() => source = Object.Get<AudioSource>()!;

    protected override void Tick()
    {
        time += Time.Delta * speed;
        float range = maxVolume - minVolume;
        source.volume = range > 0 ? minVolume + Numbers.PingPong(time, range) : minVolume;
    }
}
