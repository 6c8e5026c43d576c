using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

/// <summary>A player in the saddle, in the real base, taps his mount.</summary>
public sealed class MountWheelTests : IDisposable
{
    readonly GameHost game = GameHost.InBase();

    public MountWheelTests()
    {
        game.Do(() =>
        {
            var granted = Keeping.Give("TriceratopsA");
            ((PlayerDino)granted).SetIsSaddled(true);
            granted.Ride();
        });
        game.Run(3);
    }

    static Dino Mount => Game.LocalRider!.MountedDino!;

    bool IsWheelOpen => game.Do(() => Objects.All<UIContextWheelDinoSerializable>().ToArray().Any(wheel => wheel.Showing && wheel.attachedDino == Mount));

    public void Dispose() => game.Dispose();

    void TapMount()
    {
        var point = game.Do(() => GameCamera.Instance!.Camera.ToScreen(Mount.Object.Position + Vector3.UnitY * 2));
        game.Player.Tap(new(point.X, point.Y));
        game.Run(0.6f);
    }

    [Fact]
    public void A_corpse_in_the_way_does_not_swallow_the_tap()
    {
        var wild = game.Do(() => DinoSpawner.SpawnAIDino(Keeping.Wild(DinosaurIDs.TriceratopsA, level: 3), null,
            Mount.Object.Position + Mount.Object.Forward * 20, Mount.Object.Rotation, worldPositionStays: true, isOwnedByPlayer: false));
        game.Run(0.5f);
        game.Do(() => wild.battleEntity!.ApplyDamage(Mount.battleEntity!, wild.battleEntity.CurrentHealth * 10));
        game.Frames(2);
        Assert.True(game.Player.RunUntil(() => wild.battleEntity!.IsDead && !Mount.battleEntity!.InCombat, 20));
        game.Do(() => wild.Object.Position = Mount.Object.Position - Mount.Object.Forward * 3 + Vector3.UnitY);

        TapMount();
        Assert.True(IsWheelOpen);
    }

    [Fact]
    public void A_click_on_the_open_map_is_none_on_the_mount_behind_it()
    {
        TapMount();
        game.Player.Press(Key.M);
        game.Run(1);
        Assert.False(IsWheelOpen);
        TapMount();
        Assert.False(IsWheelOpen);

        game.Player.Press(Key.M);
        game.Run(1);
        TapMount();
        Assert.True(IsWheelOpen);
    }

    [Fact]
    public void A_waiting_mount_is_clicked_on_its_tail_but_not_in_the_air_above_it()
    {
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
        game.Run(1);
        foreach (bool onTail in new[] { false, true })
        {
            var point = game.Do(() =>
            {
                var eye = GameCamera.Instance!.Object;
                var waiting = Game.LocalRider!.lastMountedDino!;
                waiting.Object.Position = Stroll.OnGround(eye.Position + eye.Forward * 14 + eye.Right * 4);
                waiting.Object.Forward = eye.Right with { Y = 0 };
                var tail = waiting.Object.Get<EntityRigTracking>()!.Get(Point.TailTip).Position;
                return GameCamera.Instance.Camera!.ToScreen(onTail ? tail : tail + Vector3.UnitY * 1.5f);
            });
            game.Player.Tap(new(point.X, point.Y));
            game.Run(0.6f);
            Assert.Equal(onTail, game.Do(() => Objects.All<UIContextWheelDinoSerializable>().ToArray().Any(static wheel => wheel.Showing)));
        }
    }

    [Fact]
    public void Nobody_is_asked_about_a_sale_that_cannot_be()
    {
        TapMount();
        game.Do(() => Objects.All<UIContextWheelDinoSerializable>().ToArray().Single(wheel => wheel.Showing && wheel.attachedDino == Mount).PerformSellHorse());
        Assert.Null(game.Do(() => MainSceneUIManager.Instance!.CurrentPopup));
    }

