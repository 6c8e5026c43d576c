namespace PexloGames;

/// <summary>The lesson about another dinosaur to ride. It shows that one in the index, and the button that saddles it first.</summary>
public sealed class SaddleTutorial : InSceneTutorial
{
    public Species species;

    public override void StartTutorial()
    {
        var own = HabitatManager.Instance.GetAllInhabitants().FindAll(dino => dino.characterData.species == species);
        if ((own.Find(static dino => dino.IsSaddled) ?? own.FirstOrDefault()) is not { } dino)
        {
            RaiseTutorialFinished();
            return;
        }
        DinoIndexViewParent.instance?.Select(dino);
        TutorialManager.Instance?.RunTutorial(this, dino.IsSaddled ? 1 : 0);
    }
}
