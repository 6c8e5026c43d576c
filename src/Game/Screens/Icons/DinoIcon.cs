namespace PexloGames;

/// <summary>The icon of a kind of dinosaur, with a mark if the player has one.</summary>
public sealed class DinoIcon : Component
{
    public Sprite dinoIcon = null!;
    public SceneObject ownedBadge = null!;

    public void Initialise(CharacterData dino)
    {
        ownedBadge.ActiveSelf = HabitatManager.Instance.GetNumberOfInhabitantsMatchingSpecies(dino) > 0;
        dinoIcon.sprite = dino.GetPortraitSprite(1);
    }
}
