using PexloGames.Abilities;

namespace PexloGames.Tests;

/// <summary>Talking with people, in the real base.</summary>
public sealed class DialogueTests : IDisposable
{
    readonly GameHost game = GameHost.InBase();
    readonly List<string> finished = [];

    static DialogueManager Talk => DialogueManager.Instance!;
    static DialogueDisplayer Left => Talk.dialogueUI.leftDialogue;
    static DialogueDisplayer Right => Talk.dialogueUI.rightDialogue;

    public DialogueTests()
    {
        game.Run(1);
        game.Do(() => Talk.OnConversationFinished.Add((_, args) => finished.Add(args.Convo.Lines[0].Text)));
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void One_tap_completes_a_line_and_the_next_one_moves_on_to_who_answers()
    {
        Say(("Mara", "Good morning, Robin! This is a long line, so that somebody has to be patient while it is being written."), ("Player", "Morning!"),
            ("Player", "The same voice goes on, and this line has to be written too."));
        game.Run(0.5f);
        Tap(); // too early
        Assert.False(game.Do(() => Right.DisplayFinished));
        Assert.Equal(("Mara", true, false), game.Do(() => (Right.nameLabel.text, Right.nameLabel.Object.IsActive, Left.nameLabel.Object.IsActive)));

        game.Run(0.6f);
        Tap();
        Assert.True(game.Do(() => Right.DisplayFinished));
        Assert.StartsWith("Good morning, Rexa!", game.Do(() => Right.dialogueLabel.UiLabel.WrittenText));

        Tap();
        Assert.Equal(("Rexa", true, false), game.Do(() => (Left.nameLabel.text, Left.nameLabel.Object.IsActive, Right.nameLabel.Object.IsActive)));

        Tap();
        Tap();
        Assert.False(game.Do(() => Left.DisplayFinished)); // the tap that ended one line does not complete the next

        Tap();
        Tap();
        game.Run(1.5f);
        Assert.Equal(("Good morning", ViewNames.Follow, true, false),
            game.Do(() => (Assert.Single(finished)[..12], MainSceneUIManager.Instance!.CurrentViewName!.Value,
                GameManager.Instance!.joypawnInputController.InputEnabled, MainSceneUIManager.Instance.HasPopupWindowWaiting)));
        Assert.False(game.Do(() => Objects.First<MainViewCharacterInfoDisplay>()!.avatarPosition.GetBelow<SkinnedRenderer>()!.Material.HasKeyword("DITHERING_ON")));
    }

    [Theory]
    [InlineData(Key.R, "Press {Mount} and choose your dinosaur.")]
    [InlineData(Key.C, "Get off, and press {Sneak} to sneak.")]
    [InlineData(Key.M, "Get off, and press {Sneak} to sneak.")]
    public void Whoever_does_what_the_last_line_says_has_heard_it(Key key, string line)
    {
        game.Do(static () => Keeping.Give("TriceratopsA"));
        Say(("Mara", line));
        game.Run(4);
        game.Player.Press(key);
        game.Run(3);
        Assert.Equal((key != Key.M, key == Key.R, key == Key.C), game.Do(static () => (!Talk.IsRunning, PlayerScreen.IsShowingView(ViewNames.DinoIndex),
            Game.LocalRider!.joyPawn.JoyMovementStyle == MovementStyle.SNEAKING)));
    }

    /// <summary>The key for the next line is also the one for blows.</summary>
    [Theory]
    [InlineData(new[] { 1.3f }, true)]
    [InlineData(new[] { 0.5f, 1.3f }, false)]
    [InlineData(new[] { 0.5f, 1.3f, 2.6f }, true)]
    [InlineData(new[] { 0.9f, 1.6f, 2.3f }, false)]
    [InlineData(new[] { 0.9f, 1.6f, 2.3f, 3 }, true)]
    public void Who_is_still_striking_when_somebody_speaks_does_not_skip_it(float[] presses, bool isSkipped)
    {
        Say(("Mara", "This is a very long line, so that somebody who struck an enemy a moment ago has the time to notice that nobody fights any more. "
            + "It goes on for a while, because some of them do not stop before they have struck the air three or four times, and only then listen to her."));
        float passed = 0;
        foreach (float at in presses)
        {
            game.Run(at - passed);
            game.Player.Press(Key.Space);
            passed = at;
        }
        game.Frames(2);
        Assert.Equal(isSkipped, game.Do(() => Right.DisplayFinished));
    }

    [Fact]
    public void A_speaker_moves_his_lips_until_his_line_is_written()
    {
        Say(("Mara", "This is a long line, so that one has time to look at her lips while it is being written."));
        game.Run(1.2f);
        var mara = game.Do(() => Right.Object.GetAllBelow<Animator>().First(person => person.Object.IsActive));
        int lips = mara.model!.NodeIndex("lips"), skull = mara.model.NodeIndex("skull");
        int PlacesOfHerLips() => Enumerable.Range(0, 60).Select(_ =>
        {
            game.Frames(1);
            return game.Do(() => MathF.Round(Vector3.Distance(mara.Pose![lips].Position, mara.Pose[skull].Position), 3));
        }).Distinct().Count();
        Assert.Equal(2, PlacesOfHerLips());

        Tap();
        Assert.Equal(1, PlacesOfHerLips());
    }

    [Theory]
    [InlineData("Mara")]
    [InlineData("Player")]
    public void Whoever_calls_out_stays_in_the_picture(string speaker)
    {
        const float widest = 20; // of a hop, in pixels

        Say((speaker, "Over here! There's a camp, but nobody is in it."));
        game.Run(0.35f);
        var side = game.Do(() => speaker == "Player" ? Left : Right);
        float Height() => game.Do(() => side.figure.GetAllBelow<Animator>().First(static person => person.Object.IsActive).Object.Position.Y);
        float standing = 0, highest = float.MinValue;
        for (int frame = 0; frame < 40; frame++, game.Frames(1)) highest = MathF.Max(highest, standing = Height());
        Assert.InRange(highest - standing, 0, widest);
    }

    [Theory]
    [InlineData("Mara", "It is a long way.", Mood.Own, "ownmouth")]
    [InlineData("Mara", "There you are! Come in.", Mood.Own, "gladmouth")]
    [InlineData("Player", "Riders! Three of them!", Mood.Sad, "sadmouth")]
    public void A_face_goes_with_the_words(string speaker, string text, Mood mood, string seen)
    {
        Say(Line(speaker, text, mood));
        game.Run(1);
        var person = game.Do(() => Talk.dialogueUI.currentDialogueDisplay!.figure.GetAllBelow<Animator>().First(person => person.Object.IsActive));
        float Depth(string mouth) =>
            game.Do(() => Vector3.Distance(person.Pose![person.model!.NodeIndex(mouth)].Position, person.Pose[person.model.NodeIndex("skull")].Position));
        string[] others = ["gladmouth", "sadmouth"];
        Assert.Equal(seen, others.FirstOrDefault(mouth => Depth(mouth) > Depth("ownmouth") + 0.03f, "ownmouth"));
    }

    [Fact]
    public void What_the_player_gains_is_counted_when_nobody_speaks()
    {
        var food = game.Do(() => Assets.Load<Supply>("supplies/Food")!);
        Say(("Mara", "Well done."));
        game.Do(() => ResourceCollectionEmitter.SpawnCounter(food, 5));
        game.Run(2);
        Assert.Empty(game.Do(() => ResourceCollectionEmitter.allActiveSupplyUI.ToList()));

        game.Do(() => Talk.StopConversationInstant());
        game.Run(1.5f);
        var counter = Assert.Single(game.Do(() => ResourceCollectionEmitter.allActiveSupplyUI.ToList()));
        Assert.True(game.Do(() => counter.displayRoot.IsActive));

        Say(("Mara", "And eat something."));
        game.Run(0.2f);
        Assert.False(game.Do(() => counter.displayRoot.IsActive)); // it goes on after her words
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_rider_is_seen_beside_whoever_speaks_but_never_beside_himself_and_the_view_returns(bool rides)
    {
        if (rides)
        {
            game.Do(() =>
            {
                var rider = Game.LocalRider!;
                var mount = DinoSpawner.SpawnAIDino(Keeping.Wild(CharacterDataList.DinosaurIDs.StegosaurusA, 20), null, rider.Object.Position, Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false);
                mount.Owner = rider;
                rider.MountInstant(mount);
            });
            game.Run(3);
        }
        bool IsGone() => game.Do(() => Dither.IsSeenThrough(Game.LocalRider!.baseModelRef.GetBelow<SkinnedRenderer>()!));
        float Middle() => game.Do(() => GameCamera.Instance.Camera.ToViewport(Game.LocalRider!.Object.Position).X);
        float before = Middle();
        Say(("Mara", "Stay on your side."), ("Player", "I do."));
        game.Run(4);
        Assert.InRange(Middle(), 0.25f, 0.45f); // she stands on the right

        Tap();
        game.Run(4);
        Assert.Equal(!rides, IsGone());
        if (rides) Assert.InRange(Middle(), 0.55f, 0.75f);
        Assert.Equal((false, true), game.Do(() => (Right.firstNpc.model!.IsActive, Left.figure.GetBelow<SkinnedRenderer>() is not null)));

        Tap();
        game.Run(6);
        Assert.False(IsGone());
        Assert.Equal(before, Middle(), 0.03f);
    }

    [Fact]
    public void Whoever_wants_to_talk_waits_for_the_others_and_all_of_it_can_be_skipped()
    {
        bool allIsSaid = false;
        game.Do(() => Talk.OnAllDialoguesDisplayed += () => allIsSaid = true);
        foreach (string line in new[] { "First", "Second", "Third" }) Say(("Mara", line));

        foreach (string line in new[] { "First", "Second", "Third" })
        {
            Assert.False(allIsSaid);
            Assert.True(game.Player.RunUntil(() => Talk.IsRunning && Talk.currentConvo!.Lines[0].Text == line, 2));
            game.Run(0.3f);
            game.Player.Press(Key.Escape); // meant for the page that lay here
            game.Run(line == "First" ? 1.7f : 0.4f);
            Assert.True(game.Do(() => Talk.IsRunning));

            if (line == "First") game.Player.Click("Popups/Dialogue/Skip");
            else game.Player.Press(Key.Escape); // needs not wait for the button
            game.Run(0.7f);
        }
        Assert.Equal(["First", "Second", "Third"], finished);
        Assert.True(allIsSaid);
    }

    [Fact]
    public void Who_has_left_the_page_is_not_told_any_more_to_leave_it()
    {
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings));
        Say(("Mara", "Good morning!"));
        Assert.True(game.Player.RunUntil(() => game.Told.StartsWith("Somebody is waiting", StringComparison.Ordinal), 10));

        game.Do(static () =>
        {
            var enemy = new SceneObject("Enemy") { Position = Game.LocalRider!.Object.Position + 5 * Vector3.UnitZ }; // or the talk would begin
            Game.LocalRider.CurrentBattleEntity.AddTargetter(enemy);
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow);
        });
        game.Run(1);
        Assert.Equal((true, ""), game.Do(() => (Talk.HasConversationsInQueue, game.Told)));
    }


    [Fact]
    public void Nobody_begins_to_talk_in_a_fight()
    {
        var enemy = game.Do(() => new SceneObject("Enemy") { Position = Game.LocalRider!.Object.Position + 5 * Vector3.UnitZ });
        game.Do(() => Game.LocalRider!.CurrentBattleEntity.AddTargetter(enemy));
        Say(("Mara", "Good morning!"));
        game.Run(3);
        Assert.False(game.Do(() => Talk.IsRunning));

        game.Do(() => Objects.Destroy(enemy));
        Assert.True(game.Player.RunUntil(() => Talk.IsRunning, 4));
    }

    [Fact]
    public void Whoever_has_won_with_a_charge_hears_what_is_said_before_its_time_is_over()
    {
        var (fighter, enemy) = game.Do(() =>
        {
            var mount = Keeping.Saddle("TriceratopsA", level: 12);
            var other = DinoSpawner.SpawnAIDino(Keeping.Wild("StegosaurusA", 1), null, mount.Object.Position + 12 * mount.Object.Forward, Quaternion.Identity, true, isOwnedByPlayer: false);
            return (mount.battleEntity!, other.battleEntity!);
        });
        game.Run(1);
        game.Do(() =>
        {
            enemy.CurrentHealth = 1;
            fighter.GetAbility<Charge>()!.BaseLevel = 1;
            fighter.Stamina = 1;
            fighter.UseAbility(fighter.GetAbility<Charge>()!, fighter);
        });
        Say(("Mara", "Good morning!"));
        game.Run(3);
        Assert.False(game.Do(() => Talk.IsRunning)); // he has hit nobody yet

        game.Player.Hold(Key.W, 2);
        Assert.True(enemy.IsDead);
        Assert.True(game.Player.RunUntil(() => Talk.IsRunning, 10) && fighter.CurrentSpell is Charge);
    }

    [Fact]
    public void A_conversation_that_something_covers_is_held_again_before_the_next_one()
    {
        Say(("Mara", "First"));
        Say(("Mara", "Second"));
        game.Run(1);
        game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups()); // as a death does
        game.Run(1);
        var question = game.Do(() => UIFramework.Instance!.Ask("?", "?", static () => { })!);
        game.Run(5);
        Assert.False(game.Do(() => Talk.IsRunning));

        game.Do(question.Hide);
        foreach (string line in new[] { "First", "Second" })
        {
            Assert.True(game.Player.RunUntil(() => Talk.dialogueUI.Showing && Talk.currentConvo!.Lines[0].Text == line, 4));
            game.Do(() => Talk.StopConversationInstant());
            game.Run(1);
        }
        Assert.Equal(["First", "Second"], finished);
    }

    [Theory]
    [InlineData(RoomType.Normal), InlineData(RoomType.Survival)]
    public void Who_has_heard_all_and_leaves_at_once_does_not_hear_it_again(RoomType mode)
    {
        Say(("Mara", "Hello"));
        game.Run(1.5f);
        Tap();
        game.Travel(SceneNames.JUNGLE_SCENE, mode);
        game.Travel(SceneNames.BASE_SCENE);
        game.Run(3);
        Assert.Equal("Hello", Assert.Single(finished));
        Assert.False(game.Do(static () => DialogueManager.IsAnybodyTalking));
    }

    [Fact]
    public void Who_has_heard_all_does_not_hear_it_again_because_of_a_question_at_that_moment()
    {
        Say(("Mara", "Hello"));
        game.Run(1.5f);
        Tap();
        var question = game.Do(static () => UIFramework.Instance!.Ask("?", "?", static () => { })!);
        game.Run(1);
        game.Do(question.Hide);
        game.Run(3);
        Assert.Equal("Hello", Assert.Single(finished));
        Assert.False(game.Do(static () => Talk.IsRunning));
    }

    [Theory]
    [InlineData("Hello Robin", "Hello Rexa")]
    [InlineData("Give [HorseName] an apple", "Give my horse an apple")]
    [InlineData("Robin and [HorseName]", "Rexa and [HorseName]")]
    public void Names_are_put_into_what_people_say(string line, string heard) =>
        Assert.Equal(heard, game.Do(() => Talk.keywordReplace.CheckIfReplaceable(line)));

    void Say(params (string Speaker, string Text)[] lines) => Say([.. lines.Select(line => Line(line.Speaker, line.Text))]);

    void Say(params DialogueLine[] lines) => game.Do(() => Talk.PlayOrQueueConversation(new Conversation { dialogueLines = lines }, canSkip: true));

    DialogueLine Line(string speaker, string text, Mood mood = Mood.Own) =>
        game.Do(() => new DialogueLine { speaker = Assets.Load<Character>("story/people/" + speaker)!, text = text, mood = mood });

    void Tap()
    {
        game.Player.Tap(new(640, 400));
        game.Frames(3);
    }
}
