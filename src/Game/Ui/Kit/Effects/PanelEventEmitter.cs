/*
 * Turns a tab switch in a TabUI above its parent into a show or hide event for the page on its own
 * object.
 */
namespace PexloGames;

/// <summary>Tells the effects below it when a page appears or disappears.</summary>
public sealed class PanelEventEmitter : EffectEventEmitterBase
{
    public void OnShow(bool isImmediate) => Send(GraphicEffectEvents.ShowEffect, isImmediate);
    public void OnHide(bool isImmediate) => Send(GraphicEffectEvents.HideEffect, isImmediate);

    protected override void OnStarted()
    {
        if (Object.Parent?.GetAbove<TabUI>() is { } window) Hear(window.TabSwitched, (from, to) => Follow(window.tabs, from, to));
    }

    void Follow(SceneObject[] pages, int from, int to)
    {
        if (!IsAlive || from == to) return;

        // On a switch from 0 to 2, page 2 is shown, page 0 is hidden and page 1 hears nothing. An
        // index outside the array gives null and so matches no page.
        if (pages.ElementAtOrDefault(to) == Object) OnShow(false);
        else if (pages.ElementAtOrDefault(from) == Object) OnHide(false);
    }
}
