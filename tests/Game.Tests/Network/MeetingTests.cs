/*
 * Runs several game hosts against one service and checks what each player sees of the others'
 * networked objects: creation, movement, ownership, remote calls and removal. Helpers create a
 * game, bring it into a room and step all games together; work inside a particular game goes
 * through its Do method. Nothing travels between games until they are run, so tests act, run for a
 * while and then assert. Players enter one after another, which fixes their order in the room and
 * lets tests pick them by index.
 */
namespace PexloGames.Tests;

/// <summary>Two players in one room, with as little around them as possible.</summary>
public sealed class MeetingTests : IDisposable
{
    /// <summary>
    /// Ball holds two views, one on an inactive child, and is the only template with a Listener.
    /// Rock has a template but is left out of knownTemplates, so the test of forged calls can ask
    /// for it.
    /// </summary>
    static readonly Dictionary<string, string> content = new()
    {
        ["scenes/Meeting"] = """{ "children": { "Network": { "NetView": { "fixedId": 1 }, "NetInstantiateManager": { "knownTemplates": ["Ball", "Stone"] } } } }""",
        ["templates/Ball"] = """{ "NetView": {}, "CompressedTransformView": {}, "Listener": {}, "children": { "Inner": { "active": false, "NetView": {} } } }""",
        ["templates/Stone"] = """{ "NetView": {} }""",
        ["templates/Rock"] = """{ "NetView": {} }""",
    };

    readonly ServiceHost service = new();
    /// <summary>
    /// Holds games from their creation on, connected or not, so that each run steps them all and
    /// Dispose reaches them all.
    /// </summary>
    readonly List<GameHost> games = [];

    GameHost NewGame(string name)
    {
        var game = new GameHost("Meeting", content, service: service);
        games.Add(game);
        game.Do(() => Net.PlayerName = name);
        return game;
    }

    GameHost NewGameInRoom(string name, string room = "Here")
    {
        var game = NewGame(name);
        Enter(game, room);
        return game;
    }

    /// <summary>
    /// Waits for the lobby before reading the listings, then joins the room if it is listed and
    /// creates it otherwise. Also takes a game that already owns objects, as when Bob makes his
    /// ball before connecting.
    /// </summary>
    void Enter(GameHost game, string room)
    {
        game.Do(() => Net.Connect("2.00"));
        Together.RunUntil(() => game.Do(() => Net.InLobby), [.. games]);
        game.Do(() =>
        {
            if (Net.Listings.Any(listing => listing.Name == room)) Net.JoinRoom(room);
            else Net.CreateRoom(room, new());
        });
        Together.RunUntil(() => game.Do(() => Net.InRoom), [.. games]);
    }

    void Run(float seconds) => Together.Run(seconds, [.. games]);

    static SceneObject NewBall(GameHost game, float x = 0) =>
        game.Do(() => NetInstantiateManager.instance!.NetworkInstantiateObject("Ball", new Vector3(x, 0, 0), Quaternion.Identity));

    /// <summary>
    /// Finds balls by their Listener, so stones are not counted. Tests also rely on the order: a
    /// game's own earlier ball comes before a copy that arrives later.
    /// </summary>
    static SceneObject[] Balls(GameHost game) => game.Do(() => Objects.All<Listener>().Select(ball => ball.Object).ToArray());

    [Fact]
    public void Everybody_sees_everybodys_objects_once()
    {
        var ann = NewGameInRoom("Ann");
        var hers = NewBall(ann, 3);
        var bob = NewGame("Bob");
        NewBall(bob, 5);
        Enter(bob, "Here");
        Run(1);

        Assert.Equal([3, 5], Balls(ann).Select(ball => ball.Position.X));
        Assert.Equal([5, 3], Balls(bob).Select(ball => ball.Position.X));
        // Bob's own ball is at index 0, so index 1 is the copy of Ann's.
        var copy = Balls(bob)[1];
        bob.Do(() =>
        {
            Assert.False(copy.Get<NetView>()!.IsMine);
            Assert.Equal("Ann", copy.Get<NetView>()!.Owner!.Name);
            Assert.Equal(hers.Get<NetView>()!.ViewId, copy.Get<NetView>()!.ViewId);
            // The inactive child must get the same view number on both sides too.
            Assert.Equal(hers.Find("Inner")!.Get<NetView>()!.ViewId, copy.Find("Inner")!.Get<NetView>()!.ViewId);
        });

        ann.Do(() => NetInstantiateManager.instance!.DestroyObject(hers.Get<NetView>()!));
        Run(0.2f);
        Assert.Single(Balls(ann));
        Assert.Single(Balls(bob));
    }

