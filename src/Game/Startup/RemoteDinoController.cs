namespace PexloGames;

/// <summary>Hides and shows the dinosaurs of other players.</summary>
[Unfinished("they stay in sight")]
public sealed class RemoteDinoController : Component
{
    static readonly PerGame<RemoteDinoController?> instance = new(() => null);

    public static RemoteDinoController? Instance => instance.Value.Alive();

    public void AddDino(Dino dino) { }
    public void RemoveDino(Dino dino) { }

    protected override void OnCreated() => instance.Value = this;
}
