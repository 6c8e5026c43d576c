namespace PexloGames;

/// <summary>As for every character, with the voice of the dinosaur.</summary>
public sealed class DinoAnimationManager : AnimationManager
{
    const float chicksPitch = 1.7f, chicksLoudness = 0.45f;

    /// <summary>As the sound files name it. Without one, the species'.</summary>
    public string voice = "";

    /// <summary>As the sounds of its steps name it.</summary>
    public string weight = "";

    Dino? dino;

    /// <summary>Just hatched, it peeps, whatever it will be.</summary>
    public bool IsNewborn { get; set; }

    protected override float Pitch => IsNewborn ? chicksPitch : 1;
    protected override float Loudness => IsNewborn ? chicksLoudness : 1;

    public override void PlayEventSound(AnimationEventSoundData? eventSoundData)
    {
        SpeakAs(eventSoundData);
        base.PlayEventSound(eventSoundData);
    }

    public override void StopEventSound(AnimationEventSoundData? eventSoundData)
    {
        SpeakAs(eventSoundData);
        base.StopEventSound(eventSoundData);
    }

    void SpeakAs(AnimationEventSoundData? sound)
    {
        if (sound is not CallSoundData call || (dino = dino.Alive() ?? Object.Get<Dino>()) is not { characterData: { } kind } speaker) return;
        if (voice == "") voice = kind.species.ToString().ToLowerInvariant();
        call.SpeakAs(voice, IsNewborn ? 1 : speaker.EvolutionLevel, weight == "Large");
    }
}