    [Fact]
    public void Copies_follow_their_originals_and_jump_when_far_off()
    {
        var ann = NewGameInRoom("Ann");
        var bob = NewGameInRoom("Bob");
        var ball = NewBall(ann);
        Run(0.5f);
        var copy = Balls(bob)[0];

        for (int i = 0; i < 60; i++)
        {
            ann.Do(() => ball.LocalPosition += new Vector3(0, 0, 0.1f));
            float before = copy.Position.Z;
            Run(1 / 60f);
            // The ball moves 0.1 a frame, 6 in all over 60 frames. The copy may slip back by 0.01
            // at most and advance by no more than 0.2 in one frame, so it must glide rather than
            // stutter.
            Assert.InRange(copy.Position.Z - before, -0.01f, 0.2f);
        }
        Run(0.5f);
        Assert.Equal(6, copy.Position.Z, 0.1f);

        ann.Do(() => ball.LocalPosition = new Vector3(100, 0, 0));
        // Gliding at the earlier pace would need 1000 frames for this distance; arriving within
        // 0.2 seconds takes a jump.
        Run(0.2f);
        Assert.Equal(100, copy.Position.X, 0.1f);
    }

    /// <summary>Each arrival and each body takes a frame in which all other news waits.</summary>
    [Fact]
    public void Guests_who_come_only_to_show_something_and_go_keep_nobody_from_seeing_his_friend()
    {
        const int bodies = 8;
        var (ann, bob) = (NewGameInRoom("Ann"), NewGameInRoom("Bob"));
        var ball = NewBall(bob);
        GameHost[] strangers = [.. Enumerable.Range(0, 10).Select(i => NewGame($"Guest {i}"))];
        foreach (var stranger in strangers) stranger.Do(static () => Net.Connect("2.00"));
        Together.RunUntil(() => strangers.All(static stranger => stranger.Do(static () => Net.InLobby)), [.. games]);

        float latest = 0;
        for (int frame = 0; frame < 6 * Time.FramesPerSecond; frame++)
        {
            bob.Do(() => ball.LocalPosition = new Vector3(frame * 0.1f, 0, 0));
            foreach (var stranger in strangers)
                stranger.Do(static () =>
                {
                    // A stranger who is in neither lobby nor room is still on the way and does
                    // nothing this frame.
                    if (Net.InLobby) Net.JoinRoom("Here");
                    else if (Net.InRoom)
                    {
                        for (int i = 0; i < bodies; i++) NetInstantiateManager.instance!.NetworkInstantiateObject("Stone", Vector3.Zero, Quaternion.Identity);
                        // Sends the new stones out before they are destroyed and the room is left,
                        // all within the same frame.
                        Net.SendNow();
                        // Owned objects go along into the next room, so without this clearing each
                        // visit would bring the stones of earlier ones. ToArray fixes the list
                        // before the loop destroys what it lists.
                        foreach (var stone in Objects.All<NetView>().Where(static view => view.IsMine && view.Object.Name.StartsWith("Stone")).ToArray())
                        {
                            NetInstantiateManager.instance!.Forget(stone);
                            Objects.Destroy(stone.Object);
                        }
                        Net.LeaveRoom();
                    }
                });
            Run(1 / 60f);
            // Skips the first frames while Ann's copy settles, then keeps the largest distance
            // between Bob's true position and what Ann sees.
            if (frame > 60) latest = Math.Max(latest, frame * 0.1f - Balls(ann)[0].Position.X);
        }
        // Distance divided by 0.1 gives frames, and frames divided by the frame rate give seconds.
        // At 60 frames a second, a copy 3 behind is 30 frames or 0.5 seconds late, the most
        // allowed.
        Assert.InRange(latest / 0.1f / Time.FramesPerSecond, 0, 0.5f); // seconds
    }

    [Fact]
    public void A_newcomer_sees_what_has_not_moved_for_long()
    {
        var ann = NewGameInRoom("Ann");
        var ball = NewBall(ann);
        ann.Do(() => ball.LocalRotation = Turn.Yaw(90));
        // Lets the turned ball rest before Bob arrives, so updates sent only on change would never
        // tell him of the turn.
        Run(2);
        var bob = NewGameInRoom("Bob");
        Run(2);
        Assert.InRange(Turn.Between(Balls(bob)[0].LocalRotation, Turn.Yaw(90)), 0, 1);
    }

    [Fact]
    public void Objects_go_along_into_the_next_room_and_the_others_stay_behind()
    {
        var ann = NewGameInRoom("Ann");
        var bob = NewGameInRoom("Bob");
        var eve = NewGameInRoom("Eve", "There");
        var ball = NewBall(ann);
        NewBall(bob);
        Run(0.5f);

        ann.Do(() => Net.LeaveRoom());
        Together.RunUntil(() => ann.Do(() => Net.InLobby), [.. games]);
        // Ann keeps the very same object, while her copy of Bob's ball is gone, as is Bob's copy
        // of hers.
        Assert.Equal([ball], Balls(ann));
        Assert.Single(Balls(bob));

        ann.Do(() => Net.JoinRoom("There"));
        Run(0.5f);
        Assert.Single(Balls(eve));
        // Ann is second in Eve's room, and the ball's owner number must be the one she has there.
        Assert.Equal(eve.Do(() => Net.Players[1].Number), Balls(eve)[0].Get<NetView>()!.OwnerNumber);
        Assert.True(ann.Do(() => ball.Get<NetView>()!.IsMine));
    }

