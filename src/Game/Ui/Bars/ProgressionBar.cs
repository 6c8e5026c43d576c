namespace PexloGames;

/// <summary>A bar and its words, for others to write to.</summary>
public sealed class ProgressionBar : Component
{
    public Label? progressLabel;

    public Slider uiProgressBar { get; private set; } = null!;

    protected override void OnCreated() => uiProgressBar = Object.Get<Slider>() ?? Object.Add<Slider>();
}
