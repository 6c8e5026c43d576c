namespace PexloGames;

/// <summary>Shows a title while the timeline enables this object.</summary>
public sealed class ShowUIForCutscene : Component
{
    public Template? uiPrefabToShow;

    /// <summary>The key of the template in <see cref="NonBundledReferenceManager"/>, used if no template is set.</summary>
    public string uiPrefabToShowNameReference = "";
    public string titleToShow = "";

    CutsceneTitleUIParent? titleParent;

    protected override void OnEnabled()
    {
        if ((uiPrefabToShow ?? NonBundledReferenceManager.Instance?.objectReferenceDictionary.GetValueOrDefault(uiPrefabToShowNameReference)) is not { } template)
            return;

        titleParent = Interface.AddChild(UIFramework.Instance!.uiRoot, template).Get<CutsceneTitleUIParent>();
        if (titleParent.Alive() is not { } title) return;
        if (title.titleLabel.Alive() is { } words) DynamicLocalizedUILabel.On(words).SetTextFromTerm(titleToShow);
        title.Show();
    }

    protected override void OnDisabled() => titleParent.Alive()?.Hide();
}
