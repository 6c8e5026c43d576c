namespace PexloGames;

public partial class PlayerSpawner
{
    public bool playerInBase => Game.IsPlayerAtHome;
}
