namespace PexloGames.Tests;

public class OpenThingsTests
{
    readonly List<string> deeds = [];
    readonly List<PopupWindow> opened = [];

    static MainSceneUIManager Ui => MainSceneUIManager.Instance!;
    static DialogueManager Talk => DialogueManager.Instance!;
    static CutsceneSequenceManager Films => GameManager.Instance!.cutsceneSequenceManager;

    /// <summary>Each may come at any moment, also below or above another one.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_opens_and_closes_in_any_order_the_player_gets_his_game_back(int seed)
    {
        using var game = GameHost.InBase(withHerds: true);
        game.Run(1);
        var dice = new Dice(seed);
        for (int i = 0; i < 40; i++)
        {
            game.Do(() => Act(dice));
            game.Run(dice.Roll(6) / 5f);
        }
        while (opened.Count > 0)
        {
            game.Do(() => Close(dice));
            game.Run(dice.Roll(3) / 5f);
        }
        for (int second = 0; second < 60 && game.Do(RandomPlayer.Hindrance) is not null; second++)
        {
            game.Do(() =>
            {
                Talk.StopConversationInstant();
                if (Ui.CurrentView is MenuView) Ui.ChangeView(ViewNames.Follow);
            });
            game.Run(1);
        }
        Assert.True(game.Do(RandomPlayer.Hindrance) is null, $"{game.Do(RandomPlayer.Hindrance)} after {string.Join(", ", deeds)}");
        Assert.True(game.Do(() => Ui.uiOverlayDisplayer!.showingOverlays && GameCamera.Instance.Camera.Enabled
            && GameManager.Instance!.joypawnInputController.InputEnabled));
    }

    /// <summary>So is the window in which a player reads that he has lost the others.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_question_is_seen_above_what_a_page_has_opened(bool isInShop)
    {
        using var game = GameHost.InBase(withHerds: true);
        var shop = game.Do(static () => Objects.First<ShopUI>()!);
        game.Do(() =>
        {
            if (isInShop) shop.ShowPage(ShopPageType.Eggs, clearPreviousPopup: false, null, 1);
            else Ui.ChangeView(ViewNames.Story);
        });
        game.Run(1);
        game.Do(() =>
        {
            if (isInShop) shop.eggStore.ShowEggChancesPanel().Show();
            else Objects.First<StoryUI>()!.ShowTravel();
        });
        game.Run(1);
        bool isAnswered = false;
        game.Do(() => UIFramework.Instance!.Ask("?", "?", () => isAnswered = true));
        game.Run(1);
        game.Player.Click("Confirm/Sheet/Answers/AcceptButton");
        Assert.True(isAnswered);
    }

    void Act(Dice dice)
    {
        (string name, Action deed) = dice.OneOf<(string, Action)>([
            ("chat", () => Open(Objects.First<ChatUI>()!)),
            ("gate", () => Open(ZoneSelectPopup.Instance!)),
            ("connection lost", () => Open(Objects.First<DisconnectedPopup>()!)),
            ("question", () => opened.Add(UIFramework.Instance!.SpawnDialogPopup(UIFramework.Instance.systemConfirmPopup)!)),
            ("rank", CelebrateRank),
            ("talk", () => Talk.PlayOrQueueConversation(new Conversation { dialogueLines = [new DialogueLine { speaker = Assets.Load<Character>("story/people/Mara")!, text = "Hello" }] }, canSkip: true)),
            ("film", () => Films.PerformLookAtSequence(Game.LocalRider!.Object, Game.LocalRider!)),
            ("death", () =>
            {
                if (!Game.LocalRider!.CurrentBattleEntity.Dead) Game.LocalRider.CurrentBattleEntity.Die(null, 0);
            }),
            ("page", () => Ui.ChangeView(dice.OneOf([ViewNames.Settings, ViewNames.DinoIndex, ViewNames.Story]))),
            ("back", () => Ui.ChangeView(ViewNames.Follow)),
            ("close", () => Close(dice)),
            ("close", () => Close(dice)),
        ]);
        deeds.Add(name);
        deed();
    }

    void Open(PopupWindow popup)
    {
        popup.Show();
        opened.Add(popup);
    }

    void Close(Dice dice)
    {
        if (opened.Count == 0) return;

        var popup = dice.OneOf(opened);
        popup.Alive()?.Hide();
        opened.Remove(popup);
    }

    void CelebrateRank()
    {
        var popup = Interface.AddChild(UIFramework.Instance!.uiRoot, Assets.Template("economy/RankUpPopup")!).Get<RankUpPopup>()!;
        popup.DisplayRankUp(new RankUpData(5, Assets.Load<RankUpRewardsList>("economy/RankUpRewards")!.RankUpRewardsByRank[3]!));
        opened.Add(popup);
    }
}
