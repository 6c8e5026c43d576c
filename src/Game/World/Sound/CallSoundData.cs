namespace PexloGames;

/// <summary>A call that exists for every species. It uses the files of the dinosaur that plays it, which also depend on its evolution.</summary>
public class CallSoundData : AnimationEventSoundData
{
    /// <summary>The name of the call in the sound files.</summary>
    public string call = "";

    /// <summary>The number of recordings. If there are several, their files are numbered.</summary>
    public int takes = 1;

    readonly Dictionary<(string Voice, string Size), AudioClip[]> known = [];

    /// <summary>The species and the size in the names of the sound files.</summary>
    protected (string Voice, string Size) Speaker { get; set; } = ("", AgeAt(1));

    protected virtual string Files => $"voice_{Speaker.Voice}_{call}_{Speaker.Size}";

    protected sealed override AudioClip[] ClipsInUse => known.TryGetValue(Speaker, out var clips) ? clips : known[Speaker] = Find();

    public virtual void SpeakAs(string voice, int evolutionLevel, bool isHeavy) => Speaker = (voice, AgeAt(evolutionLevel));

    AudioClip[] Find() => [.. Enumerable.Range(1, takes).Select(take => AudioClip.At($"sounds/{Files}" + (takes > 1 ? $"_{take}" : ""))).OfType<AudioClip>()];

    static string AgeAt(int evolutionLevel) => evolutionLevel switch { <= 1 => "young", 2 => "grown", _ => "giant" };
}
