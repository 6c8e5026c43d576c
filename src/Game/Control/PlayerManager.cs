namespace PexloGames;

/// <summary>Where the main parts of a player's object are. Other players can be hidden here.</summary>
public sealed class PlayerManager : Component
{
    public Rider rider = null!;
    public JoyPawn joyPawn = null!;
    public CharacterController characterController = null!;
    public NavAgent navMeshAgent = null!;
    public Animator animator = null!;
    public BattleEntity humanBattleEntity = null!;
    public NetCharacterAppearance appearance = null!;

    public NetCharacterAppearance Appearance => appearance;

    /// <summary>The local player is never hidden.</summary>
    public void Hide()
    {
        if (rider.netView is { IsMine: false }) Object.SetLayer((int)Layers.Invisible, true);
    }

    /// <summary>Whoever plays as a dinosaur stays unseen.</summary>
    public void Show()
    {
        if (!rider.PlayingAsDino) Object.SetLayer((int)Layers.Players, true);
    }
}
