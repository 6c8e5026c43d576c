namespace PexloGames.Tests;

public class MessageTests
{
    static UIFramework Framework => UIFramework.Instance!;

    static string? Shown(InterfaceHost ui) => ui.Game.Do(() => Objects.Named("Words")?.Get<Label>()!.text);

    [Fact]
    public void An_answer_shows_at_once_and_news_waits_until_it_is_gone()
    {
        using var ui = new InterfaceHost("", files: ("texts/English", """{ "Follows": "{DINO} follows you" }"""));
        ui.Do(() => Time.Scale = 0);
        ui.Do(() => Framework.ShowNews("It rains"));
        ui.Game.Run(1);
        ui.Do(() => Framework.ShowInfo("Unmount the dino first!"));
        Assert.Equal("Unmount the dino first!", Shown(ui));

        ui.Game.Run(6.2f);
        Assert.Equal("It rains", Shown(ui)); // it was covered before anybody could read it
        ui.Game.Run(6.2f);
        Assert.Null(Shown(ui));
        ui.Do(() => Framework.ShowInfo("DINO", "Ember", "Follows"));
        Assert.Equal("Ember follows you", Shown(ui));

        foreach (string news in (string[])["It has escaped", "It is back"]) ui.Do(() => Framework.ShowNews(news));
        foreach (string news in (string[])["It has escaped", "It is back"])
        {
            ui.Game.Run(6.2f);
            Assert.Equal(news, Shown(ui));
        }
    }

    [Fact]
    public void A_message_that_is_being_read_changes_its_language_too()
    {
        using var ui = new InterfaceHost("");
        ui.Do(static () =>
        {
            Framework.ShowInfo(Terms.Say("Done! Next: {QUEST}", ("QUEST", Terms.Say("Ride home"))));
            Languages.Set("Deutsch");
        });
        Assert.Equal("Geschafft! Als Nächstes: Reite nach Hause", Shown(ui));
    }

    [Fact]
    public void News_does_not_lie_over_a_talk_and_comes_again_after_it()
    {
        using var game = GameHost.InBase();
        game.Run(1);
        game.Do(static () =>
        {
            Tell.News("It rains");
            DialogueManager.Instance!.PlayOrQueueConversation(Assets.Load<Conversation>("story/advice/Hasty")!, canSkip: true);
        });
        Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 5));
        game.Run(0.5f);
        Assert.False(game.Do(static () => Framework.IsShowingInfo));

        for (int i = 0; i < 20 && game.Do(static () => DialogueManager.Instance!.IsRunning); i++)
        {
            game.Player.Press(Key.Space);
            game.Run(0.5f);
        }
        Assert.True(game.Player.RunUntil(static () => Framework.IsShowingInfo, 5));
    }

    /// <summary>Or he would read that one has escaped from his pen just as he catches another.</summary>
    [Fact]
    public void News_waits_while_he_tames()
    {
        using var game = GameHost.InBase();
        game.Run(1);
        game.Do(static () =>
        {
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Capture);
            Tell.News("It rains");
        });
        game.Run(1);
        Assert.False(game.Do(static () => Framework.IsShowingInfo));
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        Assert.True(game.Player.RunUntil(static () => Framework.IsShowingInfo, 3));
    }

    [Fact]
    public void News_that_a_journey_covers_comes_again_after_it()
    {
        using var game = GameHost.InBase();
        game.Run(1);
        game.Do(static () => Tell.News("It rains"));
        game.Run(0.2f);
        game.Do(static () => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.Normal));
        game.Run(0.2f);
        Assert.False(game.Do(static () => Framework.IsShowingInfo));
        Assert.True(game.Player.RunUntil(static () => Framework.IsShowingInfo && PlayerScreen.IsPlayerInWorld, 30));
    }

    [Fact]
    public void Of_all_that_waits_the_most_important_is_said_first_and_what_is_over_never()
    {
        using var ui = new InterfaceHost("");
        List<string> said = [];
        bool isFree = false, isNew = true;
        var silenced = ui.Game.Do(() => Objects.Create<Speaker>("He leaves"));
        ui.Do(() =>
        {
            silenced.SayInTurn(Importance.Rank, () => isFree, () => said.Add("silenced"));
            Framework.SayInTurn(Importance.Offer, () => isFree, () => said.Add("offer"));
            Framework.SayInTurn(Importance.News, () => isFree, () => said.Add("old news"), isStillTrue: () => isNew);
            Framework.SayInTurn(Importance.Rank, () => isFree, () => said.Add("rank"), after: 1);
            Framework.SayInTurn(Importance.Talk, static () => false, () => said.Add("nobody listens"));
        });
        ui.Game.Run(0.5f);
        ui.Do(() =>
        {
            isFree = true;
            isNew = false;
            silenced.Enabled = false;
        });
        ui.Do(() => silenced.StopAll());
        ui.Game.Run(0.3f);
        Assert.Empty(said);
        ui.Game.Run(1);
        Assert.Equal(["rank", "offer"], said);
    }

    sealed class Speaker : Component;

    [Fact]
    public void The_same_answer_comes_again_while_the_last_one_fades()
    {
        using var ui = new InterfaceHost("");
        for (int i = 0; i < 2; i++)
        {
            ui.Do(() => Framework.ShowInfo("This offer is over"));
            ui.Game.Run(5.6f);
        }
        Assert.Equal("This offer is over", Shown(ui));
    }

    [Theory]
    [InlineData(0.1f), InlineData(1)]
    public void A_message_goes_to_where_the_window_has_its_place_now(float seconds)
    {
        using var ui = new InterfaceHost("");
        ui.Do(() => Objects.Named("Interface/Anchor")!.Get<Widget>()!.bottom = 92);
        ui.Do(() => Framework.ShowInfo("This offer is over"));
        ui.Game.Run(seconds);
        ui.Do(() => Screen.Resize(1280, 960));
        ui.Game.Run(1);
        Assert.Equal(ui.Find("Anchor").Position, ui.Game.Do(() => Framework.CurrentInfo!.Position));
    }

    [Fact]
    public void A_message_without_a_place_for_words_does_not_block_the_next()
    {
        using var ui = new InterfaceHost("", files: ("templates/Toast", "{}"));
        ui.Game.Expect("no label");
        ui.Do(() => Framework.ShowInfo("Lost"));
        ui.Game.Frames(1);
        Assert.Null(ui.Game.Do(() => Objects.Named("Toast")));
    }

    [Fact]
    public void An_answer_counts_once_and_one_without_words_is_not_there()
    {
        using var ui = new InterfaceHost("");
        int sold = 0;
        var dialog = ui.Game.Do(() => Framework.SpawnDialogPopup(Framework.sellDinoPopup)!);
        ui.Do(() =>
        {
            dialog.SetAcceptButtonTerm("Sell");
            dialog.AddAcceptCallback(() => { sold++; dialog.Hide(); });
        });
        ui.Game.Run(0.5f);

        for (int i = 0; i < 2; i++)
        {
            ui.Do(() => Input.SetPointer(Interface.Main!.ToScreen(dialog.acceptButton!.Object.Position), true));
            ui.Game.Frames(1);
            ui.Do(() => Input.SetPointer(Input.Pointer, false));
            ui.Game.Frames(1);
        }
        Assert.Equal(1, sold);

        dialog = ui.Game.Do(() => Framework.SpawnDialogPopup(Framework.sellDinoPopup)!);
        ui.Do(() => dialog.SetAcceptButtonTerm(""));
        Assert.False(dialog.acceptButton!.Object.ActiveSelf);
    }
}
