namespace PexloGames;

/// <summary>Manages the names over objects in the world. They are hidden under pages and popups, and lower while the player rides.</summary>
public sealed class FollowTextDisplayer : Component
{
    public float mainViewLabelOffset = 2.4f;
    public float horseFollowLabelOffset = 1.8f;

    readonly List<UIFollowTarget> textDisplays = [];
    readonly List<UIView> heardViews = [];
    SceneObject? povHorseTransform;
    float currentYOffset;
    bool hidden;

    /// <summary>Adds a name that is shown and hidden with all others.</summary>
    public UIFollowTarget AddText(SceneObject target, string term)
    {
        var label = Object.Get<FollowTextGenerator>()!.AddLabelToTransform(target, term);
        textDisplays.Add(label);
        Adapt(label);
        label.Object.ActiveSelf = !hidden;
        return label;
    }

    public void ShowTextDisplays() => Hide(false);
    public void HideTextDisplays() => Hide(true);
    public void AdaptTextToCamera() => SwitchToGameCamera(null, null);

    /// <summary>Sets the camera that the names face. If it follows a dinosaur, names show only near that one.</summary>
    public void SwitchToGameCamera(Camera? camera, SceneObject? horseTransform)
    {
        povHorseTransform = horseTransform;
        currentYOffset = horseTransform.Alive() is null ? mainViewLabelOffset : horseFollowLabelOffset;
        foreach (var label in Living) Adapt(label);
    }

    protected override void OnCreated() => currentYOffset = mainViewLabelOffset;

    protected override void OnStarted()
    {
        foreach (var name in (ReadOnlySpan<ViewNames>)[ViewNames.Main, ViewNames.Follow])
            if (Object.Get<MainSceneUIManager>()?.GetView(name) is { } view)
            {
                view.OnViewShown += AdaptTextToCamera;
                heardViews.Add(view);
            }
    }

    protected override void OnDestroyed()
    {
        foreach (var view in heardViews)
            if (view.IsAlive) view.OnViewShown -= AdaptTextToCamera;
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
        hidden = areHidden;
        foreach (var label in Living.ToArray()) label.Object.ActiveSelf = !areHidden;
    }

    void Adapt(UIFollowTarget label)
    {
        label.yOffset = currentYOffset;
        if (label.Object.Get<DisableOutsideRange>() is not { } near) return;

        near.POVHorseTransform = povHorseTransform;
        near.Enabled = povHorseTransform.Alive() is not null;
    }
}
