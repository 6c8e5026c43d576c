namespace PexloGames.Tests;

public class ReportTests
{
    static GameHost Play(bool? isOver13, string? saves = null)
    {
        var game = GameHost.InBase(saves: saves, prepare: () =>
        {
            if (isOver13 is { } old) Preferences.Plain.SetBool(PlayerAge.OVER_13_KEY, old);
        });
        return game;
    }

    /// <summary>What a service got, as "name source amount".</summary>
    static string[] Told(GameHost game, string client) => game.Do(() => EventLog.All.Where(one => one.Client == client)
        .Select(one => string.Join(' ', new object[] { one.Name }.Concat(one.Parameters.Values).Select(value => FormattableString.Invariant($"{value}"))))
            .ToArray());

    [Theory]
    [InlineData(true, true, true)]
    [InlineData(false, false, false)]
    [InlineData(null, true, false)]
    public void Purchases_of_older_players_are_told_to_both_services(bool? isOver13, bool social, bool analytics)
    {
        using var game = Play(isOver13);
        game.Do(() =>
        {
            SocialNetworkAppEventLogger.LogCompanionPurchase("Pip", 200);
            AnalyticsEventLogger.LogCompanionPurchase("Pip", 200);
            SocialNetworkAppEventLogger.LogOutfitPurchase("Hair", "Braids", 20);
            AnalyticsEventLogger.LogOutfitPurchase("Hair", "Braids", 20);
        });
        Assert.Equal(social ? ["GemSpend Compy_Pip 200", "GemSpend Hair_Braids 20"] : [], Told(game, "social"));
        Assert.Equal(analytics ? ["spend_virtual_currency Pip Pip 200", "spend_virtual_currency Hair_Braids Hair_Braids 20"] : [], Told(game, "analytics"));
    }

    [Fact]
    public void Ranks_quests_and_trades_are_told_too()
    {
        using var game = Play(true);
        game.Do(() =>
        {
            var gems = SupplyContainer.Instance.Gems;
            gems.AddSupply(500, true);
            var story = OversightModel.Instance.StoryQuestController;
            var quest = story.QuestsModel!.GetCurrentUncompletedQuests()[0];
            story.QuestsModel.CheckQuantityMet(quest, quest.requiredProgress);
            Objects.First<SupplyExchangeHandler>()!.AttemptExchange(new(gems, 2, SupplyContainer.Instance.Gold, 240));
            OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(2);
        });
        string[] social = Told(game, "social");
        Assert.Contains(social, line => line.StartsWith("QuestCompleteV2 1"));
        Assert.Contains("GemSpend SupplyPack_Silver 2 240", social);
        Assert.Contains(social, line => line.StartsWith("PlayerLevelUp 2 "));
        Assert.Contains("level_up 2", Told(game, "analytics"));
    }

    /// <summary>A network that lets everybody in and takes everything.</summary>
    sealed class OpenNetwork : SocialNetworkClient
    {
        bool isLoggedIn;

        public List<string> Shared { get; } = [];
        public SocialResult Answer { get; set; } = new();
        public override bool IsLoggedIn => isLoggedIn;

        public override void LogInToRead(IReadOnlyList<string> permissions, Action<SocialResult> done)
        {
            isLoggedIn = true;
            done(new());
        }

        public override void LogInToPublish(IReadOnlyList<string> permissions, Action<SocialResult> done) => done(new());

        public override void ShareLink(string content, string title, string description, string photo, Action<SocialResult> done)
        {
            Shared.Add(content);
            done(Answer);
        }

        public override void ShareFeed(string recipient, string link, string linkName, string caption, string description, string picture, string mediaSource,
            Action<SocialResult> done)
        {
            Shared.Add(picture);
            done(Answer);
        }

        public override void Request(string path, string method, IReadOnlyDictionary<string, FormField> form, Action<SocialResult> done)
        {
            Shared.Add($"{method} {path} {form["image"].Text} {form["image"].File!.Length > 1000}");
            done(new() { Values = new Dictionary<string, object> { ["id"] = "77" } });
        }
    }

    [Fact]
    public void Friends_and_pages_bring_food_once()
    {
        using var game = Play(true);
        var network = new OpenNetwork { Answer = new() { IsCancelled = true } };
        int foodBefore = game.Do(() => SupplyContainer.Instance.Meat.Amount);
        var front = game.Do(() => Objects.First<SocialNetworkController>()!);
        var awards = game.Do(() => Objects.First<SocialMediaAwardManager>()!);
        game.Do(() => SocialNetwork.Client = network);

        game.Do(front.PostPromotionalLink);
        Assert.Empty(network.Shared); // he had to log in first
        Assert.Single(Told(game, "social"), "SocialLogins");
        game.Run(4);
        int food = foodBefore + 50; // for the first login
        game.Do(front.PostPromotionalLink);
        Assert.Equal(food, game.Do(() => SupplyContainer.Instance.Meat.Amount));
        network.Answer = new();
        game.Do(front.PostPromotionalLink);
        game.Do(awards.PhotoPageChestLink);
        Assert.Equal(food + 300, game.Do(() => SupplyContainer.Instance.Meat.Amount));

        game.Do(awards.VideoPageLink);
        game.Do(awards.VideoPageLink);
        game.Run(4);
        Assert.Equal(food + 350, game.Do(() => SupplyContainer.Instance.Meat.Amount));
        Assert.Equal([MakersPages.PhotoPage, MakersPages.VideoPage, MakersPages.VideoPage], game.Do(() => Platform.Host.Opened.ToArray()));

        network.Shared.Clear();
        game.Do(front.ShareScreenshot);
        game.Run(0.1f);
        Assert.Equal(["POST photos Screenshot.png True", MakersPages.SocialPhoto + "77"], network.Shared);
    }

    [Fact]
    public void Children_are_not_sent_to_the_network()
    {
        using var game = Play(false);
        var network = new OpenNetwork();
        game.Do(() =>
        {
            SocialNetwork.Client = network;
            var front = Objects.First<SocialNetworkController>()!;
            front.SocialLogin();
            front.ShareScreenshot();
            front.PostPromotionalLink();
        });
        Assert.False(network.IsLoggedIn);
        Assert.Empty(network.Shared);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_other_games_are_shown_to_everybody_but_only_older_players_are_led_to_a_store(bool isOver13)
    {
        using var game = Play(isOver13);
        game.Do(() => Objects.First<SocialMediaAwardManager>()!.Object.Get<PopupWindow>()!.Show());
        game.Run(1);
        game.Player.Click("Friends/Games");
        game.Run(2);
        Assert.Equal([isOver13, isOver13, isOver13], game.Do(() => Objects.All<GamePromoDisplay>().Select(card => card.downloadButton.Object.IsActive)
            .ToArray()));
    }

    [Fact]
    public void Who_knows_the_game_is_asked_once_after_a_talk()
    {
        using var game = Play(true);
        var asker = game.Do(() => Objects.First<EarlyFeedbackAsker>()!);
        game.Do(asker.ShowFeedbackDialogue);
        game.Run(1);
        game.Do(() => UIFramework.Instance!.currentlySpawnedSystemDialogue!.acceptButton!.Clicks.Run());
        game.Run(2);
        var panel = game.Do(() => Objects.First<RateUsPanel>()!);
        game.Do(panel.RateUs);
        Assert.Equal(["market://details?id=com.pexlogames.dinosaurs"], game.Do(() => Platform.Host.Opened.ToArray()));
        Assert.False(game.Do(asker.CanDisplayFeedbackDialog));
        Assert.False(game.Do(() => Objects.First<InactivePlayerHandler>()!.keepOpen));
    }
}
