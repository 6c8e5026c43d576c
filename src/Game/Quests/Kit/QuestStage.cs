namespace PexloGames;

/// <summary>A step that counts up to a required amount. The story uses <see cref="QuestObjective"/> instead.</summary>
public class QuestStage : DataAsset
{
    static readonly PerGame<Dictionary<QuestStage, int>> progress = new(() => []);

    public int requiredProgress = 1;

    public int Index { get; set; }

    /// <summary>Kept in memory only.</summary>
    public int Progress
    {
        get => progress.Value.GetValueOrDefault(this);
        set => progress.Value[this] = Math.Clamp(value, 0, Math.Max(requiredProgress, 0));
    }

    public bool Complete => Progress >= requiredProgress;

    public virtual void Activate() { }
    public virtual void Activate(EventArgs args) => Activate();
}
