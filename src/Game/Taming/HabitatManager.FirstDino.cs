namespace PexloGames;

public sealed partial class HabitatManager
{
    const string FIRST_DINO_KEY = "HasMetFirstDino";

    /// <summary>A saddled Triceratops waits for whoever comes to the base for the first time.</summary>
    [Unfinished("the story will bring the player and the first dinosaur together")]
    void LetFirstDinoWait(SceneReference scene)
    {
        if (!NetworkRoomInfo.IsStoryRoom || EnvironmentSceneChanger.instance?.PlayerIsInBaseScene() != true || Preferences.Protected.GetBool(FIRST_DINO_KEY)) return;

        Preferences.Protected.SetBool(FIRST_DINO_KEY, true);
        if (InhabitantCount > 0) return;

        AddDino(CharacterDataContainer.GetCharacterData((int)CharacterDataList.DinosaurIDs.TriceratopsA), 1);
        var first = GetAllInhabitants()[0];
        first.SetIsSaddled(true);
        var outside = MoveOutOfHabitat(first.FacilityEntityID, rider, progressQuest: false, playAsWild: false)!;
        rider.DismountInstant();

        // Its near flank is the one with the stirrup, and its face does not hide behind the player.
        var player = rider.Object;
        if (Navigation.Sample(player.Position + player.Forward * 6.5f + player.Right * 4.5f, out var place, 8)) outside.Object.Position = place;
        outside.Object.Rotation = player.Rotation * Turn.Yaw(-110);
        Start(WaitForRide(outside));
        Start(BeginStory());
    }

    /// <summary>The first group of quests was there before the player: nobody has announced it yet.</summary>
    static IEnumerator<Wait> BeginStory()
    {
        const float arrives = 2.5f;

        yield return Wait.Seconds(arrives);
        Objects.First<QuestNotifier>()?.QueueNewQuestNotification();
        OversightModel.Instance.Object.Get<QuestDialogueHandler>()?.PlayQuestDialogue();
    }

    /// <summary>The first steps in the saddle are his own.</summary>
    static IEnumerator<Wait> WaitForRide(Dino first)
    {
        const float firstSteps = 12;

        yield return Wait.Until(() => !first.IsAlive || first.IsMounted);
        if (!first.IsAlive) yield break;

        var start = first.Object.Position;
        yield return Wait.Until(() => !first.IsAlive || first.IsMounted && Vector3.Distance(first.Object.Position, start) > firstSteps);
        var story = OversightModel.Instance.StoryQuestController;
        if (story.GetCurrentQuestObjective() is RideDinoQuest { Complete: false } ride) story.IncreaseQuestProgress(ride);
    }
}
