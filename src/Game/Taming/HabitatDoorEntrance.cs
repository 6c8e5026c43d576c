/*
 * Entering or leaving the trigger sets a target angle, for the local player's rider only, and a
 * coroutine swings both door sets there frame by frame.
 */
namespace PexloGames;

/// <summary>Opens a habitat's doors when the player comes near, and closes them again.</summary>
public sealed class HabitatDoorEntrance : Component
{
    public float openAngle = 115;
    /// <summary>Degrees per second.</summary>
    public float maxOpeningRate = 45;
    public SceneObject[] leftDoors = [], rightDoors = [];

    float wanted, angle;
    Routine? doorsCoroutine;

    protected override void OnTriggerEnter(Collider other) => TurnTo(openAngle, other);
    protected override void OnTriggerExit(Collider other) => TurnTo(0, other);

    void TurnTo(float degrees, Collider who)
    {
        if (who.Object.GetAbove<Rider>() is not { } rider || rider != Game.LocalRider) return;

        wanted = degrees;
        // The old routine must stop first, or two would turn the doors in the same frame. The
        // angle is kept, so a player who turns back midway reverses the swing without a jump.
        Stop(doorsCoroutine);
        doorsCoroutine = Start(Turning());
    }

    IEnumerator<Wait> Turning()
    {
        while (angle != wanted)
        {
            // With the default values, a full swing takes 115 / 45, about 2.6 seconds.
            angle = Numbers.Toward(angle, wanted, maxOpeningRate * Time.Delta);
            foreach (var door in leftDoors) door.LocalRotation = Turn.Yaw(angle);
            foreach (var door in rightDoors) door.LocalRotation = Turn.Yaw(-angle);
            yield return Wait.NextFrame;
        }
    }
}
