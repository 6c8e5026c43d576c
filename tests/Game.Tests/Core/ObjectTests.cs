namespace PexloGames.Tests;

public sealed class Talker : State
{
    public static readonly PerGame<List<string>> Said = new(() => []);

    public override void Initialize(StateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        Say("ready");
    }

    public override void StartState() => Say("start " + stateMachine.GetActiveState());
    public override void StateUpdate() => Say("tick");
    public override void StateEnd() => Say("end");

    void Say(string what) => Said.Value.Add($"{Object.Name} {what}");
}

public sealed class TalkingMachine : StateMachine
{
    public List<State> talkers = [];

    protected override void OnCreated()
    {
        states = [];
        foreach (var talker in talkers) states[states.Count] = talker;
        base.OnCreated();
    }
}

public class ObjectTests
{
    [Fact]
    public void A_state_ends_before_the_next_one_begins()
    {
        using var game = new GameHost("Talk", new Dictionary<string, string>
        {
            ["scenes/Talk"] = """{ "children": { "Machine": { "TalkingMachine": { "talkers": ["A", "B"] }, "children": { "A": { "Talker": {} }, "B": { "Talker": {} } } } } }""",
        });
        var machine = game.Do(() => Objects.First<TalkingMachine>()!);
        Assert.False(machine.IsRunning);

        game.Do(() => machine.GoToState(0));
        game.Frames(1);
        game.Do(() => machine.GoToState(1));
        game.Do(machine.ExitCurrentState);
        game.Frames(1);
        Assert.True(machine.IsRunning);
        game.Do(machine.EndStateMachine);
        game.Frames(1);

        Assert.Equal("A ready, B ready, A start 0, A tick, A end, B start 1, B end, B tick, B end", game.Do(() => string.Join(", ", Talker.Said.Value)));
        Assert.Equal((false, 1), (machine.IsRunning, machine.GetActiveState()));
    }

    [Fact]
    public void Tables_of_scene_objects_keep_their_order_and_are_copied_with_them()
    {
        using var game = new GameHost("Tables", new Dictionary<string, string>
        {
            ["scenes/Tables"] = """{ "children": { "Board": { "Board": { "places": { "Z": "Left", "A": "Right" } }, "children": { "Left": {}, "Right": {} } } } }""",
        });
        game.Do(() =>
        {
            var board = Objects.First<Board>()!;
            var copy = Objects.Copy(board);
            Assert.Equal(["Z", "A"], copy.places.Keys);
            Assert.Same(copy.Object.Find("Left"), copy.places["Z"]);
        });
    }

    [Fact]
    public void The_nearest_name_counts_and_so_does_the_nearest_place()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            SceneObject root = new("Root"), first = New("First", root), wanted = New("A", root), deeper = New("A", first);
            wanted.Position = first.Position = new(3, 0, 0);
            deeper.Position = new(0, 0, 3);

            Assert.Same(wanted, root.FindChildRecursive("A"));
            Assert.Null(root.FindChildRecursive("a"));
            Assert.Same(deeper, root.FindClosestGameObject([deeper, wanted]));
            Assert.Null(root.FindClosestGameObject([]));

            Assert.True(root.IsFacingTarget(deeper, 1));
            Assert.False(root.IsFacingTarget(wanted, 89));
            root.Rotation = Turn.By(new(80, 0, 0));
            deeper.Position = new(0, -9, 3);
            Assert.True(root.IsFacingTarget(deeper, 1)); // looking down changes nothing

