namespace PexloGames;

/// <summary>Manages the names over objects in the world. They are hidden under pages and popups, and lower while the player rides.</summary>
public sealed class FollowTextDisplayer : Component
{
    public float mainViewLabelOffset = 2.4f;
    public float horseFollowLabelOffset = 1.8f;

    readonly List<UIFollowTarget> textDisplays = [];
    float currentYOffset;

    public void ShowTextDisplays() => Hide(false);
    public void HideTextDisplays() => Hide(true);
    public void AdaptTextToCamera() => SwitchToGameCamera(null, null);

    /// <summary>Names are lower while the camera follows a dinosaur.</summary>
    public void SwitchToGameCamera(Camera? camera, SceneObject? horseTransform)
    {
        currentYOffset = horseTransform.Alive() is null ? mainViewLabelOffset : horseFollowLabelOffset;
        foreach (var label in Living) Adapt(label);
    }

    protected override void OnCreated() => currentYOffset = mainViewLabelOffset;

    protected override void OnStarted()
    {
        foreach (var name in (ReadOnlySpan<ViewNames>)[ViewNames.Main, ViewNames.Follow])
            Hear(Object.Get<MainSceneUIManager>()?.GetView(name)?.OnViewShown, AdaptTextToCamera);
    }

    List<UIFollowTarget> Living
    {
        get
        {
            textDisplays.RemoveAll(static label => !label.IsAlive);
            return textDisplays;
        }
    }

    void Hide(bool areHidden)
    {
        foreach (var label in Living.ToArray()) label.Object.ActiveSelf = !areHidden;
    }

    void Adapt(UIFollowTarget label) => label.yOffset = currentYOffset;
}
