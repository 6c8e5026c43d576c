namespace PexloGames.Tests;

public class SteeringTests
{
    const string scene = """
        { "children": {
            "Screen": { "Interface": {}, "children": { "Joystick": { "template": "ui/controls/Joystick", "left": 48, "bottom": 48 } } },
            "Hub": { "InputReceiver": {} } } }
        """;

    static readonly Vector2 knob = new(124, 124);

    readonly GameHost game = new("Sticks", new Dictionary<string, string> { ["scenes/Sticks"] = scene });
    TouchJoystick Stick => game.Do(() => Objects.First<TouchJoystick>()!);

    [Theory]
    [InlineData(10, 0, 1, 0.2f, 0)]
    [InlineData(4, 0, 1, 0, 0)]
    [InlineData(25, -25, 2, 0.25f, -0.25f)]
    public void The_stick_says_nothing_near_its_middle_and_keeps_its_signs(float x, float y, float power, float sideways, float forward) =>
        Assert.Equal(new Vector3(sideways, forward, 0), TouchJoystick.Shape(new(x / 50, y / 50), 0.1f, power));

    [Fact]
    public void The_knob_stays_in_its_circle_and_jumps_back()
    {
        game.Player.Touch(knob, true);
        Assert.True(game.Do(() => Stick.stick.isHeld));
        game.Player.Touch(knob + new Vector2(80, 0), true);
        Assert.Equal(new(1, 0, 0), game.Do(Stick.GetAxis));

        // The finger has to come back the whole way.
        game.Player.Touch(knob + new Vector2(60, 0), true);
        Assert.Equal(new(1, 0, 0), game.Do(Stick.GetAxis));
        game.Player.Touch(knob + new Vector2(25, 0), true);
        Assert.Equal(new(0.5f, 0, 0), game.Do(Stick.GetAxis));

        game.Player.Touch(knob, false);
        Assert.Equal(default, game.Do(Stick.GetAxis));
        Assert.False(game.Do(Stick.GetPressed));
    }

    [Fact]
    public void The_knob_goes_to_who_presses_beside_it()
    {
        game.Player.Touch(knob + new Vector2(0, 60), true);
        game.Run(0.2f);
        Assert.Equal(new(0, 1, 0), game.Do(Stick.GetAxis));
        Assert.True(game.Do(Stick.GetPressed));

        game.Player.Touch(knob + new Vector2(0, 60), false);
        Assert.Equal(default, game.Do(Stick.GetAxis));
        Assert.False(game.Do(Stick.GetPressed));
    }

    [Fact]
    public void Keys_push_the_stick()
    {
        game.Do(() => { Input.Set(Key.W, true); Input.Set(Key.Right, true); });
        game.Run(0.3f);
        var way = game.Do(Stick.GetAxis);
        Assert.Equal(MathF.Sqrt(0.5f), way.X, 0.001f);
        Assert.Equal(way.X, way.Y, 0.001f);
        Assert.True(game.Do(Stick.GetPressed));

        game.Do(() => { Input.Set(Key.W, false); Input.Set(Key.Right, false); });
        game.Run(0.3f);
        Assert.Equal(default, game.Do(Stick.GetAxis));
    }

    [Fact]
    public void Drags_beside_the_widgets_turn_the_view_and_last_one_frame()
    {
        game.Player.Touch(new(600, 400), true);
        Assert.Equal(1, game.Do(() => InputReceiver.Touches));
        game.Player.Touch(new(700, 400), true);
        Assert.Equal(new Vector2(100f / 720, 0), game.Do(() => InputReceiver.dragDelta));
        game.Frames(1);
        Assert.Equal(default, game.Do(() => InputReceiver.dragDelta));
        game.Player.Touch(new(700, 400), false);
        Assert.Equal(0, game.Do(() => InputReceiver.Touches));
    }

    [Fact]
    public void A_double_click_on_the_world_is_one_click()
    {
        int clicks = 0;
        game.Do(() => InputReceiver.OnClickEvent.Add(_ => clicks++));
        game.Player.Tap(new(600, 400));
        game.Run(0.15f);
        game.Player.Tap(new(602, 401));
        Assert.Equal(1, clicks);

        game.Player.Tap(new(300, 400));
        game.Run(0.5f);
        game.Player.Tap(new(300, 400));
        Assert.Equal(3, clicks);
    }

    [Fact]
    public void A_paused_game_hears_nothing_and_forgets_fingers_that_left_meanwhile()
    {
        List<string> heard = [];
        game.Do(() =>
        {
            InputReceiver.OnClickEvent.Add(_ => heard.Add("click"));
            InputReceiver.OnDragEndEvent.Add(() => heard.Add("end of a drag"));
        });
        game.Player.Touch(new(600, 400), true);
        game.Player.Touch(new(700, 400), true);
        game.Do(() => TimeScaleUtility.SetTimeScale(0));
        game.Player.Touch(new(700, 400), false);
        game.Player.Tap(new(600, 400));
        Assert.Empty(heard);
        Assert.Equal(1, game.Do(() => InputReceiver.Touches));

        game.Do(() => TimeScaleUtility.SetTimeScale(1));
        Assert.Equal(0, game.Do(() => InputReceiver.Touches));
        Assert.Equal(["end of a drag"], heard);
        game.Player.Tap(new(600, 400));
        Assert.Equal(["end of a drag", "click"], heard);
    }

    [Theory]
    [InlineData(10, 3, 0, 0)]
    [InlineData(36, 5, 0.2f, 1)]
    [InlineData(-90, 1, -0.5f, -1)]
    public void The_game_steers_to_a_target_and_keeps_its_distance(float degrees, float distance, float turn, float forward)
    {
        var way = game.Do(() =>
        {
            var input = Objects.Create<AIJoypawnInput>();
            (input.StopDistanceSqrd, input.MoveBackDisSqrd) = (16, 4);
            (input.aiTransform, input.targetT) = (new SceneObject("Player"),
                new SceneObject("Target") { LocalPosition = Vector3.Transform(new(0, 0, distance), Turn.Yaw(degrees)) });
            var direction = Vector3.Zero;
            for (int i = 0; i < 200; i++) direction = input.InputDirection;
            return direction;
        });
        Assert.Equal(turn, way.X, 0.001f);
        Assert.Equal(forward, way.Y, 0.001f);
    }
}
