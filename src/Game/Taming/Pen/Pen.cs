namespace PexloGames;

/// <summary>The place in the base where caught dinosaurs stand and wait.</summary>
public sealed class Pen : Component, IDinoHome
{
    const float enoughForAny = 10000;

    public SpawnArea spawnAreaScript = null!;

    readonly List<Dino> dinosInPen = [];

    public IReadOnlyList<Dino> Dinos => dinosInPen;
    public SpawnArea Yard => spawnAreaScript;

    /// <summary>It comes to rest here, and is well again.</summary>
    public void AddToPen(Dino dino)
    {
        dino.battleEntity?.ApplyHealing(enoughForAny, showParticleAndSound: true, sendPvPUpdate: false);
        dinosInPen.Add(dino);
        dino.IsCaptured = true;
        dino.habitatID = -1;
        dino.dinoPositionStatus = Dino.DinoPositionStatus.isInPen;
        dino.Object.Get<Collider>()?.Enabled = true;
        dino.LiveIn(this);
    }

    public void RemoveFromPen(Dino dino) => dinosInPen.Remove(dino);

    protected override void OnStarted()
    {
        Start(Register());

        IEnumerator<Wait> Register()
        {
            while (PenManager.Instance is not { Initialized: true }) yield return Wait.NextFrame;
            PenManager.Instance.InitializePen(this);
        }
    }

    protected override void OnDestroyed() => PenManager.Instance?.ClearPen();
}
