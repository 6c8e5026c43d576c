namespace PexloGames;

/// <summary>What a dinosaur's body sounds like as it eats, lands or strikes. Heavy ones sound deeper once they are grown.</summary>
public sealed class BodySoundData : CallSoundData
{
    public BodySoundData() => Speaker = ("", "medium");

    protected override string Files => $"body_{call}_{Speaker.Size}";

    public override void SpeakAs(string voice, int evolutionLevel, bool isHeavy) => Speaker = ("", isHeavy && evolutionLevel > 1 ? "large" : "medium");
}
