namespace PexloGames;

/// <summary>
/// Lets the view live while somebody talks: it drifts, passes to the other side when the other one speaks, so that the rider stands free
/// beside the portrait, and comes nearer, most of all for the last line. It only adds to the rider's own cameras.
/// </summary>
public sealed class TalkView : Component
{
    const float aside = 0.19f, driftShare = 0.03f, secondsOfDrift = 13, secondsToPass = 0.7f;
    const float nearerDegrees = 3, nearestDegrees = 8, secondsToComeNearer = 4, secondsToNearest = 1;

    float side, sideSpeed, narrow, narrowSpeed, age;

    /// <summary>In a fight the enemy must be seen.</summary>
    static bool IsShown => DialogueManager.Instance is { IsRunning: true } && Game.LocalRider is not { IsFighting: true };

    protected override void LateTick()
    {
        if (GameCamera.Instance.Alive()?.riderCameras.Alive() is not { } cameras) return;

        var (wantedSide, wantedNarrow, seconds) = (0f, 0f, secondsToNearest);
        age += Time.Delta;
        if (!IsShown) age = 0;
        else
        {
            var talk = DialogueManager.Instance!.dialogueUI;
            wantedSide = (talk.IsPlayerSpeaking ? -aside : aside) + driftShare * MathF.Sin(age / secondsOfDrift * MathF.Tau);
            (wantedNarrow, seconds) = talk.IsLastLine ? (nearestDegrees, secondsToNearest) : (nearerDegrees, secondsToComeNearer);
        }
        side = Numbers.Smooth(side, wantedSide, ref sideSpeed, secondsToPass, Time.Delta);
        narrow = Numbers.Smooth(narrow, wantedNarrow, ref narrowSpeed, seconds, Time.Delta);

        // GameCamera sets the shoulder anew in every frame.
        cameras.mountedFreeCam.shoulder.X += side;
        cameras.walkingFreeCam.shoulder.X += side;
        if (cameras.Object.Get<Camera>() is { } usual) cameras.RiderStateBlender.lens.fieldOfView = usual.fieldOfView - narrow;
    }
}
