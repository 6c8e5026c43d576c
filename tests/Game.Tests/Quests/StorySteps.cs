namespace PexloGames.Tests;

/// <summary>What the tests of the story do again and again.</summary>
static class StorySteps
{
    public static ProgressQuestController Story => OversightModel.Instance.StoryQuestController;
    public static QuestObjective Quest => Story.GetCurrentQuestObjective()!;
    public static IReadOnlyList<QuestObjective> Quests => Story.QuestsModel!.GetCurrentUncompletedQuests();
    public static IReadOnlyList<SceneObject> Placed => Story.QuestObjectiveSpawner!.GetGameObjectsForQuest(Quest);
    public static IEnumerable<QuestData> Groups => Assets.Load<ProgressQuestsList>("story/Story")!.QuestListForEachLevel.SelectMany(static rank => rank.LevelQuests);

    public static void GoTo(GameHost game, int rank, int group)
    {
        game.Do(static () => Objects.Destroy(Objects.First<RankUpManager>())); // talks would wait until the rank is celebrated
        game.Frames(1);
        game.Do(() =>
        {
            bool covers = group > 0 && PlayerScreen.CanShowFilm;
            if (covers) Objects.First<ChatUI>()?.Show(); // or the film of the rank's first group would begin
            if (OversightModel.Instance.PlayerXpBank.PlayerLevel != rank) OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(rank);
            Story.SetCurrentQuestGroupIndex(group);
            if (covers) Objects.First<ChatUI>()?.Hide();
        });
        game.Run(1);
    }

    /// <summary>To the group with that objective, and past those before it.</summary>
    public static void GoTo(GameHost game, string quest)
    {
        var (rank, group) = game.Do(() => Story.questListsForEachLevel.QuestListForEachLevel.Index()
            .SelectMany(static rank => rank.Item.LevelQuests.Index().Select(group => (Rank: rank.Index + 1, Group: group.Index, group.Item.QuestObjectives)))
            .Where(place => place.QuestObjectives.Any(objective => objective.AssetName == quest)).Select(static place => (place.Rank, place.Group)).First());
        GoTo(game, rank, group);
        game.Do(() =>
        {
            while (Quests[0].AssetName != quest) Story.QuestsModel!.CheckQuantityMet(Quests[0], Quests[0].requiredProgress);
        });
    }

    /// <summary>Until nothing new about the player's rank is left to show.</summary>
    public static void TakeRankCards(GameHost game)
    {
        while (game.Do(static () => RankUpManager.HasNews) && SeesRankCard(game)) game.Do(static () => MainSceneUIManager.Instance!.ClearAllPopups());
    }

    /// <summary>Until the card of a new rank shows. Whoever speaks before it is cut short.</summary>
    public static bool SeesRankCard(GameHost game)
    {
        for (int talks = 0; talks < 6 && game.Player.RunUntil(static () => IsRankCardShown || DialogueManager.Instance!.IsRunning, 7); talks++)
        {
            if (game.Do(static () => IsRankCardShown)) return true;

            game.Run(0.5f);
            game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        }
        return game.Do(static () => IsRankCardShown);
    }

    static bool IsRankCardShown => MainSceneUIManager.Instance!.CurrentPopup is RankUpPopup;

    public static void Travel(GameHost game, string area, RoomType room = RoomType.Normal) => game.Travel(area, room);

    public static bool IsFilmShown => MainSceneUIManager.Instance!.CurrentViewName == ViewNames.Cutscene;

    /// <summary>Until the people of the present group speak. Whoever is before them is cut short, and popups are closed.</summary>
    public static void HearGroup(GameHost game)
    {
        var (talk, wanted) = game.Do(() => (DialogueManager.Instance!, Story.QuestsModel!.GetCurrentQuestGroup()!.ConversationBefore));
        for (int tries = 0; !game.Player.RunUntil(() => talk.IsRunning && talk.currentConvo == wanted, 2); tries++)
        {
            Assert.True(tries < 20, "Nobody speaks");
            game.Do(() =>
            {
                if (talk.IsRunning) talk.StopConversationInstant();
                else MainSceneUIManager.Instance!.ClearAllPopups();
            });
        }
    }

    /// <summary>Lets the people of the present group say all that they have to say.</summary>
    public static void HearOut(GameHost game)
    {
        HearGroup(game);
        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
    }

    public static void Finish(GameHost game) => game.Do(() => Story.QuestsModel!.CheckQuantityMet(Quest, Quest.requiredProgress));

    public static void Put(GameHost game, SceneObject place) => game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(place));

    public static void Ride(GameHost game, string species)
    {
        game.Do(() =>
        {
            var mount = Keeping.Give(species);
            mount.SetIsSaddled(true);
            mount.Ride();
        });
        game.Run(3);
    }
}
