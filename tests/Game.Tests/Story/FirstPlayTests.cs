namespace PexloGames.Tests;

/// <summary>What a new player is taught, from his first moment on.</summary>
public class FirstPlayTests
{
    const string ok = "Tutorials/Label/Ok/Button";

    [Fact]
    public void A_new_player_learns_to_ride()
    {
        using var game = new GameHost("Bootstrap");
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Name == "Start", 20));
        game.Run(2);
        game.Player.Click("Confirm");
        Assert.True(game.Player.RunUntil(static () => Game.CurrentMountedDino is not null && DialogueManager.Instance is { IsRunning: true }, 90));
        ListenToTheEnd(game);
        WaitFor(game, "Hold W to ride, and steer with A and D");

        game.Player.Hold(Key.W, 6);
        Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance is { IsRunning: true }, 10));
        ListenToTheEnd(game);
        WaitFor(game, "Here you see what to do next. Click it, and arrows show you the way");
    }

    [Fact]
    public void Crafting_is_taught_until_the_thing_is_made()
    {
        using var game = GameHost.InBase(learns: true);
        Begin<CraftQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, "Open your bag");

        game.Player.Click("Ways/Bag");
        WaitFor(game, "These are the things that you can make. Your quest needs one of them");
        game.Run(1);
        game.Player.Click(ok);
        WaitFor(game, "You have all it takes? Then make it!");
        game.Player.Click("CraftingPage/Place/Middle/Paper/Recipe/Make");
        Assert.True(game.Player.RunUntil(static () => Shown is null && !TutorialManager.Instance!.tutorialIsRunning, 10));
    }

    [Fact]
    public void Who_gets_into_the_saddle_by_himself_is_not_told_how()
    {
        using var game = GameHost.InBase(learns: true);
        game.Do(() =>
        {
            HabitatManager.Instance.AddDino(Keeping.Kind(CharacterDataList.DinosaurIDs.TriceratopsA), 1);
            HabitatManager.Instance.MoveOutOfHabitat(HabitatManager.Instance.GetAllInhabitants()[0].FacilityEntityID, Game.LocalRider!, progressQuest: false, playAsWild: false);
            Game.LocalRider!.DismountInstant();
        });
        Begin<RideDinoQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, "Click your dinosaur");

        game.Player.Click(game.Do(static () => TutorialDino.First!.Object.Name) + "/Clickable");
        WaitFor(game, "Climb into the saddle");
        game.Player.Click("UI-Ride Button/Disc");
        WaitFor(game, "Hold W to ride, and steer with A and D");

        game.Do(() => TutorialManager.Instance!.EndTutorial(false, true));
        Begin<RideDinoQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, "Hold W to ride, and steer with A and D");
    }

    static void ListenToTheEnd(GameHost game)
    {
        game.Run(2);
        for (int line = 0; line < 40 && game.Do(static () => DialogueManager.Instance is { IsRunning: true }); line++)
        {
            game.Player.Press(Key.Space);
            game.Run(0.7f);
        }
    }

    /// <summary>The player comes to the first objective of that kind.</summary>
    static void Begin<T>(GameHost game) where T : QuestObjective => game.Do(() =>
    {
        var oversight = OversightModel.Instance;
        var ranks = oversight.StoryQuestController.questListsForEachLevel.questListForEachLevel;
        int rank = Array.FindIndex(ranks, static rank => rank.levelQuests.Any(static group => group.questObjectives.Any(static quest => quest is T)));
        if (oversight.PlayerXpBank.PlayerLevel != rank + 1) oversight.PlayerXpBank.DevSetPlayerLevel(rank + 1);
        oversight.StoryQuestController.SetCurrentQuestGroupIndex(Array.FindIndex(ranks[rank].levelQuests, static group => group.questObjectives.Any(static quest => quest is T)));
        var model = oversight.StoryQuestController.QuestsModel!;
        foreach (var earlier in model.GetCurrentUncompletedQuests().TakeWhile(static quest => quest is not T).ToArray()) model.CheckQuantityMet(earlier, earlier.requiredProgress);
    });

    static void WaitFor(GameHost game, string words)
    {
        game.Player.RunUntil(() => Shown == words, 30);
        Assert.Equal(words, game.Do(static () => Shown));
        game.Run(0.5f);
    }

    /// <summary>What the player reads.</summary>
    static string? Shown => TutorialManager.Instance is { tutorialUIUnit: { LabelParent.Showing: true } unit } ? unit.tutorialUILabel.uILabel.text : null;
}
