namespace PexloGames;

/// <summary>The widgets that are being hidden together. They may belong to several groups and leave in one common order.</summary>
sealed class HidePass
{
    public List<SceneObject> Groups { get; } = [];
    public List<SceneObject> Widgets { get; } = [];
    public bool IsOver { get; set; }

    public void Take(SceneObject group, IReadOnlyList<SceneObject>? ignoreChildren)
    {
        Groups.Add(group);
        TakeChildren(group, ignoreChildren);
    }

    /// <summary>Removes a widget that is shown again.</summary>
    public void Forget(SceneObject widget) => Widgets.Remove(widget);

    void TakeChildren(SceneObject parent, IReadOnlyList<SceneObject>? ignoreChildren)
    {
        bool takesThem = parent.Get<DigDeeper>() is not { HidesChildren: false };
        foreach (var child in parent.Children)
        {
            if (takesThem && ignoreChildren?.Contains(child) != true && !Widgets.Contains(child))
            {
                Widgets.Add(child);
                child.Get<UITween>()?.KeepOff();
            }
            if (child.Get<DigDeeper>() is not null) TakeChildren(child, ignoreChildren);
        }
    }
}
