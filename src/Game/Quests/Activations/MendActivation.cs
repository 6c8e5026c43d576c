namespace PexloGames;

/// <summary>Repairs a broken thing piece by piece while the player watches, and then starts the talk. When he returns later, the thing is whole.</summary>
public sealed class MendActivation : InSceneActivation
{
    const float secondsToLook = 0.7f, secondsBetween = 0.3f, fallHeight = 1.6f, secondsToFall = 0.2f;

    public SceneObject whole = null!;
    public Template piece = null!;

    /// <summary>The positions of the pieces, relative to <see cref="whole"/>'s parent.</summary>
    public Vector3[] places = [];

    /// <summary>Appears when the work is done.</summary>
    public SceneObject done = null!;

    public override bool LeadsToTalk => true;

    public override void Activate(SceneReference sceneRef)
    {
        whole.ActiveSelf = !QuestDialogueHandler.IsTalkAhead;
        if (!whole.ActiveSelf) Start(Mend());
    }

    IEnumerator<Wait> Mend()
    {
        if (!PlayerScreen.CanShowFilm) yield return Wait.Until(static () => PlayerScreen.CanShowFilm);
        if (Game.LocalRider is { } rider) GameManager.Instance?.cutsceneSequenceManager.PerformLookAtSequence(whole.Parent!, rider);
        yield return Wait.Seconds(secondsToLook);

        List<SceneObject> pieces = [];
        foreach (var place in places)
        {
            var added = Objects.Copy(piece, under: whole.Parent);
            added.LocalPosition = place;
            var there = added.Position;
            added.Position += Vector3.UnitY * fallHeight;
            added.MoveTo(there, secondsToFall);
            pieces.Add(added);
            yield return Wait.Seconds(secondsBetween);
        }
        foreach (var added in pieces) Objects.Destroy(added);
        (whole.ActiveSelf, done.ActiveSelf) = (true, true);
        PlayerSpawner.instance?.StepOut();
        Objects.First<QuestDialogueHandler>()?.PlayQuestDialogueAfterScene();
    }
}
