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
        foreach (var child in group.Children)
        {
            if (ignoreChildren?.Contains(child) == true || Widgets.Contains(child)) continue;

            Widgets.Add(child);
            child.Get<UITween>()?.KeepOff();
        }
    }

    /// <summary>Removes a widget that is shown again.</summary>
    public void Forget(SceneObject widget) => Widgets.Remove(widget);
}