    [Fact]
    public void Only_newcomers_say_that_they_are_ready_and_only_once()
    {
        var ann = NewGameInRoom("Ann");
        NewBall(ann);
        List<string> ready = [];
        ann.Do(() => NetInstantiateManager.instance!.onPlayerReady.Add(player => ready.Add(player.Name)));
        Run(1);
        // Ann's own arrival must not be reported to her.
        Assert.Empty(ready);

        NewGameInRoom("Bob");
        Run(0.4f);
        // Being in the room is not yet being ready: the report comes only later, and the last
        // check allows it just once.
        Assert.Empty(ready);
        Run(1);
        Assert.Equal(["Bob"], ready);
    }

    [Fact]
    public void Calls_to_all_run_here_first_and_once_everywhere()
    {
        var ann = NewGameInRoom("Ann");
        var bob = NewGameInRoom("Bob");
        var ball = NewBall(ann);
        Run(0.5f);
        var (here, there) = (ball.Get<Listener>()!, Balls(bob)[0].Get<Listener>()!);
        // A disabled component must still receive calls.
        bob.Do(() => there.Enabled = false);

        ann.Do(() =>
        {
            ball.Get<NetView>()!.Call("Hear", To.All, "hello");
            // Checked before any run, so the local call has to happen inside Call itself, without
            // a trip through the service.
            Assert.Equal(["Ann: hello"], here.Heard);
            ball.Get<NetView>()!.Call("Hear", To.Others, 7);
            ball.Get<NetView>()!.Call("Hear", Net.Players[1], "only you");
        });
        Run(0.2f);
        Assert.Equal(["Ann: hello"], here.Heard);
        Assert.Equal(["Ann: hello", "Ann: 7", "Ann: only you"], there.Heard);
    }

    [Fact]
    public void Nobody_speaks_for_others_or_places_and_takes_away_what_is_not_theirs()
    {
        var ann = NewGameInRoom("Ann");
        var bob = NewGameInRoom("Bob");
        NewBall(ann);
        Run(0.5f);

        bob.Do(() =>
        {
            var copy = Balls(bob)[0].Get<NetView>()!;
            var manager = NetInstantiateManager.instance!.netView!;
            // View numbers are grouped by owner, 4096 to a player. For Bob as player 2, mine is 2
            // * 4096 + 99 = 8291, whereas 4096 + 99 = 4195 lies in Ann's range.
            int me = Net.LocalPlayer.Number, mine = me * 4096 + 99;
            copy.Call("Hear", To.Others, "I am Ann");
            manager.Call("DestroyRPC", To.Others, copy.ViewId);
            manager.Call("PlayerReady", To.Others, 1);
            // The rows try, in turn, no view numbers, Ann named as owner, a number from Ann's
            // range, a template that is not known and a path leading out of the templates.
            foreach (var (template, ids, owner) in new (string, int[], int)[]
                     { ("Ball", [], me), ("Ball", [mine], 1), ("Ball", [4096 + 99], me), ("Rock", [mine], me), ("../scenes/Meeting", [mine], me) })
                manager.Call("NetworkInstantiateRPC", To.Others, template, Vector3.Zero, Quaternion.Identity, ids, owner);
        });
        Run(0.5f);
        // Single covers both directions: Ann's ball was not destroyed and no forged one was added.
        Assert.Empty(Balls(ann).Single().Get<Listener>()!.Heard);
        Assert.Null(ann.Do(() => Objects.Named("Rock")));
    }

    [Fact]
    public void Everything_also_works_alone_and_offline()
    {
        var ann = NewGame("Ann");
        // Takes the place of connecting: no lobby is awaited, and the room is created directly.
        ann.Do(() => Net.OfflineMode = true);
        Run(0.1f);
        ann.Do(() => Net.CreateRoom("Mine", new()));
        Run(0.1f);
        var ball = NewBall(ann);
        ann.Do(() => ball.Get<NetView>()!.Call("Hear", To.All, "echo"));
        Run(0.5f);

        Assert.Equal(["Ann: echo"], ball.Get<Listener>()!.Heard);
        Assert.True(ann.Do(() => ball.Get<NetView>()!.SentData && ball.Get<NetView>()!.IsMine && Net.IsMaster));
    }

    public void Dispose()
    {
        // Games go first, since they use the service.
        foreach (var game in games) game.Dispose();
        service.Dispose();
    }
}

/// <summary>Writes down what others say.</summary>
public sealed class Listener : Component
{
    public List<string> Heard { get; } = [];

    /// <summary>
    /// The argument's type picks the overload, so 7 from Ann is noted as "Ann: 7". Sender is read
    /// without a null check, so Hear must run as a remote call.
    /// </summary>
    [Remote(From.Owner, Rule.Free)] public void Hear(string what) => Heard.Add($"{Net.Sender!.Name}: {what}");
    [Remote(From.Owner, Rule.Free)] public void Hear(int what) => Heard.Add($"{Net.Sender!.Name}: {what}");
}
