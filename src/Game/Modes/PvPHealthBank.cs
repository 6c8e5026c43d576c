namespace PexloGames;

/// <summary>Keeps the dinosaurs' health of the story while they play a match.</summary>
[Unfinished("keeps nothing")]
public sealed class PvPHealthBank : Component
{
    static readonly PerGame<PvPHealthBank?> instance = new(() => null);

    public static PvPHealthBank? Instance => instance.Value.Alive();

    public void AddCurrentDino() { }
    public void RestoreHealthToPrePvP() { }
    public void ClearNonPVPHealthCache() { }

    protected override void OnCreated() => instance.Value = this;
}
