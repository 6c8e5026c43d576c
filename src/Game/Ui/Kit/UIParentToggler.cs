/*
 * Gathers the groups found at its creation and sets CanShow on the whole list at once.
 */
namespace PexloGames;

/// <summary>Allows or forbids all groups to be shown.</summary>
public sealed class UIParentToggler : Component
{
    public List<UIParent> uiParents = [];

    [ByName]
    public void ToggleUIParentCanShow(bool toggle)
    {
        foreach (var parent in uiParents) parent.CanShow = toggle;
    }

    protected override void OnCreated()
    {
        // Adds to the groups already listed in content. Groups created later are not picked up
        // here.
        foreach (var parent in Objects.All<UIParent>()) uiParents.Add(parent);
    }
}
