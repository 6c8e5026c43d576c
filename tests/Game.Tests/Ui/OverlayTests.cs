namespace PexloGames.Tests;

public class OverlayTests
{
    /// <summary>The base is seen by a camera of its own.</summary>
    const string scene = """
        {
          "children": {
            "BaseEye": { "tag": "BaseCamera", "active": false, "Camera": {} },
            "Follow": { "FollowView": {} },
            "Main": { "MainView": { "viewCamera": "/BaseEye" } },
            "Interface": { "Interface": {}, "children": { "Overlays": {} } },
            "Manager": {
              "MainSceneUIManager": { "uIRoot": "/Interface", "views": { "Main": "/Main", "Follow": "/Follow" } },
              "UIOverlayDisplayer": {}, "FollowTargetGenerator": { "followTargetParent": "/Interface/Overlays" } }
          }
        }
        """;

    sealed class Stage : IDisposable
    {
        public readonly GameHost Game = new("World", new Dictionary<string, string>
        {
            ["scenes/World"] = scene,
            ["templates/Plate"] = """{ "size": [100, 20], "children": { "Face": { "sprite": "glass" } } }""",
            ["templates/Wheel"] = """{ "size": [100, 20], "UIFollowHide": { "alwaysShow": true }, "children": { "Face": { "sprite": "glass" } } }""",
        });

        public Stage(float drawDistance = 300)
        {
            Game.Do(() =>
            {
                LocalPlayer.Enter();
                GameCamera.Instance.OverlayDrawDistance = drawDistance;
                Interface.Main!.Object.Add<UIFramework>();
                MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow);
            });
            Game.Frames(2);
        }

        public UIOverlayDisplayer Displayer => Objects.First<UIOverlayDisplayer>()!;

        /// <summary>A sign over something that stands there.</summary>
        public UIFollowTarget Spawn(Vector3 place, float height = 0, string template = "Plate")
        {
            var sign = Game.Do(() => Displayer.SpawnUIOverlayForTransform(new SceneObject("Thing") { LocalPosition = place }, Assets.Template(template)!, null,
                height));
            Game.Frames(2);
            return sign;
        }

        public void Move(UIFollowTarget sign, Vector3 place)
        {
            Game.Do(() => sign.target!.LocalPosition = place);
            Game.Frames(2);
        }

        public void Dispose() => Game.Dispose();
    }

    static bool Shows(UIFollowTarget sign) => sign.Object.Children[0].IsActive;

    [Fact]
    public void A_sign_shows_near_the_player_and_hides_far_away_behind_and_from_above()
    {
        using var stage = new Stage();
        var sign = stage.Spawn(new(0, 0, 150));
        List<bool> heard = [];
        stage.Game.Do(() => sign.onChange.Add(heard.Add));
        Assert.True(Shows(sign));

        stage.Move(sign, new(0, 0, 250));
        Assert.False(Shows(sign));

        stage.Move(sign, new(0, 0, 100));
        stage.Move(sign, new(5, 0, -20));
        Assert.False(Shows(sign));
        Assert.Equal([false, true, false], heard);
        Assert.Equal(640, sign.Object.Position.X, 1f); // it waits at the right edge, where its bearer would come into view

        stage.Move(sign, new(0, 0, 20));
        stage.Game.Do(() =>
        {
            sign.canShowInMainView = false;
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Main);
        });
        stage.Game.Frames(3);
        Assert.False(Shows(sign));
    }

    [Theory]
    [InlineData(0, 2.4f)]
    [InlineData(0.33f, 0.33f)]
    public void A_sign_without_a_height_gets_the_usual_one(float asked, float height)
    {
        using var stage = new Stage();

        Assert.Equal(height, stage.Spawn(new(0, 0, 10), asked).yOffset);
    }

    [Fact]
    public void Signs_made_under_a_menu_wait_for_its_end_and_leave_with_their_bearers()
    {
        using var stage = new Stage();
        stage.Game.Do(() => stage.Displayer.HideUIOverlays());
        var sign = stage.Spawn(new(0, 0, 10));
        Assert.False(sign.Object.IsActive);

        stage.Game.Do(() => stage.Displayer.ShowUIOverlays());
        Assert.True(sign.Object.IsActive);

        stage.Game.Do(() => UIOverlayDisplayer.Switch(sign.Object, false)); // a wheel has taken its place
        stage.Game.Do(() => stage.Displayer.HideUIOverlays());
        stage.Game.Do(() => stage.Displayer.ShowUIOverlays());
        Assert.False(sign.Object.IsActive);
        stage.Game.Do(() => stage.Displayer.HideUIOverlays());
        stage.Game.Do(() => UIOverlayDisplayer.Switch(sign.Object, true));
        Assert.False(sign.Object.IsActive);
        stage.Game.Do(() => stage.Displayer.ShowUIOverlays());
        Assert.True(sign.Object.IsActive);

        stage.Game.Do(() => Objects.Destroy(sign.target));
        stage.Game.Frames(2);
        Assert.False(sign.IsAlive);
        stage.Game.Do(() => stage.Displayer.HideUIOverlays());
    }

    [Fact]
    public void A_wheel_shrinks_away_with_the_distance_and_comes_back_at_its_size()
    {
        using var stage = new Stage(drawDistance: 30);
        var wheel = stage.Spawn(new(0, 0, 10), template: "Wheel");
        Assert.Equal((Vector3.One, true), (wheel.Object.LocalScale, wheel.IsVisible));

        stage.Move(wheel, new(0, 0, 40));
        Assert.Equal((Vector3.Zero, false), (wheel.Object.LocalScale, wheel.IsVisible));

        stage.Move(wheel, new(0, 0, 10));
        Assert.Equal((Vector3.One, true), (wheel.Object.LocalScale, wheel.IsVisible));

        stage.Move(wheel, new(0, 8, 10)); // the back of a large dinosaur, above the picture
        Assert.True(wheel.IsVisible);

        stage.Game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Main));
        stage.Game.Frames(2);
        Assert.False(wheel.IsVisible); // the dinosaur is elsewhere, and its wheel would hang over another
    }
}
