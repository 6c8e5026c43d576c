namespace PexloGames;

/// <summary>A switch. A click only raises an event; the listener decides and sets the state.</summary>
public sealed class CustomToggle : Component
{
    public Sprite knob = null!;
    public SceneObject knobOnAnchor = null!;
    public SceneObject knobOffAnchor = null!;

    /// <summary>Shown while the switch is on.</summary>
    public Sprite onFill = null!;
    public Button button = null!;
    public bool on;

    public Signal OnClicked { get; } = new();

    public void SetToggle(bool on)
    {
        this.on = on;
        knob.Object.Position = (on ? knobOnAnchor : knobOffAnchor).Position;
        onFill.Object.ActiveSelf = on;
    }

    protected override void OnCreated() => button.Clicks.Add(Ask);

    protected override void OnDestroyed() => button.Alive()?.Clicks.Remove(Ask);

    void Ask() => OnClicked.Raise();
}
