namespace PexloGames;

/// <summary>A bar with a text. Other components set both.</summary>
public sealed class ProgressionBar : Component
{
    public Label? progressLabel;

    public Slider uiProgressBar { get; private set; } = null!;

    protected override void OnCreated() => uiProgressBar = Object.Get<Slider>() ?? Object.Add<Slider>();
}
