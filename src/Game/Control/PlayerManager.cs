namespace PexloGames;

/// <summary>Gives access to the main components of a player, and hides other players.</summary>
public sealed partial class PlayerManager : Component
{
    public Rider rider = null!;
    public JoyPawn joyPawn = null!;
    public NavAgent navMeshAgent = null!;
    public Animator animator = null!;
    public BattleEntity humanBattleEntity = null!;
    public NetCharacterAppearance appearance = null!;

    /// <summary>Does nothing for the local player.</summary>
    public void Hide()
    {
        if (rider.netView is { IsMine: false }) SetLayer(Layers.Invisible);
    }

    /// <summary>The figure of a player who plays as a dinosaur stays invisible.</summary>
    public void Show()
    {
        if (rider.PlayingAsDino) Object.Layer = (int)Layers.Players;
        else SetLayer(Layers.Players);
    }

    void SetLayer(Layers layer)
    {
        Object.SetLayer((int)layer, effectChildren: true);
        rider.riderAnim.Object.SetLayer((int)layer, effectChildren: true); // while he gets off, it does not hang on him
    }
}