            var before = root.Position;
            root.Position += new Vector3(1e-6f, 0, 0);
            Assert.False(root.GetMovedSinceLastFrame(ref before));
            root.Position += new Vector3(1e-4f, 0, 0);
            Assert.True(root.GetMovedSinceLastFrame(ref before));
            Assert.Equal(0, root.GetMoveDeltaSqrd(ref before));
        });

        static SceneObject New(string name, SceneObject under)
        {
            var made = new SceneObject(name);
            made.SetParent(under);
            return made;
        }
    }

    [Fact]
    public void A_thing_is_made_to_fit_a_box_whichever_way_it_is_turned()
    {
        using var game = new GameHost("Things", new Dictionary<string, string>
        {
            ["scenes/Things"] = """
                { "children": { "Thing": { "rotation": [0, 40, 0], "position": [5, 5, 5], "children": {
                    "Box": { "position": [2, 0, 0], "MeshHolder": {}, "MeshRenderer": {} },
                    "wings_geo": { "scale": 50, "MeshHolder": {}, "MeshRenderer": {} } } } } }
                """,
        });
        game.Do(() =>
        {
            var thing = Objects.Named("Thing")!;
            foreach (var holder in thing.GetAllBelow<MeshHolder>()) holder.mesh = new Mesh { Positions = [new(-1, -2, -1), new(1, 2, 1)] };

            thing.CenterAndScale(new(1, 1, 1), Bounds.Around(Vector3.Zero, new(2, 3, 0)));
            var box = thing.CalculateLocalRendererBoundsWithChildren(["wings_geo"]);
            Assert.Equal(2, box.Size.MaxValue(), 0.01f);
            Assert.Equal(0.5f, thing.LocalScale.Y, 0.01f);
            Assert.Equal(40, thing.Angles.Y, 0.01f);
        });
    }

    [Fact]
    public void The_list_of_found_colliders_grows_until_all_fit()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            for (int i = 0; i < 4; i++) Objects.Create<SphereCollider>();
            Collider[] found = [];
            Assert.Equal((4, 8), (PhysicsExtensions.OverlapSphereNonAllocExtend(Vector3.Zero, 1, ref found, LayerMask.Everything), found.Length));

            Assert.Equal(float.PositiveInfinity, EffectsUtiliity.GetGroundYAtPos(new(50, 0, 0), 10, 5, LayerMask.Everything));
            Assert.Equal(0.5f, EffectsUtiliity.GetGroundYAtPos(Vector3.Zero, 10, 5, LayerMask.Everything), 0.01f);
        });
    }

    [Fact]
    public void Watching_for_an_arrival_ends_with_the_time()
    {
        using var game = new GameHost();
        int updates = 0, finished = 0;
        var walker = game.Do(() => Objects.Create<Movement>());
        game.Do(() => walker.Start(Movement.CheckDestinationReachedOrTimeUp(walker.Object, new(9, 0, 0), () => updates++, () => finished++, 4, 1)));
        game.Run(2);
        Assert.Equal((10, 1), (updates, finished));

        game.Do(() => walker.StartMove(walker.Object, Vector3.Zero, new(8, 0, 0), 0.5f));
        game.Do(() => walker.Start(Movement.CheckDestinationReached(walker.Object, new(9, 0, 0), null, () => finished++, 4)));
        game.Run(1);
        Assert.Equal((8, 2), (walker.Object.Position.X, finished));
    }

    [Fact]
    public void Turning_round_and_round_ends_as_it_began()
    {
        using var game = new GameHost();
        var walker = game.Do(() => Objects.Create<Movement>());
        bool isOver = false;
        game.Do(() => walker.StartConstantRotation(walker.Object, Vector3.UnitY, 360, 1, 2, () => isOver = true));

        game.Run(1.25f);
        Assert.Equal(90, walker.Object.Angles.Y, 7f);
        game.Run(1);
        Assert.Equal((true, 0), (isOver, (int)walker.Object.Angles.Y));
    }

    [Fact]
    public void Delayed_actions_come_in_their_frame_and_die_with_their_component()
    {
        using var game = new GameHost();
        var owner = game.Do(() => Objects.Create<PoolObject>());
        string heard = "";
        game.Do(() =>
        {
            owner.PerformActionAfterFrames(() => heard += "0", 0);
            owner.PerformActionAfterFrames(() => heard += "3", 3);
            owner.PerformActionNextFrame(() => heard += "1");
            owner.PerformActionAfterDelay(() => heard += "d", 0);
            var stopped = owner.PerformActionNextFrame(() => heard += "stopped");
            owner.SafeStopCoroutine(stopped);
            owner.SafeStopCoroutine(null);
        });
        Assert.Equal("0", heard);
        game.Frames(1);
        Assert.Equal("01d", heard);
        game.Frames(2);
        Assert.Equal("01d3", heard);

        game.Do(() => owner.PerformActionNextFrame(() => heard += "gone"));
        game.Do(() => Objects.Destroy(owner));
        game.Frames(2);
        Assert.Equal("01d3", heard);
    }

    [Fact]
    public void Layers_come_back_as_they_were()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            SceneObject dino = new("Dino") { Layer = (int)Layers.Horse }, inside = new("Inside") { Layer = (int)Layers.Players, ActiveSelf = false };
            inside.SetParent(dino);
            var layers = dino.Add<LayerManager>();
            dino.SetLayer("Invisible", effectChildren: true);
            Assert.Equal((int)Layers.Invisible, inside.Layer);

            layers.CurrentState = LayerState.HideFromCamera;
            Assert.Equal((int)Layers.Invisible, dino.Layer);
            layers.CurrentState = LayerState.Default;
            Assert.Equal(((int)Layers.Horse, (int)Layers.Players), (dino.Layer, inside.Layer));
        });
        foreach (var layer in Enum.GetValues<Layers>()) Assert.Equal((int)layer, LayerTable.Index(layer.ToString()));
    }
}

public sealed class Places : SerializableDictionary<string, SceneObject>;

public sealed class Board : Component
{
    public Places places = [];
}
