namespace PexloGames;

/// <summary>An object that moves with the player, for cameras and quests to attach to.</summary>
public sealed partial class JoyPawnCameraController : Component
{
    static readonly PerGame<JoyPawnCameraController?> instance = new(() => null);

    JoyPawn? characterJoyPawn;

    public static JoyPawnCameraController? Instance => instance.Value.Alive();

    /// <summary>Allows or forbids the player to move.</summary>
    public void SetEnabled(bool active)
    {
        if (characterJoyPawn.Alive() is not { } pawn) return;
        pawn.CanMove = active;
        if (!active) pawn.StopMoving();
    }

    /// <summary>Attaches it to the player's model, which turns when he is on foot, or to his root.</summary>
    public void SetJoyPawnCameraControllerParent(bool isUsingAnimatorParent)
    {
        if (characterJoyPawn.Alive() is { } pawn) Object.SetParent(isUsingAnimatorParent ? pawn.Model : pawn.Object);
    }

    protected override void OnCreated()
    {
        if (!instance.Claim(this)) Objects.Destroy(this);
    }

    protected override void Tick()
    {
        if (characterJoyPawn.Alive() is null && Game.LocalRider?.joyPawn is { } pawn)
        {
            characterJoyPawn = pawn;
            Object.SetParent(pawn.Object);
        }
        if (characterJoyPawn.Alive() is { } followed) Object.Position = followed.Object.Position;
    }
}
