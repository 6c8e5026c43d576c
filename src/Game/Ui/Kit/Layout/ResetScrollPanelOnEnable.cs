namespace PexloGames;

/// <summary>Scrolls a list back to its beginning whenever it appears.</summary>
public sealed class ResetScrollPanelOnEnable : Component
{
    public Vector3 resetOrigin;

    SpringPanel springPanel = null!;

    protected override void OnCreated() => springPanel = Object.Get<SpringPanel>() ?? Object.Add<SpringPanel>();

    protected override void OnEnabled() => (springPanel.target, springPanel.Enabled) = (resetOrigin, true);
}
