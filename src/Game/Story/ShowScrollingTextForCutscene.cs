namespace PexloGames;

/// <summary>Shows pages of text while its timeline switches it on.</summary>
public sealed class ShowScrollingTextForCutscene : Component
{
    /// <summary>The key of its template among those shared by all scenes.</summary>
    public string uiPrefabToShowNameReference = "OpeningCrawl";

    CutsceneTitleUIParent? titleParent;

    protected override void OnEnabled()
    {
        if (NonBundledReferenceManager.Instance?.objectReferenceDictionary.GetValueOrDefault(uiPrefabToShowNameReference) is not { } template) return;

        titleParent = Interface.AddChild(UIFramework.Instance!.uiRoot, template).Get<CutsceneTitleUIParent>();
        if (titleParent.Alive() is not { } title) return;

        if (title.moveOnStart) title.Object.LocalPosition = title.startingPosition;
        title.Show();
    }

    protected override void OnDisabled() => titleParent.Alive()?.Hide();
}
