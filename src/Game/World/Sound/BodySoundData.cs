namespace PexloGames;

/// <summary>What a dinosaur's body sounds like as it eats, lands or strikes. Heavy ones sound deeper once they are grown.</summary>
public sealed class BodySoundData : CallSoundData
{
    string size = "medium";

    protected override string Files => $"body_{call}_{size}";

    public override void SpeakAs(string voice, int evolutionLevel, bool isHeavy) => size = isHeavy && evolutionLevel > 1 ? "large" : "medium";
}
