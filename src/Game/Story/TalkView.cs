namespace PexloGames;

/// <summary>
/// Lets the view live while somebody talks: it drifts, passes to the other side when the other one speaks, so that the rider stands free
/// beside the portrait, and comes nearer, most of all for the last line. It only adds to the rider's own cameras. Who speaks on foot would
/// stand beside himself, so his body vanishes until the other one answers.
/// </summary>
public sealed class TalkView : Component
{
    const float aside = 0.19f, driftShare = 0.03f, secondsOfDrift = 13, secondsToPass = 0.7f;
    const float nearerDegrees = 3, nearestDegrees = 8, secondsToComeNearer = 4, secondsToNearest = 1;

    const float secondsToVanish = 0.25f;

    float side, sideSpeed, narrow, narrowSpeed, age, vanished;

    /// <summary>In a fight the enemy must be seen.</summary>
    static bool IsShown => DialogueManager.Instance is { IsRunning: true } && Game.LocalRider is not { IsFighting: true };

    protected override void LateTick()
    {
        bool isTwice = IsShown && Game.LocalRider is { MountedDino: null } && DialogueManager.Instance is { dialogueUI: { IsPlayerSpeaking: true, Showing: true } };
        Vanish(isTwice);
        if (GameCamera.Instance.Alive()?.riderCameras.Alive() is not { } cameras) return;

        var (wantedSide, wantedNarrow, seconds) = (0f, 0f, secondsToNearest);
        age += Time.Delta;
        if (!IsShown) age = 0;
        else
        {
            var talk = DialogueManager.Instance!.dialogueUI;
            wantedSide = (talk.IsPlayerSpeaking && !isTwice ? -aside : aside) + driftShare * MathF.Sin(age / secondsOfDrift * MathF.Tau);
            (wantedNarrow, seconds) = talk.IsLastLine ? (nearestDegrees, secondsToNearest) : (nearerDegrees, secondsToComeNearer);
        }
        side = Numbers.Smooth(side, wantedSide, ref sideSpeed, secondsToPass, Time.Delta);
        narrow = Numbers.Smooth(narrow, wantedNarrow, ref narrowSpeed, seconds, Time.Delta);

        // GameCamera sets the shoulder anew in every frame.
        cameras.mountedFreeCam.shoulder.X += side;
        cameras.walkingFreeCam.shoulder.X += side;
        if (cameras.Object.Get<Camera>() is { } usual) cameras.RiderStateBlender.lens.fieldOfView = usual.fieldOfView - narrow;
    }

    void Vanish(bool isTwice)
    {
        float before = vanished;
        vanished = Numbers.Toward(vanished, isTwice ? 1 : 0, Time.RealDelta / secondsToVanish);
        if (vanished == before || Game.LocalRider is not { } rider) return;

        if (vanished > 0) Dither.Set(rider.baseModelRef, vanished);
        else Dither.End(rider.baseModelRef);
    }
}
