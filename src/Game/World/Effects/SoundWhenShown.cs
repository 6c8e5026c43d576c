using System.Runtime.InteropServices;

namespace PexloGames;

/// <summary>Plays a random clip whenever its object appears, but never the same one twice in a row.</summary>
public sealed class SoundWhenShown : Component
{
    /// <summary>The length of a dinosaur whose sounds keep their pitch, and the limits for those of others.</summary>
    const float usualLength = 8, deepest = 0.8f, highest = 1.25f;

    /// <summary>The last one of each group of clips, by its first clip. An object could not remember it: every blow has an effect of its own.</summary>
    static readonly PerGame<Dictionary<AudioClip, int>> lastTakes = new(() => []);

    public AudioClip[] clips = [];
    public float volume = 1;

    /// <summary>The share by which the pitch varies. Should be 0 for sounds that match the music.</summary>
    public float pitchVariance;

    /// <summary>True if the sound is deeper when it belongs to a larger dinosaur.</summary>
    public bool isOfBody;

    protected override void OnEnabled()
    {
        if (clips.Length == 0) return;

        var clip = clips.RandomOther(ref CollectionsMarshal.GetValueRefOrAddDefault(lastTakes.Value, clips[0], out _));
        SoundManager.Instance?.PlayOnce(clip, Object.Get<AudioSource>(), volume, PitchOfBody * (1 + Chance.Range(-pitchVariance, pitchVariance)));
    }

    float PitchOfBody => isOfBody && Object.GetAbove<Dino>() is { } dino
        ? Math.Clamp(MathF.Sqrt(usualLength / Footprint.Of(dino.Object).Length), deepest, highest)
        : 1;
}
