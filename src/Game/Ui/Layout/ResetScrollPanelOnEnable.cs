namespace PexloGames;

/// <summary>Lets a list glide back to its beginning each time it is shown.</summary>
public sealed class ResetScrollPanelOnEnable : Component
{
    public Vector3 resetOrigin;

    SpringPanel springPanel = null!;

    protected override void OnCreated() => springPanel = Object.Get<SpringPanel>() ?? Object.Add<SpringPanel>();

    protected override void OnEnabled() => (springPanel.target, springPanel.Enabled) = (resetOrigin, true);
}
