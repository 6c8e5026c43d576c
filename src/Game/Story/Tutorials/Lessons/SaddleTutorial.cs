namespace PexloGames;

/// <summary>The lesson about another dinosaur to ride. It shows that one in the index, and the button that saddles it first.</summary>
public sealed class SaddleTutorial : InSceneTutorial
{
    public Species species;

    bool isOpen, isAside;

    /// <summary>A saddled one comes first: it can be ridden at once.</summary>
    PlayerDino? Own => HabitatManager.Instance.GetAllInhabitants().FindAll(dino => dino.characterData.species == species) is var own
        ? own.Find(static dino => dino.IsSaddled) ?? own.FirstOrDefault() : null;

    public override void StartTutorial()
    {
        if (Own is not { } dino)
        {
            RaiseTutorialFinished();
            return;
        }
        (isOpen, isAside) = (true, false);
        DinoIndexViewParent.instance?.Select(dino);
        TutorialManager.Instance?.RunTutorial(this, FirstStepFor(dino));
    }

    /// <summary>While the player looks at another dinosaur, the button is about that one. When he comes back from another page, he sees the right one again.</summary>
    protected override void Tick()
    {
        if (Step < 0) return;

        bool wasOpen = isOpen, wasAside = isAside;
        isOpen = PlayerScreen.IsShowingView(ViewNames.DinoIndex);
        if (wasOpen && !isOpen) WhenShown(ViewNames.DinoIndex, ShowOwn);
        isAside = !isOpen || DinoIndexViewParent.instance?.dinoPreviewer.CurrentlyPreviewedDino?.species != species;
        if (isAside == wasAside) return;

        if (isAside) TutorialManager.Instance?.tutorialUIUnit.Hide();
        else if (Own is { } dino) GoTo(FirstStepFor(dino));
    }

    static int FirstStepFor(PlayerDino dino) => dino.IsSaddled ? 1 : 0;

    void ShowOwn()
    {
        if (Step >= 0 && Own is { } dino) DinoIndexViewParent.instance?.Select(dino);
    }
}
