/*
 * Passes an event to the effects on the same object by calling the method that belongs to it. Both
 * public methods end in Tell and differ only in the flag they hand on. Tell matches the event
 * together with the effect's interface, so an effect whose interface does not fit the event is
 * passed over.
 */
namespace PexloGames;

/// <summary>Marks an object whose effects receive the events of the emitter above it.</summary>
public sealed class GraphicEffectEventListener : Component
{
    public void Do(GraphicEffectEvents e) => Tell(e, isImmediate: false);
    public void DoImmediate(GraphicEffectEvents e) => Tell(e, isImmediate: true);

    void Tell(GraphicEffectEvents e, bool isImmediate)
    {
        // An inactive object drops the event; it is not kept for later.
        if (!Object.IsActive) return;

        // The copy keeps the loop valid if an effect adds or removes components while it handles
        // the event.
        foreach (var effect in Object.GetAll<IGraphicEffect>().ToArray())
            switch (e, effect)
            {
                case (GraphicEffectEvents.OpenEffect, IToggleEffect toggle): toggle.OpenEffect(isImmediate); break;
                case (GraphicEffectEvents.CloseEffect, IToggleEffect toggle): toggle.CloseEffect(isImmediate); break;
                case (GraphicEffectEvents.PressEffect, IButtonEffect button): button.PressEffect(isImmediate); break;
                case (GraphicEffectEvents.ReleaseEffect, IButtonEffect button): button.ReleaseEffect(isImmediate); break;
                case (GraphicEffectEvents.ClickEffect, IButtonEffect button): button.ClickEffect(isImmediate); break;
                case (GraphicEffectEvents.MoveInEffect, IParentEffect group): group.MoveInEffect(isImmediate); break;
                case (GraphicEffectEvents.MoveOutEffect, IParentEffect group): group.MoveOutEffect(isImmediate); break;
                case (GraphicEffectEvents.ShowEffect, IPanelEffect panel): panel.ShowEffect(isImmediate); break;
                case (GraphicEffectEvents.HideEffect, IPanelEffect panel): panel.HideEffect(isImmediate); break;
            }
    }
}
