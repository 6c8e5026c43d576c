namespace PexloGames;

public partial class UIOverlay
{
    const string buildingName = "UI-BuildingNameOverLay";

    /// <summary>For scenes from a content server, which cannot refer to the template: the main scene's sign for buildings is used.</summary>
    public bool useBundledStringReference;

    partial Template? SharedSign =>
        useBundledStringReference ? NonBundledReferenceManager.Instance?.objectReferenceDictionary.GetValueOrDefault(buildingName) : null;

    public void ToggleActivity(bool enabled) => uiOverlay.Alive()?.Object.ActiveSelf = enabled;
}
