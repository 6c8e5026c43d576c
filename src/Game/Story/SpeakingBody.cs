namespace PexloGames;

/// <summary>
/// Moves the model of a speaker: he comes up behind the sheet with his words, nods and sways while he talks, and goes down again. His
/// frame, which cuts him off at the sheet, goes down with him, because the sheet is gone by then.
/// </summary>
sealed class SpeakingBody
{
    const float secondsToCome = 0.34f, secondsToLeave = 0.22f, depth = 440, way = 560, secondsToCalmDown = 0.4f;
    const float nodDegrees = 5, nodSeconds = 0.5f, swayDegrees = 5, swaysPerSecond = 0.32f, beatDegrees = 1.6f, beatsPerSecond = 1.3f, hop = 12;

    Vector3 place, framePlace;
    Quaternion turn;
    float shown, age, talking;
    bool isLeaving, isExcited;

    SceneObject? Model { get => field.Alive(); set; }
    SceneObject? Frame { get => field.Alive(); set; }

    /// <summary>Begins a line. Whoever stands there already stays.</summary>
    public void Say(SceneObject speaker, SceneObject frame, bool isExcited)
    {
        if (isLeaving) EndLeaving();
        if (speaker != Model)
        {
            Rest();
            place = speaker.LocalPosition;
            turn = speaker.LocalRotation;
            Model = speaker;
            shown = 0f;
        }
        if (!speaker.ActiveSelf) shown = 0;
        speaker.ActiveSelf = true;
        Frame = frame;
        age = 0;
        this.isExcited = isExcited;
        Move();
    }

    public void Leave()
    {
        if (isLeaving || Model is not { ActiveSelf: true } || Frame is not { } frame) return;

        isLeaving = true;
        framePlace = frame.LocalPosition;
    }

    public void Follow(bool isTalking)
    {
        if (Model is not { ActiveSelf: true } model) return;

        age += Time.RealDelta;
        talking = Numbers.Lerp(talking, isTalking ? 1 : 0, Time.RealDelta / secondsToCalmDown);
        shown = Math.Clamp(shown + Time.RealDelta / (isLeaving ? -secondsToLeave : secondsToCome), 0, 1);
        if (!isLeaving) Move();
        else if (shown == 0) EndLeaving();
        else Frame?.LocalPosition = framePlace - Vector3.UnitY * (way * (1 - shown * shown)); // at once below the screen's edge with the cut
    }

    void EndLeaving()
    {
        isLeaving = false;
        shown = 0;
        Model?.ActiveSelf = false;
        Frame?.LocalPosition = framePlace;
    }

    void Move()
    {
        float missing = 1 - shown, nod = MathF.Sin(MathF.PI * Math.Clamp(age / nodSeconds, 0, 1));
        float height = (isExcited ? hop * nod : 0) - depth * missing * missing;
        float sway = swayDegrees * MathF.Sin(age * swaysPerSecond * MathF.Tau);
        float beat = beatDegrees * talking * MathF.Sin(age * beatsPerSecond * MathF.Tau);
        float unit = Model!.Parent!.Scale.Y / Frame!.Scale.Y; // the player's model stands in a place that measures in metres
        Model.LocalPosition = place + new Vector3(0, height / unit, 0);
        Model.LocalRotation = turn * Turn.Yaw(sway) * Quaternion.CreateFromAxisAngle(Vector3.UnitX, (nodDegrees * nod + beat) * MathF.PI / 180);
    }

    /// <summary>Puts the model back as it was found.</summary>
    void Rest()
    {
        if (Model is { } before) (before.LocalPosition, before.LocalRotation) = (place, turn);
    }
}
