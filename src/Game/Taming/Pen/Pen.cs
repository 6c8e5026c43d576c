/*
 * Holds the bodies of the dinosaurs in the yard and links the yard to PenManager. Once started, it
 * waits for the manager and hands itself over; the manager then adds and removes dinosaurs here,
 * and is told when the yard is destroyed.
 */
namespace PexloGames;

/// <summary>The yard of the holding pen in the base.</summary>
public sealed class Pen : Component, IDinoHome
{
    public SpawnArea spawnAreaScript = null!;

    readonly List<Dino> dinosInPen = [];

    public IReadOnlyList<Dino> Dinos => dinosInPen;
    public SpawnArea Yard => spawnAreaScript;

    public void AddToPen(Dino dino)
    {
        dinosInPen.Add(dino);
        dino.dinoPositionStatus = Dino.DinoPositionStatus.isInPen;
        dino.Object.Get<Collider>()?.Enabled = true;
        dino.LiveIn(this);
    }

    public void RemoveFromPen(Dino dino) => dinosInPen.Remove(dino);

    protected override void OnStarted()
    {
        // The wait matters because InitializePen reads the facility that the manager creates in
        // Initialize.
        Start(Register());

        IEnumerator<Wait> Register()
        {
            while (PenManager.Instance is not { Initialized: true }) yield return Wait.NextFrame;
            PenManager.Instance.InitializePen(this);
        }
    }

    protected override void OnDestroyed() => PenManager.Instance?.ClearPen();
}
