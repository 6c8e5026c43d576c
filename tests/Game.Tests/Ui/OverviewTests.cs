namespace PexloGames.Tests;

public class OverviewTests
{
    [Fact]
    public void The_camera_over_the_base_shows_a_place_and_comes_back_when_the_player_walks()
    {
        using var game = new GameHost();
        var (eye, rider, place) = game.Do(() =>
        {
            var rider = LocalPlayer.Enter();
            var areas = Objects.Create<EnvironmentSceneChanger>();
            areas.Enabled = false;
            areas.newBaseScene = areas.CurrentRoomScene; // where he is, is home
            var eye = new SceneObject("Overview") { LocalPosition = new(-56, 95, 54), LocalRotation = Turn.By(new(48.5f, 134, 0)) };
            eye.Add<Camera>();
            eye.Add<TouchPanCamera>();
            eye.Add<MainViewNavigator>().InitialiseNav(rider.joyPawn);
            return (eye, rider, new SceneObject("Pen") { LocalPosition = new(100, 0, 80) });
        });
        game.Run(3);
        var atPlayer = eye.Position;
        Assert.Equal(rider.Object.Position + new Vector3(-56, 88, 54), atPlayer, (a, b) => Vector3.Distance(a, b) < 3);

        game.Do(() => eye.Get<MainViewNavigator>()!.MoveToLookAt(place));
        game.Run(1);
        Assert.InRange(Vector3.Distance(atPlayer, eye.Position), 80, 130);

        game.Run(5);
        Assert.InRange(Vector3.Distance(atPlayer, eye.Position), 80, 140);

        game.Do(() => rider.joyPawn.Object.Position += Vector3.UnitX);
        game.Run(4);
        Assert.InRange(Vector3.Distance(atPlayer, eye.Position), 0, 3);
    }

    [Fact]
    public void From_above_he_goes_up_the_picture_after_whatever_he_did_before()
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Meadow") { Position = Stroll.OnGround(new(-145, 0, 126)) });
            Keeping.Saddle("PteranodonA", level: 5);
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Main);
        });
        game.Run(2);
        AssertGoesUp();

        game.Player.Hold(Key.Shift, 1.5f);
        Assert.True(game.Do(static () => Game.LocalRider!.joyPawn.isFlying));
        game.Player.Hold(Key.Control, 4);
        Assert.False(game.Do(static () => Game.LocalRider!.joyPawn.isFlying));
        AssertGoesUp();

        game.Player.Press(Key.R);
        game.Run(3);
        Assert.Null(game.Do(static () => Game.CurrentMountedDino));
        AssertGoesUp();

        game.Do(Tell.Nothing);
        game.Run(1);
        game.Player.Press(Key.Space);
        Assert.False(game.Do(static () => Tell.IsSilent)); // there is nothing to strike with

        void AssertGoesUp()
        {
            var from = game.Do(static () => Game.LocalRider!.Object.Position);
            game.Player.Hold(Key.W, 1.2f);
            var way = game.Do(() => Game.LocalRider!.Object.Position - from) with { Y = 0 };
            Assert.InRange(way.Length(), 2, 20);
            Assert.InRange(Numbers.Angle(way, new(1, 0, -1)), 0, 20);
        }
    }

    [Fact]
    public void Who_is_attacked_before_he_says_yes_to_a_new_home_reads_no_refusal_and_sees_his_enemy()
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.A);
            var caught = Keeping.Catch(CharacterDataList.DinosaurIDs.TriceratopsA);
            MainSceneUIManager.Instance!.ShowFromAbove(caught.Object);
            PenManager.Instance!.penUIManager!.MoveDinoManager!.Ask(caught);
        });
        game.Run(1);
        game.Do(static () => Game.LocalRider!.CurrentBattleEntity.SetInCombat(true));
        game.Player.Click("Answers/AcceptButton");
        game.Run(0.2f);
        Assert.Equal((1, ViewNames.Follow, "Triceratops has a new home"), game.Do(() => (HabitatManager.Instance.InhabitantCount, MainSceneUIManager.Instance!.CurrentViewName,
            game.Told)));
    }

    [Fact]
    public void Who_was_shown_something_steers_his_character_from_behind_again_and_finds_it_when_he_looks_from_above()
    {
        using var game = GameHost.InBase();
        game.Run(1);
        game.Do(() => MainSceneUIManager.Instance!.ShowFromAbove(PenManager.Instance!.pen!.Object));
        game.Run(3);
        Assert.Equal(ViewNames.Main, View());

        game.Player.Hold(Key.W, 1);
        Assert.Equal(ViewNames.Follow, View());

        game.Do(() =>
        {
            var escapes = new SceneObject("Escapes");
            MainSceneUIManager.Instance!.ShowFromAbove(escapes);
            Objects.Destroy(escapes); // while the camera is still on its way
        });
        game.Run(1);
        game.Player.Hold(Key.W, 1);
        Assert.Equal(ViewNames.Follow, View());

        game.Do(() => MainSceneUIManager.Instance!.ShowFromAbove(PenManager.Instance!.pen!.Object));
        game.Run(2);
        game.Do(() => Game.LocalRider!.CurrentBattleEntity!.SetInCombat(true));
        game.Run(0.2f);
        Assert.Equal(ViewNames.Follow, View());

        game.Do(() => Game.LocalRider!.CurrentBattleEntity!.SetInCombat(false));
        game.Run(1);
        game.Do(() => MainSceneUIManager.Instance!.ShowFromAbove(PenManager.Instance!.pen!.Object));
        game.Run(2);
        game.Player.Press(Key.Escape);
        game.Run(1);
        game.Player.Press(Key.Q);
        game.Run(3);
        game.Do(() => Assert.InRange(Vector3.Distance(Game.LocalRider!.Object.Position + new Vector3(-56, 88, 54),
            MainSceneUIManager.Instance!.mainCamera!.Object.Position), 0, 3));

        // A page changes nothing, whether he has chosen this view or is only shown something.
        foreach (bool chosen in (ReadOnlySpan<bool>)[true, false])
        {
            game.Do(() =>
            {
                MainSceneUIManager.Instance!.ChangeView(chosen ? ViewNames.Main : ViewNames.Follow);
                MainSceneUIManager.Instance.ShowFromAbove(PenManager.Instance!.pen!.Object);
            });
            game.Run(3);
            var above = game.Do(() => MainSceneUIManager.Instance!.mainCamera!.Object.Position);
            game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex));
            game.Run(2);
            game.Player.Press(Key.Escape);
            game.Run(3);
            Assert.Equal(ViewNames.Main, View());
            Assert.InRange(Vector3.Distance(above, game.Do(() => MainSceneUIManager.Instance!.mainCamera!.Object.Position)), 0, 5);
            game.Player.Hold(Key.W, 1);
            Assert.Equal(chosen ? ViewNames.Main : ViewNames.Follow, View());
        }

        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Main));
        game.Run(1);
        foreach (var look in game.Do(static () => (Action[])[Objects.First<MainViewFocusContainment>()!.GoToTarget, Objects.First<MainViewFocusHabitat>()!.GoToTarget]))
        {
            game.Do(() =>
            {
                Game.LocalRider!.CurrentBattleEntity!.SetInCombat(true);
                Assert.False(UIFramework.Instance!.IsShowingInfo);
                look();
                Assert.True(UIFramework.Instance.IsShowingInfo); // why not
            });
            game.Run(7);
        }

        ViewNames? View() => game.Do(() => MainSceneUIManager.Instance!.CurrentViewName);
    }
}
