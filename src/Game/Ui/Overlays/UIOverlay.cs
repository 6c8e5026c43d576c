namespace PexloGames;

/// <summary>A thing of the world that has a sign of its own on the screen.</summary>
public sealed class UIOverlay : Component
{
    const string buildingName = "UI-BuildingNameOverLay";

    public Template? uiOverlayPrefab;

    /// <summary>For things that come from elsewhere: the sign is the main scene's own for buildings.</summary>
    public bool useBundledStringReference;

    /// <summary>The name on the sign, translated. Without one the sign keeps what its template says.</summary>
    public string caption = "";

    UIFollowTarget? uiOverlay;

    public void ToggleActivity(bool enabled)
    {
        uiOverlay.Alive()?.Object.ActiveSelf = enabled;
    }

    protected override void OnStarted()
    {
        var template = useBundledStringReference ? NonBundledReferenceManager.Instance?.objectReferenceDictionary.GetValueOrDefault(buildingName) : uiOverlayPrefab;
        if (template is null) Debug.LogWarning($"{Object.Path} has no sign to show", this);
        else uiOverlay = Objects.First<UIOverlayDisplayer>()?.SpawnUIOverlayForTransform(Object, template, null, 0);
        if (caption != "" && uiOverlay.Alive()?.Object.Get<PlayerNameOverlay>() is { } sign) DynamicLocalizedUILabel.On(sign.nameLabel).SetTextFromTerm(caption);
    }
}
