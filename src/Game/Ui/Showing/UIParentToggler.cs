namespace PexloGames;

/// <summary>Allows or forbids all groups at once to show.</summary>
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
        foreach (var parent in Objects.All<UIParent>()) uiParents.Add(parent);
    }
}
