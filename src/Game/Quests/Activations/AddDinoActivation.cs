namespace PexloGames;

/// <summary>The player gets a dinosaur, as soon as he has room for it.</summary>
public sealed class AddDinoActivation : QuestActivation
{
    public CharacterData dinoData = null!;
    public int evolution;

    protected override void ActivateImpl() => HabitatManager.Instance.Promise(dinoData, evolution);
}
