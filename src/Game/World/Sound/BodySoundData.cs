namespace PexloGames;

/// <summary>Sounds of a dinosaur's body, such as eating, landing and striking. They are deeper for heavy species.</summary>
public sealed class BodySoundData : CallSoundData
{
    public BodySoundData() => Speaker = ("", "medium");

    protected override string Files => $"body_{call}_{Speaker.Size}";

    public override void SpeakAs(string voice, int evolutionLevel, bool isHeavy) => Speaker = ("", isHeavy && evolutionLevel > 1 ? "large" : "medium");
}
