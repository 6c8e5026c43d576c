namespace PexloGames.Tests;

public class ChatTests
{
    static string Say(GameHost game, string text) => game.Do(() => Chat.Instance!.SendChatMessage(text));
    static string[] Lines(GameHost game) => game.Do(() => Chat.Instance!.GetChatMessages().Select(message => message.Text).ToArray());

    static GameHost Open(string? saves = null, ServiceHost? service = null, bool isOver13 = true, SetClock? clock = null)
    {
        var game = new GameHost(null,
            new Dictionary<string, string> { ["scenes/Room"] = """{ "children": { "Chat": { "NetView": { "fixedId": 2 }, "Chat": {} } } }""" }, saves: saves,
            service: service);
        game.Do(() =>
        {
            if (clock is not null) TimeProvider.Instance = clock;
            Preferences.Plain.SetBool("PlayerOver13", isOver13);
            Scenes.Load("Room");
        });
        game.Frames(1);
        return game;
    }

    [Fact]
    public void Everybody_in_the_room_hears_but_children()
    {
        using var service = new ServiceHost();
        GameHost ann = Open(service: service), bob = Open(service: service), kid = Open(service: service, isOver13: false);
        GameHost[] all = [ann, bob, kid];
        Meet(all, "Ann", "Bob the Big", "Kid");
        Assert.Equal("", Say(ann, "shall   we ride?"));
        Assert.Equal("", Say(bob, "where do you live"));
        Assert.Equal("", Say(bob, "Dein Anky ist aber dick!"));
        Together.Run(1, all);

        Assert.Equal(["Bob the Big joined the room", "Kid joined the room", "Ann: shall we ride?", "Bob the Big: Dein Anky ist aber dick!"], Lines(ann));
        Assert.Equal(["Kid joined the room", "Bob the Big: where do you live", "Bob the Big: Dein Anky ist aber dick!", "Ann: shall we ride?"], Lines(bob));
        Assert.StartsWith("Somebody's writing in the chat.", Assert.Single(Lines(kid)));
        Assert.Equal(ann.Do(() => Net.LocalPlayer.Properties.Keys), ann.Do(() => Net.Players[2].Properties.Keys)); // nothing tells who is a child

        kid.Do(static () => Net.LeaveRoom());
        Together.Run(1, all);
        Assert.Equal("Kid has left the room", Lines(ann)[^1]);
        kid.Do(static () => Net.JoinRoom("Here"));
        Together.Run(1, all);
        bob.Line.IsPulled = true;
        kid.Dispose();
        Together.Run(1, ann, bob);
        Assert.Equal("Kid has stopped playing", Lines(ann)[^1]);
        Together.Run(10, ann, bob);
        Assert.Equal("Bob the Big has lost the connection", Lines(ann)[^1]);
        ann.Dispose();
        bob.Dispose();
    }

