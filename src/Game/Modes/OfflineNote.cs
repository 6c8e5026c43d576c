namespace PexloGames;

/// <summary>Words that show while the player is offline, so that he does not wait for others who cannot come.</summary>
public sealed class OfflineNote : Component
{
    public Label label = null!;

    protected override void Tick() => label.Enabled = Net.OfflineMode;
}
