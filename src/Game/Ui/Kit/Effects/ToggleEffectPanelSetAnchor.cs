namespace PexloGames;

/// <summary>Places a panel over one widget when open and over another when closed.</summary>
public sealed class ToggleEffectPanelSetAnchor : GraphicEffectBase, IToggleEffect
{
    public Widget closedWidgetToCopy = null!, openWidgetToCopy = null!, panel = null!;

    public void OpenEffect(bool isImmediate) => panel.AnchorTo(openWidgetToCopy.Object);
    public void CloseEffect(bool isImmediate) => panel.AnchorTo(closedWidgetToCopy.Object);
}
