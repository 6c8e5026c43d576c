namespace PexloGames;

/// <summary>Shows and hides the dinosaurs of other players. Requests are carried out in order, one each frame.</summary>
public sealed class RemoteDinoController : Component
{
    static readonly PerGame<RemoteDinoController?> live = new(() => null);

    readonly List<Dino> remoteDinos = [];
    readonly Queue<Action> actionQueue = [];

    public static RemoteDinoController? Instance => live.Value.Alive();

    public void AddDino(Dino dino) => actionQueue.Enqueue(() => remoteDinos.Add(dino));
    public void RemoveDino(Dino dino) => actionQueue.Enqueue(() => remoteDinos.Remove(dino));
    public void ToggleDinoVisibility(bool visible) => actionQueue.Enqueue(() => PerformToggleDinoVisibility(visible));

    /// <summary>The rider of a dinosaur that somebody plays as stays invisible.</summary>
    public static void SetVisible(Dino dino, bool visible)
    {
        dino.Object.SetLayer((int)(visible ? Layers.Players : Layers.Invisible), true);
        if (visible && dino.Object.GetAbove<Rider>() is { PlayingAsDino: true } rider) rider.riderAnim.Object.SetLayer((int)Layers.Invisible, true);
    }

    void PerformToggleDinoVisibility(bool visible)
    {
        remoteDinos.RemoveAll(dino => !dino.IsAlive);
        foreach (var dino in remoteDinos) SetVisible(dino, visible);
    }

    protected override void OnCreated() => live.Value = this;

    protected override void Tick()
    {
        if (actionQueue.TryDequeue(out var action)) action();
    }
}
