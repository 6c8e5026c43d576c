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
        Start(TeachToRide(outside));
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

    /// <summary>What somebody needs to know who has never played.</summary>
    IEnumerator<Wait> TeachToRide(Dino first)
    {
        const float looksAround = 2, settles = 1.5f, rides = 9;

        var sign = MainSceneUIManager.Instance?.followTextDisplayer?.AddText(first.Object, "Click me to ride");
        yield return Wait.Seconds(looksAround);
        UIFramework.Instance?.ShowInfo("Walk with W, A, S, D, and drag to look around");
        yield return Wait.Until(() => !first.IsAlive || first.IsMounted);
        Objects.Destroy(sign.Alive()?.Object);
        if (!first.IsAlive) yield break;

        var story = OversightModel.Instance.StoryQuestController;
        if (story.GetCurrentQuestObjective() is RideDinoQuest { Complete: false } ride) story.IncreaseQuestProgress(ride);
        yield return Wait.Seconds(settles);
        UIFramework.Instance?.ShowInfo("Hold W to ride, and steer with A and D");
        yield return Wait.Seconds(rides);
        UIFramework.Instance?.ShowInfo("Roads lead to gates, and gates to other lands");
    }
}
