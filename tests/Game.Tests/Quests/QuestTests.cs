namespace PexloGames.Tests;

/// <summary>A small story in the real game: how it gets on, is saved and leads from rank to rank.</summary>
public class QuestTests
{
    const string noStory = """{ "$type": "ProgressQuestsList" }""";

    static string Rank(params string[] groups) => $$"""{ "$type": "LevelQuestList", "levelQuests": [{{string.Join(',', groups)}}] }""";
    static string Group(params string[] quests) => $$"""{ "questObjectives": [{{string.Join(',', quests)}}] }""";
    static string Tame(string name, int needed = 1) =>
        $$"""{ "$type": "TameQuest", "$name": "{{name}}", "TameAnyDino": true, "requiredProgress": {{needed}} }""";

    static readonly (string, string)[] story =
    [
        ("assets/small/Story", """{ "$type": "ProgressQuestsList", "questListForEachLevel": ["small/1", "small/2"] }"""),
        ("assets/small/1", Rank(Group(Tame("A", 2), Tame("B")), Group(Tame("C")))),
        ("assets/small/2", Rank(Group(Tame("D")), Group("""{ "$type": "DummyEndQuest", "$name": "End" }"""))),
    ];

    static ProgressQuestModel Model => OversightModel.Instance.StoryQuestController.QuestsModel!;
    static PlayerXpBank Bank => OversightModel.Instance.PlayerXpBank;
    static string Open => string.Join(' ', Model.GetCurrentQuests().Select(static quest => $"{quest.AssetName}{quest.Progress}"));

    /// <summary>As the controller does when the player is there, but without an area.</summary>
    static void Begin(string story = "small/Story")
    {
        var controller = OversightModel.Instance.StoryQuestController;
        controller.questListsForEachLevel = Assets.Load<ProgressQuestsList>(story)!;
        controller.BeginStory();
    }

    static void Advance(string name) =>
        OversightModel.Instance.StoryQuestController.IncreaseQuestProgress(Model.GetCurrentQuests().Single(quest => quest.AssetName == name));

    [Fact]
    public void Every_objective_brings_the_player_nearer_to_his_next_rank()
    {
        using var game = Keeping.Game(story);
        game.Do(() =>
        {
            Begin();
            int news = 0, gold = SupplyContainer.Instance.Gold.Amount;
            Model.OnNewQuests.Add((_, _) => news++);
            Assert.Equal(("A0 B0", 0, 30), (Open, Bank.CurrentXpForLevel, Bank.TotalXpForLevel));

            Advance("A");
            Advance("B");
            Assert.Equal(("A1 B1", 0, 10), (Open, news, Bank.CurrentXpForLevel));
            Assert.Equal([1, 1, -1, -1, -1], Preferences.Plain.GetInts("ProgQuestProgress"));
            Assert.Equal([2, 1, -1, -1, -1], Preferences.Plain.GetInts("ProgQuestReqQuantity"));

            Advance("A");
            Assert.Equal(("C0", 1, 20), (Open, news, Bank.CurrentXpForLevel));

            Advance("C");
            Assert.Equal(("D0", 2, 2, 0, 40), (Open, news, Bank.PlayerLevel, Bank.CurrentXpForLevel, Bank.TotalXpForLevel));
            Assert.Equal(gold + DifficultyCurves.PlayerLevelGoldRewards[1], SupplyContainer.Instance.Gold.Amount);

            Advance("D");
            Assert.Equal(("End0", 2), (Open, Bank.PlayerLevel));
        });
    }

    [Fact]
    public void Who_comes_back_goes_on_where_he_was()
    {
        using var game = Keeping.Game(story);
        game.Do(() =>
        {
            Preferences.Plain.SetInts("ProgQuestProgress", [1, 1, -1, -1, -1]);
            Preferences.Plain.SetInts("ProgQuestReqQuantity", [2, 1, -1, -1, -1]);
            Begin();
            Assert.Equal(("A1 B1", 10), (Open, Bank.CurrentXpForLevel));
        });
    }

