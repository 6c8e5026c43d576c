namespace PexloGames;

/// <summary>Switches the widget beside it on as soon as the game plays.</summary>
public sealed class UIIgnoreGizmos : Component
{
    protected override void OnEnabled()
    {
        Object.Get<Widget>()?.Enabled = true;
    }
}
