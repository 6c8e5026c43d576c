namespace PexloGames;

/// <summary>Shows the one of its children that is named like the player's own dinosaur, so that his plays in the film. If he has none of them, it is the first.</summary>
public sealed class OwnExtra : Component
{
    protected override void OnEnabled()
    {
        var own = HabitatManager.Instance.GetAllInhabitants().OrderByDescending(static dino => dino.CurrentEvolutionLevel).ThenByDescending(static dino => dino.Level)
            .Select(dino => Object.Find(dino.characterData.AssetName)).FirstOrDefault(static played => played is not null) ?? Object.Children[0];
        foreach (var kind in Object.Children) kind.ActiveSelf = kind == own;
    }
}
