/*
 * Stands for a pen without room: FreePlaces is 0, so IsSpaceInPen is false, and adding, removing
 * or initializing changes nothing. Callers reach it through Instance, which OnCreated sets.
 */
namespace PexloGames;

/// <summary>Keeps the dinosaurs that were caught until they get a home.</summary>
[Unfinished("the pen is empty")]
public sealed class PenManager : Component
{
    static readonly PerGame<PenManager?> instance = new(() => null);

    public PenUIManager penUIManager = null!;

    public static PenManager? Instance => instance.Value.Alive();

    public int FreePlaces => 0;

    public bool IsSpaceInPen() => FreePlaces > 0;
    public void AddToPen(Dino dino) { }
    public void RemoveCharacterInPen(Dino dino, bool destroyDino) { }

    /// <summary>
    /// A manager created later in the same game takes the place of the earlier one.
    /// </summary>
    protected override void OnCreated() => instance.Value = this;

    public void Initialize(DefaultFacilityManager facilityManager, NavmeshPointSampleStrategy sampler, Rider rider) { }
}
