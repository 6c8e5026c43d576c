namespace PexloGames;

/// <summary>A call that every species has, in the voice of the dinosaur that utters it. Voices deepen with age.</summary>
public class CallSoundData : AnimationEventSoundData
{
    /// <summary>The call as the sound files name it.</summary>
    public string call = "";

    /// <summary>If there are several, their files are numbered.</summary>
    public int takes = 1;

    string voice = "", age = AgeAt(1);

    protected virtual string Files => $"voice_{voice}_{call}_{age}";

    protected sealed override AudioClip[] ClipsInUse =>
        [.. Enumerable.Range(1, takes).Select(take => AudioClip.At($"sounds/{Files}" + (takes > 1 ? $"_{take}" : ""))).OfType<AudioClip>()];

    public virtual void SpeakAs(string voice, int evolutionLevel, bool isHeavy) => (this.voice, age) = (voice, AgeAt(evolutionLevel));

    static string AgeAt(int evolutionLevel) => evolutionLevel switch { <= 1 => "young", 2 => "grown", _ => "giant" };
}