    /// <summary>Saves from before know a group by its number alone.</summary>
    [Theory]
    [InlineData(0, "", "A1 B1")]
    [InlineData(1, "", "C1")]
    [InlineData(2, "", "E1")]
    [InlineData(1, "1 C", "C1")]
    [InlineData(1, "1 New", "New1")]
    [InlineData(1, "1 Renamed", "New1")]
    [InlineData(1, "2 E", "C1")]
    public void Who_comes_back_to_a_rank_with_more_groups_goes_on_with_his_own(int group, string name, string open)
    {
        using var game = Keeping.Game([story[0], story[2], ("assets/small/1", Rank(Group(Tame("A", 2), Tame("B", 2)),
            $$"""{ "cameLater": true, "questObjectives": [{{Tame("New", 2)}}] }""", Group(Tame("C", 2)), Group(Tame("E", 2))))]);
        game.Do(() =>
        {
            Preferences.Protected.SetInt("ProgQuestGroupIndex", group);
            Preferences.Protected.SetText("ProgQuestGroupName", name);
            Preferences.Plain.SetText("QuestTalkGroup", $"1/{group}");
            Preferences.Plain.SetInts("ProgQuestProgress", [1, 1, -1, -1, -1]);
            Preferences.Plain.SetInts("ProgQuestReqQuantity", [2, 2, -1, -1, -1]);
            Begin();
            Assert.Equal((open, $"1/{Model.CurrentLevelQuestIndex}"), (Open, Preferences.Plain.GetText("QuestTalkGroup"))); // he has heard their talk already
        });
    }

    [Fact]
    public void What_he_has_done_counts_for_the_same_objective_if_the_group_has_another_order_by_now()
    {
        using var game = Keeping.Game([story[0], story[2], ("assets/small/1", Rank(Group(Tame("B", 9), Tame("A", 2))))]);
        game.Do(() =>
        {
            Preferences.Protected.SetText("ProgQuestGroupName", "0 A");
            Preferences.Plain.SetInts("ProgQuestProgress", [1, 6, -1, -1, -1]);
            Preferences.Plain.SetInts("ProgQuestReqQuantity", [2, 9, -1, -1, -1]);
            Begin();
            Assert.Equal("B6 A1", Open);
            Assert.Equal([6, 1, -1, -1, -1], Preferences.Plain.GetInts("ProgQuestProgress")); // its new name is saved too
        });
    }

    [Fact]
    public void A_rank_whose_last_objective_was_saved_without_the_new_rank_is_made_up_for()
    {
        using var game = Keeping.Game(story);
        game.Do(() =>
        {
            Preferences.Protected.SetInt("ProgQuestGroupIndex", 1);
            Preferences.Plain.SetInts("ProgQuestProgress", [1, -1, -1, -1, -1]);
            Preferences.Plain.SetInts("ProgQuestReqQuantity", [1, -1, -1, -1, -1]);
            Begin();
            Assert.Equal(("D0", 2), (Open, Bank.PlayerLevel));
        });
    }

    [Fact]
    public void Beyond_the_end_of_the_story_there_is_nothing_to_do_and_nothing_breaks()
    {
        using var game = Keeping.Game([("assets/small/None", noStory)]);
        game.Do(() =>
        {
            Begin("small/None");
            Assert.Equal(("", false), (Open, Model.CurrentQuestsAreComplete()));
            Assert.Null(Model.GetCurrentQuestGroup());
        });
    }

    [Fact]
    public void Going_back_to_an_earlier_group_opens_it_again()
    {
        using var game = Keeping.Game(story);
        game.Do(() =>
        {
            Begin();
            Advance("A");
            Advance("A");
            Advance("B");
            Assert.Equal("C0", Open);

            OversightModel.Instance.StoryQuestController.SetCurrentQuestGroupIndex(0);
            Assert.Equal("A0 B0", Open);
        });
    }

    [Fact]
    public void An_objective_that_nobody_wrote_down_names_itself_and_is_kept()
    {
        using var game = Keeping.Game(("assets/small/Day",
            """{ "$type": "LevelQuestList", "levelQuests": [{ "questObjectives": [{ "$type": "EvolveQuest", "DinoSpecies": "Stegosaurus", "EvolutionLevel": 2 }] }] }"""));
        game.Do(() =>
        {
            var quest = Assets.Load<LevelQuestList>("small/Day")!.levelQuests[0].questObjectives[0];
            Assert.Equal("Evolve 1 Stegosaurus to evolution level 2", quest.AssetName);

            quest.Build(3, 1);
            quest.Save();
            EvolveQuest again = new();
            again.Load(3, 2, 1);
            Assert.Equal(("Evolve 2 Stegosaurus to evolution level 2", 1), (again.AssetName, again.Progress));

            new HealQuest { DinoBreed = Keeping.Kind(CharacterDataList.DinosaurIDs.Trex) }.Save();
            HealQuest healed = new();
            healed.Load(0, 1, 0);
            Assert.Same(Keeping.Kind(CharacterDataList.DinosaurIDs.Trex), healed.DinoBreed);
        });
    }
}
