/*
 * Keeps the PlayerSpawner created last in the running game within reach, with references to the
 * local player's pawn and rider.
 */
namespace PexloGames;

[Unfinished("it spawns nobody")]
public sealed class PlayerSpawner : Component
{
    static readonly PerGame<PlayerSpawner?> only = new(() => null);
    public static PlayerSpawner? instance => only.Value.Alive();
    public JoyPawn? localPlayerJoyPawn { get => field.Alive(); set; }
    public bool playerInBase { get; set; } = true;
    public Rider? localPlayerRiderScript { get => field.Alive(); set; }
    protected override void OnCreated() => only.Value = this;
}