    [Fact]
    public void The_wheel_closes_when_a_fight_begins()
    {
        TapMount();
        Assert.True(IsWheelOpen);

        game.Do(() => Mount.battleEntity!.SetInCombat(true));
        Assert.False(IsWheelOpen);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void The_wheel_over_a_waiting_mount_closes_when_he_gets_on_or_calls_it_with_a_key_or_it_falls(bool falls, bool isFar)
    {
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
        var waiting = game.Do(() => Game.LocalRider!.lastMountedDino!);
        if (isFar) game.Do(() => waiting.Object.Position = Stroll.OnGround(waiting.Object.Position + 22 * waiting.Object.Forward));
        game.Do(() => waiting.Object.GetBelow<ContextWheelInteractable>()!.OnInteraction());
        game.Run(0.6f);
        bool IsOpen() => Objects.All<UIContextWheelDinoSerializable>().ToArray().Any(wheel => wheel.Showing);
        Assert.True(game.Do(IsOpen));

        if (falls) game.Do(() => waiting.battleEntity!.ApplyDamage(waiting.battleEntity, 1e6f));
        else game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(() => waiting.Dead || Game.LocalRider is { MountedDino: not null } or { followingDino: not null }, 5));
        game.Frames(2);
        Assert.False(game.Do(IsOpen));
        if (!falls) return;

        game.Do(() => waiting.Object.GetBelow<ContextWheelInteractable>()!.OnInteraction());
        Assert.False(game.Do(IsOpen));
    }

    [Fact]
    public void A_wheel_does_not_open_over_a_page_that_came_first()
    {
        game.Do(static () =>
        {
            Mount.Object.GetBelow<ContextWheelInteractable>()!.OnInteraction();
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings);
        });
        game.Run(0.6f);
        Assert.False(IsWheelOpen);
    }

    [Fact]
    public void The_wheel_closes_when_he_becomes_a_rider_again_with_a_key()
    {
        game.Do(static () => Game.LocalRider!.BecomeDinoInstant(Mount));
        game.Run(1);
        TapMount();
        Assert.True(IsWheelOpen);

        game.Player.Press(Key.R);
        game.Run(0.1f);
        Assert.Equal((false, false), (IsWheelOpen, game.Do(static () => Game.LocalRider!.PlayingAsDino)));
    }

    [Fact]
    public void On_foot_it_keeps_off_the_buttons_in_the_corner_and_closes_when_he_walks_away()
    {
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
        game.Run(2);
        game.Do(() =>
        {
            var eye = GameCamera.Instance!.Object;
            var waiting = Game.LocalRider!.lastMountedDino!;
            waiting.Object.Position = eye.Position + eye.Forward * 12 + eye.Right * 14;
            waiting.Object.GetBelow<ContextWheelInteractable>()!.OnInteraction();

            var offer = Interface.AddChild(Objects.Named("Common/Offers")!, Assets.Template("ui/Badge")!); // so high that there is no room above or below it
            (offer.Get<Widget>()!.width, offer.Get<Widget>()!.height) = (96, 300);
            offer.Get<Widget>()!.PutAt(new Vector2(592, -30));
            offer.Add<StaysUncovered>();
        });
        game.Run(1);
        var wheel = game.Do(() => Objects.All<UIContextWheelDinoSerializable>().ToArray().Single(wheel => wheel.Showing));
        game.Do(() =>
        {
            List<Rect> parts = [];
            StaysUncovered.Collect(parts, except: wheel.Object.GetAbove<UIFollowHide>());
            Assert.All(wheel.activeButtons, button => Assert.True(FreePlace.IsFree(FreePlace.Around(button.button.Object.Position, new(58, 58)), parts,
                new(-10000, -10000, 20000, 20000))));
        });

        game.Player.Hold(Key.S, 2); // on the left is a fence
        Assert.False(wheel.Showing);
    }
}
