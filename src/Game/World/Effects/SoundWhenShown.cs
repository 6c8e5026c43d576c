namespace PexloGames;

/// <summary>Plays a random clip whenever its object appears, but never the same one twice in a row.</summary>
public sealed class SoundWhenShown : Component
{
    const float usualLength = 8, deepest = 0.8f, highest = 1.25f;

    public AudioClip[] clips = [];
    public float volume = 1;

    /// <summary>The share by which the pitch varies. Should be 0 for sounds that match the music.</summary>
    public float pitchVariance;

    /// <summary>True if the sound is deeper when it belongs to a larger dinosaur.</summary>
    public bool isOfBody;

    int last;

    protected override void OnEnabled()
    {
        if (clips.Length > 0)
            SoundManager.Instance?.PlayOnce(clips[last = Chance.Other(last, clips.Length)], Object.Get<AudioSource>(), volume,
                PitchOfBody * (1 + Chance.Range(-pitchVariance, pitchVariance)));
    }

    float PitchOfBody => isOfBody && Object.GetAbove<Dino>() is { } dino
        ? Math.Clamp(MathF.Sqrt(usualLength / Footprint.Of(dino.Object).Length), deepest, highest)
        : 1;
}
