namespace PexloGames.Tests;

public class GameCameraTests
{
    const string scene = """
        { "children": {
            "Hub": { "InputReceiver": {} },
            "Eye": { "tag": "MainCamera", "Camera": {}, "CameraBrain": {}, "GameCamera": {}, "CameraPreCullFix": {} },
            "Orbit": { "position": [0, 0, 5], "FreeLookCamera": {} },
            "Settings": { "Interface": {}, "children": {
                "Turn": { "template": "ui/Slider", "CameraSensitivityController": {} },
                "Sight": { "template": "ui/Slider", "top": 0, "ViewDistanceSettingController": {} } } } } }
        """;

    readonly GameHost game = new("Eye", new Dictionary<string, string> { ["scenes/Eye"] = scene });

    [Theory]
    [InlineData(170, 30, -160)]
    [InlineData(-170, -30, 160)]
    [InlineData(150, 30, 180)]
    public void Turning_the_player_keeps_his_view_where_it_was(float before, float turn, float after)
    {
        game.Frames(1);
        var value = game.Do(() =>
        {
            GameCamera.Instance.SetOrbitalRotations(before);
            GameCamera.Instance.AdjustOrbitalRotations(turn);
            return Objects.First<FreeLookCamera>()!.xAxis.value;
        });
        Assert.Equal(after, value);
    }

    [Fact]
    public void A_flyer_can_be_seen_from_below()
    {
        using var land = GameHost.InBase();
        var orbit = land.Do(() => Objects.All<FreeLookCamera>().First(camera => camera.follow.Alive() is not null));
        land.Do(() => (orbit.orbits[2].height, orbit.yAxis.value) = (-1, 0));
        land.Run(0.5f);
        Assert.InRange(land.Do(() => orbit.Object.Position.Y - orbit.follow!.Position.Y), -1.1f, 1.5f);
    }

    [Fact]
    public void A_drag_turns_the_view_as_far_as_the_player_wishes_also_after_the_settings_closed()
    {
        float DragBy72Pixels()
        {
            game.Player.Touch(new(600, 400), true);
            game.Player.Touch(new(672, 400), true);
            float x = game.Do(() => CameraAxis.Input("Mouse X"));
            game.Player.Touch(new(672, 400), false);
            return x;
        }

        Assert.Equal(10, DragBy72Pixels(), 0.001f);
        game.Do(() => Objects.First<CameraSensitivityController>()!.Set(150));
        Assert.Equal(15, DragBy72Pixels(), 0.001f);

        game.Do(() => Objects.Destroy(Objects.Named("Settings")));
        game.Frames(1);
        game.Do(() =>
        {
            var slider = Objects.Create<Slider>();
            var settings = slider.Object.Add<CameraSensitivityController>();
            settings.uiSlider = slider;
            settings.Set(60);
        });
        Assert.Equal(6, DragBy72Pixels(), 0.001f);

        game.Do(() => GameCamera.Instance.InputDisabled = true);
        Assert.Equal(0, DragBy72Pixels());
    }

    [Fact]
    public void A_camera_without_fog_leaves_the_fog_as_it_found_it_each_time() => game.Do(() =>
    {
        ICameraListener camera = Objects.Create<NoFogCamera>();
        foreach (bool isOn in new[] { true, false, true })
        {
            Fog.IsOn = isOn;
            camera.OnPreRender();
            Assert.False(Fog.IsOn);
            camera.OnPostRender();
            Assert.Equal(isOn, Fog.IsOn);
        }
    });

    [Fact]
    public void Settings_are_kept_within_their_sliders()
    {
        game.Frames(1);
        game.Do(() => Objects.First<ViewDistanceSettingController>()!.Set(1e6f));
        Assert.Equal(160, game.Do(ViewDistanceSettingController.GetViewDistance));
        game.Do(() => Objects.First<ViewDistanceSettingController>()!.uiSlider.Value = 0);
        Assert.Equal(40, game.Do(ViewDistanceSettingController.GetViewDistance));
    }
}
