namespace PexloGames;

/// <summary>
/// Lets the view live while somebody talks: it drifts, passes to the other side when the other one speaks, so that the rider stands free
/// beside the portrait, and comes nearer, most of all for the last line. It only adds to the rider's own cameras. Who speaks where he stands
/// would stand beside himself, so his body vanishes until somebody else answers.
/// </summary>
public sealed class TalkView : Component, IClearsPicture
{
    const float aside = 0.19f, driftShare = 0.03f, secondsOfDrift = 13, secondsToPass = 0.7f;
    const float nearerDegrees = 3, nearestDegrees = 8, secondsToComeNearer = 4, secondsToNearest = 1;

    float side, sideSpeed, narrow, narrowSpeed, age;

    /// <summary>The body in the world of whoever speaks, unless he speaks from afar or from the saddle.</summary>
    SceneObject? twice { get => field.Alive(); set; }

    /// <summary>In a fight the enemy must be seen.</summary>
    static bool IsShown => DialogueManager.Instance is { IsRunning: true } && Game.LocalRider is not { IsFighting: true };

    protected override void LateTick()
    {
        twice = IsShown && DialogueManager.Instance is { dialogueUI: { Showing: true, currentConversationCoroutine: not null } said } ? FindBody(said) : null;
        if (GameCamera.Instance.Alive()?.riderCameras.Alive() is not { } cameras) return;

        var (wantedSide, wantedNarrow, seconds) = (0f, 0f, secondsToNearest);
        age += Time.Delta;
        if (!IsShown) age = 0;
        else
        {
            var talk = DialogueManager.Instance!.dialogueUI;
            wantedSide = (talk.IsPlayerSpeaking && twice is null ? -aside : aside) + driftShare * MathF.Sin(age / secondsOfDrift * MathF.Tau);
            (wantedNarrow, seconds) = talk.IsLastLine ? (nearestDegrees, secondsToNearest) : (nearerDegrees, secondsToComeNearer);
        }
        side = Numbers.Smooth(side, wantedSide, ref sideSpeed, secondsToPass, Time.Delta);
        narrow = Numbers.Smooth(narrow, wantedNarrow, ref narrowSpeed, seconds, Time.Delta);

        // GameCamera sets the shoulder anew in every frame.
        cameras.mountedFreeCam.shoulder.X += side;
        cameras.walkingFreeCam.shoulder.X += side;
        if (cameras.Object.Get<Camera>() is { } usual) cameras.RiderStateBlender.lens.fieldOfView = usual.fieldOfView - narrow;
    }

    /// <summary>Some look alike. Then it is the one who stands nearest when he begins.</summary>
    SceneObject? FindBody(DialogueUI talk)
    {
        if (Game.LocalRider is not { } rider) return null;
        if (talk.IsPlayerSpeaking) return rider.MountedDino is null ? rider.baseModelRef : null;
        if (talk.currentDialogueDisplay?.Speaker.Alive()?.Get<Animator>()?.model is not { } look) return null;
        if (twice is { IsActive: true } before && before.Get<Animator>()?.model == look) return before;

        return NPC.All.Where(one => one.Stands && one.animator.model == look && !PlayerScreen.IsOnPage(one.Object))
            .MinBy(one => Vector3.Distance(one.Object.Position, rider.Object.Position))?.Object;
    }

    void IClearsPicture.ClearPicture(SceneObject eye, bool isNewView)
    {
        if (twice is { } body) Dither.Hide(body);
    }
}
