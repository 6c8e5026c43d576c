namespace PexloGames;

/// <summary>Enables the widget beside it when the game starts. Before that it would cover the scene.</summary>
public sealed class UIIgnoreGizmos : Component
{
    protected override void OnEnabled() => Object.Get<Widget>()?.Enabled = true;
}
