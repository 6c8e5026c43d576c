/*
 * Creates a title from a template whenever it is enabled, and hides that title when it is
 * disabled.
 */
namespace PexloGames;

/// <summary>Shows a title while its timeline switches it on.</summary>
public sealed class ShowUIForCutscene : Component
{
    public Template? uiPrefabToShow;

    /// <summary>Among the shared templates, if none is set.</summary>
    public string uiPrefabToShowNameReference = "";
    public string titleToShow = "";

    CutsceneTitleUIParent? titleParent;

    protected override void OnEnabled()
    {
        // A template set directly wins, and the name is looked up only if that is null. If neither
        // gives one, no title appears.
        if ((uiPrefabToShow ?? NonBundledReferenceManager.Instance?.objectReferenceDictionary.GetValueOrDefault(uiPrefabToShowNameReference)) is not { } template) return;

        titleParent = Interface.AddChild(UIFramework.Instance!.uiRoot, template).Get<CutsceneTitleUIParent>();
        if (titleParent.Alive() is not { } title) return;
        // A title without a label is still shown, but titleToShow is then not used.
        if (title.titleLabel.Alive() is { } words) DynamicLocalizedUILabel.On(words).SetTextFromTerm(titleToShow);
        title.Show();
    }

    protected override void OnDisabled() => titleParent.Alive()?.Hide();
}
