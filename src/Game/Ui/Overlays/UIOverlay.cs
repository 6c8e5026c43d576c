namespace PexloGames;

/// <summary>Creates a sign over an object in the world.</summary>
public sealed partial class UIOverlay : Component
{
    public Template? uiOverlayPrefab;

    /// <summary>The term for the text on the sign. If it is empty, the template's text stays.</summary>
    public string caption = "";

    UIFollowTarget? uiOverlay;

    protected override void OnStarted()
    {
        var template = SharedSign ?? uiOverlayPrefab;
        if (template is null) Debug.LogWarning($"{Object.Path} has no sign to show", this);
        else uiOverlay = Objects.First<UIOverlayDisplayer>()?.SpawnUIOverlayForTransform(Object, template, null, 0);
        if (caption != "" && uiOverlay.Alive()?.Object.Get<PlayerNameOverlay>() is { } sign)
            DynamicLocalizedUILabel.On(sign.nameLabel).SetTextFromTerm(caption);
    }

    partial Template? SharedSign { get; }
}