    [Fact]
    public void Whose_chat_is_off_hears_of_the_switch_when_he_can_see_it()
    {
        using var service = new ServiceHost();
        using GameHost ann = GameHost.InBase(service, "Ännchen", prepare: static () => PlayerAge.IsOver13 = true);
        using GameHost kid = GameHost.InBase(service, "Jörg", prepare: static () => PlayerAge.IsOver13 = false);
        string Strip() => kid.Do(static () => ChatPreviewParent.Instance!.latestMessages.text);

        kid.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex));
        Together.Run(1, ann, kid);
        Assert.Equal("", Say(ann, "Schönen Tag, Jörg!"));
        Together.Run(1, ann, kid);
        Assert.DoesNotContain("Somebody's writing", Strip());

        kid.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        Together.Run(1, ann, kid);
        Say(ann, "Grüß dich!");
        Together.Run(1, ann, kid);
        Assert.Contains("Somebody's writing", Strip());
    }

    [Fact]
    public void Who_writes_while_he_plays_alone_reads_why_nobody_answers()
    {
        using var game = GameHost.InBase(prepare: static () => PlayerAge.IsOver13 = true);
        game.Player.Click("Chat/Open");
        game.Run(1);
        game.Player.Type("hello");
        game.Player.Press(Key.Enter);
        Assert.Equal(["Rexa: hello"], Lines(game));
        Assert.StartsWith("You're offline", game.Told);
    }

    static void Meet(GameHost[] games, params string[] names)
    {
        foreach (var (game, name) in games.Zip(names))
        {
            game.Do(() =>
            {
                Net.PlayerName = name;
                Net.Connect("2.00");
            });
            Together.RunUntil(() => game.Do(() => Net.InLobby), games);
            game.Do(() =>
            {
                if (game == games[0]) Net.CreateRoom("Here", new());
                else Net.JoinRoom("Here");
            });
            Together.RunUntil(() => game.Do(() => Net.InRoom), games);
        }
        Together.Run(1, games);
    }

    [Fact]
    public void A_changed_game_neither_floods_the_chat_nor_writes_lines_of_others()
    {
        using var service = new ServiceHost();
        using GameHost ann = Open(service: service), bob = Open(service: service);
        Meet([ann, bob], "Ann", "Bob");
        void Say(string text) => bob.Do(() => Chat.Instance!.netView!.Call(nameof(Chat.ReceiveChatMessage), To.Others, text));

        Say("hello\nCid: I give up " + string.Concat(Enumerable.Repeat("and up ", 2000)));
        Together.Run(1, ann, bob);
        Assert.StartsWith("Bob: hello Cid: I give up and up and", Lines(ann)[^1]);
        Assert.InRange(Lines(ann)[^1].Length, 100, 130);

        int before = Lines(ann).Length;
        for (int i = 0; i < 50; i++) Say($"{i}");
        Together.Run(1, ann, bob);
        Assert.InRange(Lines(ann).Length - before, 3, 8);

        bob.Do(() => Net.PlayerName = "FFFF"); // looks like a part of the colour of names
        Together.Run(1, ann, bob);
        ann.Do(() => Chat.Instance!.AddKilledMessage(Net.Players[1], Net.LocalPlayer));
        Assert.Equal("[00FFFF]FFFF[-] defeated [00FFFF]Ann[-]",
            ann.Do(() => new ChatProperties().CreateFormattedMessage(Chat.Instance!.GetChatMessages()[^1])));
    }

    [Fact]
    public void Bans_grow_and_outlive_the_game()
    {
        using var saves = new TemporaryFolder();
        var clock = new SetClock(new(2026, 3, 5, 12, 0, 0));
        var game = Open(saves, clock: clock);
        foreach (string length in new[] { "15 minutes", "45 minutes", "2 hours", "1 days", "4 days" })
        {
            Assert.Equal("Due to profanity, you have been banned from chatting for " + length, Say(game, "you bitch"));
            clock.Time = clock.Time.AddSeconds(2);
            Assert.StartsWith("You are currently banned from chatting for ", Say(game, "hello"));
            if (length == "4 days") break;

            clock.Time = clock.Time.AddDays(5);
            game.Frames(2);
        }
        Assert.Equal("You are currently banned from chatting for 95h 59m 58s", Say(game, "hello"));
        game.Dispose();

        using (game = Open(saves, clock: clock))
        {
            Assert.Equal("You are currently banned from chatting for 95h 59m 58s", Say(game, "hello"));
            clock.Time = clock.Time.AddDays(4);
            game.Frames(2);
            Assert.Equal("", Say(game, "hello"));
            Assert.False(game.Do(() => Preferences.Protected.GetBool("PlayerIsBanned")));
        }
    }

    [Fact]
    public void A_ban_by_a_clock_that_was_ahead_is_no_longer_than_others()
    {
        using var saves = new TemporaryFolder();
        SetClock clock = new(new(2035, 3, 5, 12, 0, 0));
        using (var game = Open(saves, clock: clock)) Say(game, "you bitch");
        clock.Time = new(2026, 3, 5, 12, 0, 0);
        using (var game = Open(saves, clock: clock)) Assert.Equal("You are currently banned from chatting for 96h 0m 0s", Say(game, "hello"));
    }

    [Fact]
    public void What_is_not_tolerated_stays_with_its_writer_and_lines_make_room_for_newer_ones()
    {
        using var game = Open();
        Assert.StartsWith("Special characters", Say(game, "me [at] home"));
        Assert.Empty(Lines(game));

        Assert.Equal("", Say(game, "where   do\nyou live"));
        Assert.EndsWith(": where do you live", Assert.Single(Lines(game)));
        for (int i = 0; i < 20; i++) Say(game, $"where do you live {i}");
        Assert.Equal(20, Lines(game).Length);
        Assert.EndsWith("live 0", Lines(game)[0]);
    }

    [Fact]
    public void Who_opens_the_chat_can_write_at_once_and_leave_with_one_key()
    {
        using var game = GameHost.InBase();
        var popup = game.Do(() => Objects.First<ChatUI>()!);
        game.Do(popup.Show);
        game.Run(1);
        game.Player.Type("hello");
        Assert.Equal("hello", popup.chatInput.Value);

        game.Player.Press(Key.Escape);
        game.Run(1);
        Assert.Equal((false, false, ViewNames.Follow), game.Do(() => (popup.Showing, popup.chatInput.IsSelected,
            MainSceneUIManager.Instance!.CurrentViewName)));
    }

    [Fact]
    public void A_refused_line_stays_in_its_field_unless_it_brought_a_ban()
    {
        using var game = GameHost.InBase();
        var popup = game.Do(() => Objects.First<ChatUI>()!);
        game.Do(popup.Show);
        game.Run(1);
        foreach (var (line, left) in new[] { ("50% off", "50% off"), ("Schönen Tag!", ""), ("you bitch", ""), ("hello", "") })
        {
            game.Do(() =>
            {
                popup.chatInput.Value = line;
                popup.SendChat();
            });
            Assert.Equal(left, popup.chatInput.Value);
        }
    }

    [Fact]
    public void Hidden_lines_can_always_be_brought_back_and_old_ones_leave()
    {
        using var game = GameHost.InBase();
        var strip = game.Do(() => ChatPreviewParent.Instance!);
        bool CanSwitch() => game.Do(() => strip.showHideChatButton.Object.IsActive);
        void Write() => game.Do(() => Chat.Instance!.AddSurvivalDiedOfThirstMessage(Net.LocalPlayer));

        Assert.False(CanSwitch());
        Write();
        Assert.True(CanSwitch());
        game.Do(strip.SwitchShowHideChatElements);
        game.Travel(SceneNames.JUNGLE_SCENE);
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings));
        game.Run(1);
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        game.Run(2);
        Assert.True(CanSwitch());

        Write();
        game.Do(strip.SwitchShowHideChatElements);
        game.Run(25);
        Assert.EndsWith("died of thirst", game.Do(() => strip.latestMessages.WrittenText));
        game.Run(6);
        Assert.Equal((false, false, 1), (CanSwitch(), game.Do(() => strip.latestMessages.Object.IsActive), Lines(game).Length));
    }

    [Fact]
    public void Names_stand_out_in_every_line()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var look = new ChatProperties();
            Net.PlayerName = "Raptor";
            var hello = new Chat.Message("Raptor: hello", Net.LocalPlayer, Chat.MessageType.NORMAL);
            Net.PlayerName = "Raptor2"; // he has changed it since
            Assert.Equal("[00FFFF]Raptor[-]: hello", look.CreateFormattedMessage(hello));
            Net.PlayerName = "Raptor";
            Assert.Equal("Raptor: [\u200BFF0000]mine", Markup.Strip(look.CreateFormattedMessage(new("Raptor: [FF0000]mine", Net.LocalPlayer,
                Chat.MessageType.NORMAL))));
        });
    }
}
