namespace PexloGames;

/// <summary>A note that shows while the player is offline, because nobody else can join him. It tells how he gets online.</summary>
public sealed class OfflineNote : Component
{
    public Label label = null!;

    protected override void Tick()
    {
        label.Enabled = Net.OfflineMode;
        if (!label.Enabled) return;

        label.text = Terms.Say(MenuSwitches.WhyAlone);
    }
}
