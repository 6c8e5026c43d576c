namespace PexloGames.Tests;

/// <summary>The game is killed between something that the player has done and the moment in which his task counts it.</summary>
public sealed class CutOffTests : IDisposable
{
    readonly TemporaryFolder saves = new();
    readonly GameHost game;

    public CutOffTests() => game = GameHost.InBase(saves: saves);

    public void Dispose()
    {
        game.Dispose();
        saves.Dispose();
    }

    static QuestObjective Task => StorySteps.Quests[0];
    static TamingStateMachine Taming => TamingStateMachine.instance!;

    /// <summary>What a new start finds if the game ends now, without a moment to save anything.</summary>
    TemporaryFolder Kill()
    {
        TemporaryFolder left = new();
        foreach (string file in Directory.GetFiles(saves, "saves.db*")) File.Copy(file, Path.Combine(left, Path.GetFileName(file)));
        return left;
    }

    [Fact]
    public void A_dinosaur_that_is_caught_counts_once_whenever_the_game_ends()
    {
        StorySteps.GoTo(game, "Tame a Stegosaurus");
        StorySteps.HearOut(game);
        game.Run(1);
        game.Do(() =>
        {
            CraftingData.Instance!.CraftingResourcesAndCraftables.AddAmount(CraftingResourcesAndCraftableKeys.MASTER_TAMER, 1);
            CraftingData.Instance.CraftingResourcesAndCraftables.GetItem(CraftingResourcesAndCraftableKeys.BASIC_TAMER)!.Amount = 0;
            var wild = StorySteps.Story.QuestObjectiveSpawner!.GetGameObjectsForQuest(Task).Single();
            PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Beside it") { Position = wild.Position + 8 * wild.Forward });
            Taming.StartTamingProccess(wild.Get<Dino>()!);
        });
        List<TemporaryFolder> ends = [];
        Assert.True(game.Player.RunUntil(() => Taming.CaptureState.captureUIParent.Calmed == 1, 9));
        game.Frames(2);
        ends.Add(Kill()); // the last canister has just burst
        Assert.True(game.Player.RunUntil(() => Taming.SuccessState.successPopup.IsOpen, 9));
        ends.Add(Kill());
        Assert.Equal("Tame a Stegosaurus", game.Do(() => Task.AssetName)); // he is not told before he has answered

        game.Run(1);
        game.Player.Click("CaptureSuccess/Sheet/Answers/Pen");
        game.Frames(2);
        ends.Add(Kill());
        foreach (var end in ends)
        {
            using (var again = GameHost.InBase(saves: end))
                Assert.Equal((9, "Heal the young Brontosaurus"), again.Do(() => (PenManager.Instance!.FreePlaces, Task.AssetName)));
            end.Dispose();
        }
    }

    [Fact]
    public void Who_is_called_to_a_match_before_he_has_said_where_it_goes_has_tamed_it_when_he_is_back()
    {
        StorySteps.Ride(game, "TriceratopsA");
        game.Do(static () => Game.LocalRider!.DismountInstant());
        StorySteps.GoTo(game, "Tame a Stegosaurus");
        StorySteps.HearOut(game);
        game.Run(1);
        game.Do(static () =>
        {
            var wild = StorySteps.Story.QuestObjectiveSpawner!.GetGameObjectsForQuest(Task).Single().Get<Dino>()!;
            Taming.StartTamingProccess(wild);
            Taming.SuccessState.Keep(wild);
            Taming.GoToState(TamingStateName.Success);
        });
        StorySteps.Travel(game, SceneNames.JUNGLE_SCENE, RoomType.Survival);
        StorySteps.Travel(game, SceneNames.BASE_SCENE);
        Assert.True(game.Player.RunUntil(static () => Task.AssetName == "Heal the young Brontosaurus", 9));
        Assert.Equal(9, game.Do(static () => PenManager.Instance!.FreePlaces));
    }

    [Theory]
    [InlineData("Feed a Triceratops to level 2")]
    [InlineData("Make canisters")]
    public void What_he_has_done_on_his_pages_in_a_match_counts_at_the_next_start(string objective)
    {
        StorySteps.Ride(game, "TriceratopsA");
        StorySteps.GoTo(game, objective);
        StorySteps.HearOut(game);
        StorySteps.Travel(game, SceneNames.JUNGLE_SCENE, RoomType.Survival);
        game.Do(() =>
        {
            for (int i = 0; i < Task.requiredProgress; i++)
                if (Task is CraftQuest craft) StorySteps.Story.ItemCrafted(null, new(craft.RecipeToCraft.ID));
                else StorySteps.Story.OnCharacterLevelledUp(Game.CurrentMountedDino!, new OnLevelChangedData(2, 1, 10));
            Assert.Equal(objective, Task.AssetName);
        });
        game.Frames(2);
        using var end = Kill();
        using var again = GameHost.InBase(saves: end);
        Assert.NotEqual(objective, again.Do(() => Task.AssetName));
    }

    [Fact]
    public void Who_has_to_begin_his_task_again_after_a_new_start_is_given_nothing_twice()
    {
        StorySteps.GoTo(game, "Tame a Velociraptor");
        game.Do(static () => Assert.True(Canisters.UseSupply(Canisters.Amount)));
        game.Frames(2);
        using var end = Kill();
        using var again = GameHost.InBase(saves: end);
        again.Do(static () => StorySteps.Story.ResetCurrentQuests()); // a raptor has seen him
        Assert.Equal(("Tame a Velociraptor", 0), again.Do(static () => (Task.AssetName, Canisters.Amount)));
    }

    static CraftableItem Canisters => CraftingData.Instance!.CraftingResourcesAndCraftables.GetItem(CraftingResourcesAndCraftableKeys.BASIC_TAMER)!;

    [Theory]
    [InlineData("Join the feast")]
    [InlineData("Ride to the quarry")]
    [InlineData("Open the pass road", true)]
    [InlineData("Find a Tyrannosaurus of your own", true)]
    public void A_film_that_the_game_ended_before_is_shown_at_the_next_start_and_then_no_more(string task, bool isInEvening = false)
    {
        StorySteps.GoTo(game, task);
        using var end = Kill();
        using (var again = GameHost.InBase(saves: end))
        {
            Assert.True(again.Player.RunUntil(static () => StorySteps.IsFilmShown || DialogueManager.Instance!.IsRunning, 9));
            Assert.True(again.Do(static () => StorySteps.IsFilmShown));
            Assert.Equal(isInEvening, again.Do(static () => Objects.First<Sky>()!.lamps > 0.9f));
            StorySteps.HearOut(again);
            again.Run(1);
        }
        using var later = GameHost.InBase(saves: end);
        Assert.False(later.Player.RunUntil(static () => StorySteps.IsFilmShown, 5));
    }

    [Fact]
    public void Who_left_in_the_dark_comes_back_in_the_dark()
    {
        StorySteps.GoTo(game, "Keep watch: the quick ones");
        StorySteps.HearOut(game);
        Assert.True(game.Player.RunUntil(static () => Objects.First<Sky>()!.lamps > 0.9f, 20));
        using var end = Kill();
        using var again = GameHost.InBase(saves: end);
        Assert.InRange(again.Do(static () => Objects.First<Sky>()!.lamps), 0.9f, 1);
    }
}
