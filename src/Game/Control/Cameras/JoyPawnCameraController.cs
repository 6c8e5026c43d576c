namespace PexloGames;

/// <summary>A place that goes along with the player, for cameras and quests to hold on to.</summary>
public sealed class JoyPawnCameraController : Component
{
    static readonly PerGame<JoyPawnCameraController?> instance = new(() => null);

    JoyPawn? characterJoyPawn;

    public static JoyPawnCameraController? Instance => instance.Value.Alive();

    /// <summary>Lets the player go, or stops him.</summary>
    public void SetEnabled(bool active)
    {
        if (characterJoyPawn.Alive() is not { } pawn) return;
        pawn.CanMove = active;
        if (!active) pawn.StopMoving();
    }

    /// <summary>Hangs it on the model, which turns on foot, or on the player's whole object.</summary>
    public void SetJoyPawnCameraControllerParent(bool isUsingAnimatorParent)
    {
        if (characterJoyPawn.Alive() is { } pawn) Object.SetParent(isUsingAnimatorParent ? pawn.Model : pawn.Object);
    }

    public void SetRotation(Quaternion rotation) => Object.Rotation = rotation;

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
