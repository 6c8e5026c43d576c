namespace PexloGames;

/// <summary>Shows pages of text while the timeline enables this object.</summary>
public sealed class ShowScrollingTextForCutscene : Component
{
    /// <summary>The key of the template in <see cref="NonBundledReferenceManager"/>.</summary>
    public string uiPrefabToShowNameReference = "OpeningCrawl";

    CutsceneTitleUIParent? titleParent;

    protected override void OnEnabled()
    {
        if (NonBundledReferenceManager.Instance?.objectReferenceDictionary.GetValueOrDefault(uiPrefabToShowNameReference) is not { } template) return;

        titleParent = Interface.AddChild(UIFramework.Instance!.uiRoot, template).Get<CutsceneTitleUIParent>();
        titleParent.Alive()?.Show();
    }

    protected override void OnDisabled() => titleParent.Alive()?.Hide();
}
