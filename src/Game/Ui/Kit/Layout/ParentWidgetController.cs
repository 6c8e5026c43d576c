/*
 * Collects the widgets below it once, at creation, and then switches that same list whenever it is
 * enabled or disabled itself.
 */
namespace PexloGames;

/// <summary>Enables and disables all widgets below it together with itself.</summary>
public sealed class ParentWidgetController : Component
{
    Widget[] childWidgets = [];

    /// <summary>
    /// Includes inactive widgets, but leaves out one on this very object.
    /// </summary>
    protected override void OnCreated() =>
        childWidgets = [.. Object.GetAllBelow<Widget>(alsoInactive: true).Where(widget => widget.Object != Object)];

    protected override void OnEnabled() => Switch(true);

    protected override void OnDisabled() => Switch(false);

    void Switch(bool isOn)
    {
        // The list is not refreshed, so widgets destroyed since creation must be skipped.
        foreach (var widget in childWidgets)
            if (widget.IsAlive) widget.Enabled = isOn;
    }
}
