namespace PexloGames;

/// <summary>Connects a menu wheel with a dinosaur. The wheel closes with it, and an arrow points at the dinosaur while it can be selected.</summary>
public sealed class UIContextWheelTrigger : Component
{
    public UIParent UIContextWheel = null!;
    public SceneObject? arrowIndicator;

    public Signal<Dino?> OnAttachedHorseChanged { get; } = new();

    public Dino? attachedHorse
    {
        get => field.Alive();
        set
        {
            Unhear(field.Alive()?.OnDinoDestroyed, UIContextWheel.Hide);
            field = value;
            Hear(field.Alive()?.OnDinoDestroyed, UIContextWheel.Hide);
            OnAttachedHorseChanged.Raise(value);
        }
    }

    [ByName] public void Toggle() => UIContextWheel.Toggle();

    protected override void Tick()
    {
        if (arrowIndicator.Alive() is not { } arrow) return;

        if (attachedHorse is not { IsMounted: false }) arrow.ActiveSelf = false;
        else if (UIContextWheel.Object.IsActive) arrow.ActiveSelf = true;
    }
}
