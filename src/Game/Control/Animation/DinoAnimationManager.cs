namespace PexloGames;

/// <summary>The animation manager of dinosaurs, which plays sounds with their voices.</summary>
public sealed class DinoAnimationManager : AnimationManager
{
    const float chicksPitch = 1.7f, chicksLoudness = 0.45f;

    /// <summary>The name of the voice in the sound files. If it is empty, the species is used.</summary>
    public string voice = "";

    /// <summary>The name of the weight in the sound files for steps.</summary>
    public string weight = "";

    /// <summary>What a newborn says where others cry with pain: the egg has only shaken it.</summary>
    public CallSoundData? firstCall;

    Dino? dino;

    /// <summary>True right after hatching, when every species has the same voice.</summary>
    public bool IsNewborn { get; set; }

    protected override float Pitch => IsNewborn ? chicksPitch : 1;
    protected override float Loudness => IsNewborn ? chicksLoudness : 1;

    public override void PlayEventSound(AnimationEventSoundData? eventSoundData)
    {
        if (IsNewborn && eventSoundData is CallSoundData { call: "hurt" }) eventSoundData = firstCall;
        if (SpeakAs(eventSoundData)) base.PlayEventSound(eventSoundData);
    }

    public override void StopEventSound(AnimationEventSoundData? eventSoundData)
    {
        SpeakAs(eventSoundData);
        base.StopEventSound(eventSoundData);
    }

    /// <summary>Returns false for another player's dinosaur that has no voice yet, because its data has not come.</summary>
    bool SpeakAs(AnimationEventSoundData? sound)
    {
        if (sound is not CallSoundData call || (dino = dino.Alive() ?? Object.Get<Dino>()) is not { } speaker) return true;
        if (speaker.characterData is not { } kind) return false;

        if (voice == "") voice = kind.species.ToString().ToLowerInvariant();
        call.SpeakAs(voice, IsNewborn ? 1 : speaker.EvolutionLevel, weight == "Large");
        return true;
    }
}
