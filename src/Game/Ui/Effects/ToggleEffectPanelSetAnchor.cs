namespace PexloGames;

/// <summary>Puts a panel where one widget is while open, and where another is while closed.</summary>
public sealed class ToggleEffectPanelSetAnchor : GraphicEffectBase, IToggleEffect
{
    public Widget closedWidgetToCopy = null!, openWidgetToCopy = null!, panel = null!;

    public void OpenEffect(bool isImmediate) => panel.AnchorTo(openWidgetToCopy.Object);
    public void CloseEffect(bool isImmediate) => panel.AnchorTo(closedWidgetToCopy.Object);
}
