namespace PexloGames;

/// <summary>The lesson about another dinosaur to ride, and the button that saddles it first.</summary>
public sealed class SaddleTutorial : DinoIndexTutorial
{
    public Species species;

    /// <summary>A saddled one comes first: it can be ridden at once.</summary>
    protected override PlayerDino? Own => HabitatManager.Instance.GetAllInhabitants().FindAll(dino => dino.characterData.species == species) is var own
        ? own.Find(static dino => dino.IsSaddled) ?? own.FirstOrDefault() : null;

    public override void StartTutorial()
    {
        if (Own is null) RaiseTutorialFinished();
        else base.StartTutorial();
    }

    protected override int FirstStepFor(PlayerDino? own) => own is { IsSaddled: true } ? 1 : 0;
}
