namespace PexloGames;

/// <summary>The player gets a dinosaur, as soon as he has room for it.</summary>
public sealed class AddDinoActivation : QuestActivation
{
    public CharacterData dinoData = null!;
    public int evolution;

    /// <summary>Only for who has no other of its species: the story needs one.</summary>
    public bool onlyIfNone;

    protected override void ActivateImpl()
    {
        if (!onlyIfNone || !HabitatManager.Instance.HasOrExpects(dinoData.species)) HabitatManager.Instance.Promise(dinoData, evolution);
    }
}
