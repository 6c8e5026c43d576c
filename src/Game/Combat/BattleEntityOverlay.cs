namespace PexloGames;

/// <summary>The bars and signs over a fighter's head.</summary>
[Unfinished("shows nothing")]
public sealed class BattleEntityOverlay : Component
{
    public bool IsVisible { get; private set; }

    /// <summary>The filled part of the health bar, 0 to 1.</summary>
    public float BarPercent { get; private set; }

    public void Initialize(Dino dino) { }
    public void ToggleVisibility(bool isVisible) => IsVisible = isVisible;
    public void SetHealthBar(float current, float total, bool instantly) => BarPercent = total > 0 ? current / total : 0;
}
