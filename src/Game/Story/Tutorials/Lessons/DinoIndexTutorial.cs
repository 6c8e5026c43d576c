namespace PexloGames;

/// <summary>
/// A lesson about a button of the dinosaur index, which is about whichever dinosaur the player looks at there. The lesson shows him the right one, and is
/// silent while he looks at one of another kind.
/// </summary>
public abstract class DinoIndexTutorial : InSceneTutorial
{
    bool isOpen, isAside;

    /// <summary>Null if it may be any.</summary>
    protected abstract PlayerDino? Own { get; }

    public override void StartTutorial()
    {
        (isOpen, isAside) = (true, false);
        ShowOwn();
        TutorialManager.Instance?.RunTutorial(this, FirstStepFor(Own));
    }

    protected virtual int FirstStepFor(PlayerDino? own) => 0;

    /// <summary>When he comes back from another page, he sees the right one again.</summary>
    protected override void Tick()
    {
        if (Step < 0 || Own is not { } dino) return;

        bool wasOpen = isOpen, wasAside = isAside;
        isOpen = PlayerScreen.IsShowingView(ViewNames.DinoIndex);
        if (wasOpen && !isOpen) WhenShown(ViewNames.DinoIndex, ShowOwn);
        isAside = !isOpen || DinoIndexViewParent.instance?.dinoPreviewer.CurrentlyPreviewedDino is { } shown && shown.species != dino.characterData.species;
        if (isAside == wasAside) return;

        if (isAside) TutorialManager.Instance?.tutorialUIUnit.Hide();
        else GoTo(FirstStepFor(dino));
    }

    void ShowOwn()
    {
        if (Own is { } dino) DinoIndexViewParent.instance?.Select(dino);
    }
}
