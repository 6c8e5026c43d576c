namespace PexloGames;

/// <summary>Gives the player a dinosaur as soon as he has room for it.</summary>
public sealed class AddDinoActivation : QuestActivation
{
    public CharacterData dinoData = null!;
    public int evolution;

    /// <summary>True if he gets it only if he has no other of its species.</summary>
    public bool onlyIfNone;

    protected override void ActivateImpl()
    {
        if (onlyIfNone && (HabitatManager.Instance.HasOrExpects(dinoData.species) || PenManager.Instance?.HoldsAny(dinoData.species) == true)) return;

        HabitatManager.Instance.Promise(dinoData, evolution);
    }
}
