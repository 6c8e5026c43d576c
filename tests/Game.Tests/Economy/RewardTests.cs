using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

public class RewardTests
{
    [Fact]
    public void A_new_rank_is_rewarded_at_once()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            var purse = SupplyContainer.Instance;
            var oversight = OversightModel.Instance;
            oversight.GiveReward(-5, 3, 0);
            oversight.GrantLevelUpRewards(5);
            Assert.Equal((1300, 24), (purse.Gold.Amount, purse.Gems.Amount));

            oversight.PlayerXpBank.DevSetPlayerLevel(3);
            Assert.Equal((true, false, true, false), (oversight.PlayerIsBeyondQuest(2, 5), oversight.PlayerIsBeyondQuest(4, 0),
                oversight.PlayerIsBeyondQuest(3, 0), oversight.PlayerIsBeyondQuest(3, 2)));
        });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_player_sees_what_a_rank_brings_and_takes_it(bool isInAHurry)
    {
        using var ui = new InterfaceHost("");
        ui.Do(() =>
        {
            var popup = Interface.AddChild(Objects.Named("Interface")!, Assets.Template("economy/RankUpPopup")!).Get<RankUpPopup>()!;
            popup.Object.Name = "Popup";
            TimeScaleUtility.Pause(popup); // a lesson may hold the world meanwhile
            popup.DisplayRankUp(new RankUpData(5, Assets.Load<RankUpRewardsList>("economy/RankUpRewards")!.RankUpRewardsByRank[3]!));
        });
        var rank = ui.Get<Label>("Popup/Sheet/Medal/RankLabel");
        Assert.Equal("4", rank.text);

        ui.Game.Run(1.1f);
        Assert.Equal(("5", false), (rank.text, ui.Shows("Popup/ClaimButton")));

        ui.Game.Run(0.7f);
        if (isInAHurry) ui.Game.Player.Tap(new(600, 300));
        ui.Game.Run(1.3f);
        Assert.Equal(2, ui.Find("Popup/Sheet/RewardGrid").Children.Count);
        if (isInAHurry) ui.Game.Run(0.7f);
        else ui.Do(() => ui.Get<Button>("Popup/ClaimButton").Click());
        Assert.False(ui.Game.Do(static () => Objects.First<RankUpPopup>()?.Showing == true));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Rank_and_counters_change_when_the_card_hands_the_rewards_over_or_the_player_looks_into_his_purse_before(bool looks)
    {
        using var game = GameHost.InBase();
        game.Run(1);
        var (rank, gold, gems) = game.Do(static () =>
            (Objects.First<PlayerXPDisplay>()!.playerLevel, Counter(SupplyContainer.Instance.Gold), Counter(SupplyContainer.Instance.Gems)));
        var before = Shown();
        game.Do(static () => OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(2));
        for (int frame = 0; frame < 2 * Time.FramesPerSecond; frame++)
        {
            game.Frames(1);
            Assert.Equal(before, Shown());
        }
        Assert.Equal(("1", "1,000", "20"), before);
        Assert.Equal((before, 1200), (Shown(), game.Do(static () => SupplyContainer.Instance.Gold.Amount)));

        if (looks)
        {
            game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.MenuShop));
            game.Run(1);
            game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        }
        else
        {
            Assert.True(StorySteps.SeesRankCard(game));
            game.Run(2);
            Assert.Equal(before, Shown());
            game.Do(static () => MainSceneUIManager.Instance!.ClearAllPopups());
        }
        game.Run(2.5f);
        Assert.Equal(("2", "1,200", "23"), Shown());

        (string Rank, string Gold, string Gems) Shown() => (rank.text, gold.text, gems.text);
        static Label Counter(Supply supply) =>
            Objects.All<SupplyDisplayLabel>().First(counter => counter.waitsForRank && counter.supply == supply).numberDisplayLabel.Object.Get<Label>()!;
    }

    [Fact]
    public void What_is_found_before_the_card_of_a_rank_is_added_to_what_the_player_knows_of()
    {
        using var game = GameHost.InBase();
        int before = game.Do(static () => SupplyContainer.Instance.Meat.Amount);
        game.Do(static () => OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(3));
        Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 5));
        game.Run(2);
        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        game.Do(static () => FoodRewarder.Instance.RewardFood(5));
        Assert.True(game.Player.RunUntil(static () => ResourceCollectionEmitter.allActiveSupplyUI.Count > 0, 0.5f));
        Assert.InRange(game.Do(static () => int.Parse(ResourceCollectionEmitter.allActiveSupplyUI[0].totalLabel.text)), before, before + 5);
    }

    [Fact]
    public void Who_is_beaten_while_he_looks_at_his_new_rank_is_told_again()
    {
        using var game = GameHost.InBase();
        game.Do(static () => OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(5));
        Assert.True(StorySteps.SeesRankCard(game));
        game.Do(static () => Game.LocalRider!.CurrentBattleEntity!.ApplyDamage(Game.LocalRider.CurrentBattleEntity, 100000));
        game.Run(1);
        Assert.False(game.Do(IsTold));
        Assert.True(game.Player.RunUntil(IsTold, 25));

        static bool IsTold() => MainSceneUIManager.Instance!.CurrentPopup is RankUpPopup;
    }

    [Fact]
    public void Whatever_comes_between_the_player_sees_what_he_has_done_before_the_card_of_his_rank_covers_it()
    {
        using var game = GameHost.InBase();
        game.Do(static () => OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(3));
        game.Run(2);
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings));
        game.Run(1);
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        Assert.False(game.Player.RunUntil(IsCovered, 2));
        Assert.True(game.Player.RunUntil(IsCovered, 3));

        static bool IsCovered() => MainSceneUIManager.Instance!.CurrentPopup is RankUpPopup || DialogueManager.Instance!.IsRunning;
    }

    [Fact]
    public void Who_closes_the_game_before_he_is_told_of_his_rank_is_told_once_when_he_comes_back()
    {
        using var saves = new TemporaryFolder();
        foreach (var (isNew, isTold) in new[] { (true, false), (false, true), (false, false) })
        {
            using var game = GameHost.InBase(saves: saves);
            if (isNew) game.Do(static () => OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(3));
            else Assert.Equal(isTold, StorySteps.SeesRankCard(game));
            game.Run(1);
            game.Do(static () => MainSceneUIManager.Instance!.ClearAllPopups());
            game.Run(1);
        }
    }

    [Fact]
    public void Who_arrives_at_a_feast_sees_it_before_the_card_of_his_rank_covers_it()
    {
        using var game = GameHost.InBase();
        game.Do(static () => OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(6));
        StorySteps.TakeRankCards(game);
        game.Do(static () => StorySteps.Story.SetCurrentQuestGroupIndex(StorySteps.Story.QuestsModel!.GetCurrentRankQuestList().LevelQuests.Count - 1));
        StorySteps.HearOut(game);
        game.Run(1);
        game.Do(static () =>
        {
            var model = StorySteps.Story.QuestsModel!;
            foreach (var quest in model.GetCurrentUncompletedQuests()) model.CheckQuantityMet(quest, quest.requiredProgress);
            Assert.Equal(7, OversightModel.Instance.PlayerXpBank.PlayerLevel);
        });
        Assert.False(game.Player.RunUntil(IsCovered, 3));
        Assert.True(game.Player.RunUntil(IsCovered, 3));

        static bool IsCovered() => MainSceneUIManager.Instance!.CurrentPopup is RankUpPopup || DialogueManager.Instance!.IsRunning;
    }

    [Fact]
    public void After_the_talk_about_a_new_rank_its_card_shows_all_that_it_has_given()
    {
        using var game = GameHost.InBase();
        game.Do(static () => OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(3));
        Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 5));
        game.Run(2);
        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        Assert.False(game.Player.RunUntil(IsCovered, 0.9f));
        Assert.True(game.Player.RunUntil(IsCovered, 1.5f));
        game.Run(2.5f);
        Assert.Equal(["350", "4", "150"], game.Do(static () => Objects.All<RewardItemUI>().Select(static item => item.quantityLabel.text).ToArray()));

        static bool IsCovered() => MainSceneUIManager.Instance!.CurrentPopup is RankUpPopup;
    }

    [Theory]
    [InlineData(DinosaurIDs.TriceratopsA, 1, 20)]
    [InlineData(DinosaurIDs.BrontosaurusA, 3, 55)]
    [InlineData(DinosaurIDs.Trex, 30, 750)]
    public void A_defeated_dinosaur_is_worth_food(DinosaurIDs kind, int level, int food)
    {
        using var game = Keeping.Game();
        Assert.Equal(food, game.Do(() => FoodRewarder.FoodFor(Keeping.Wild(kind, level))));
    }
}
