using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

public class CrowdTests
{
    static readonly Rect screen = new(0, 0, 400, 200);

    /// <summary>A sign of 100 by 20 at the left edge, and something as large that is in its way.</summary>
    [Theory]
    [InlineData(100, 140, 0, 0f)]
    [InlineData(100, 120, 0, 0f)] // they only touch
    [InlineData(100, 110, 0, -10f)]
    [InlineData(100, 90, 0, 10f)]
    [InlineData(100, 101, 21, 21f)] // it stays on the side that it has chosen
    [InlineData(100, 115, 35, 35f)] // even if the other is much nearer
    [InlineData(190, 50, 0, -10f)] // back onto the screen
    [InlineData(178, 170, 0, -28f)] // above there is no room
    public void A_sign_takes_the_shortest_way_to_a_free_place(float height, float otherHeight, float before, float lift) =>
        Assert.Equal(lift, FreePlace.Lift(new(0, height, 100, 20), [new(50, otherHeight, 100, 20)], screen, before));

    /// <summary>The same sign in the middle, under something as wide that hangs 10 lower.</summary>
    [Theory]
    [InlineData(0, 0, 0, -10)]
    [InlineData(-100, 0, -100, 0)] // it stays where it went before
    [InlineData(-60, 0, 0, -10)] // which is not free any more
    public void A_hint_goes_in_any_direction(float before, float beforeUp, float aside, float up) =>
        Assert.Equal(new Vector2(aside, up), FreePlace.Aside(new(150, 100, 100, 20), [new(150, 110, 100, 80)], screen, new(before, beforeUp)));

    [Fact]
    public void A_hint_stays_beside_the_button_it_speaks_of_when_another_one_hangs_below_that() =>
        Assert.Equal(new Vector2(-40, 0), FreePlace.Aside(new(290, 120, 100, 20), [new(350, 110, 40, 40), new(350, 160, 40, 30)], screen, default, new Rect(350, 160, 40, 30)));

    [Fact]
    public void On_a_full_screen_there_is_no_place() => Assert.Null(FreePlace.Lift(new(0, 100, 100, 20), [screen], screen));

    [Fact]
    public void The_signs_of_a_herd_lie_neither_on_each_other_nor_on_the_purse_and_the_nearest_shows()
    {
        using var ui = new InterfaceHost("""
            "Overlays": { "OverlayCrowd": {} }, "Purse": { "size": [300, 40], "top": 10, "StaysUncovered": {} }
            """, files: ("templates/Sign", """{ "size": [170, 58], "UIFollowDistance": { "makesRoom": true }, "children": { "Face": { "sprite": "glass" } } }"""));
        var signs = ui.Game.Do(() =>
        {
            LocalPlayer.Enter();
            GameCamera.Instance.OverlayDrawDistance = 300;
            Vector3[] places = [new(0, 1, 4), .. Enumerable.Range(0, 8).Select(i => new Vector3(0.1f * i, 0, 30 + i))]; // the first towers out of the picture
            return places.Select(place => MainSceneUIManager.Instance!.uiOverlayDisplayer!
                .SpawnUIOverlayForTransform(new SceneObject("Animal") { LocalPosition = place }, Assets.Template("Sign")!, ui.Find("Overlays"), 2)).ToArray();
        });
        ui.Game.Run(2);

        var shown = ui.Game.Do(() => signs.Where(sign => sign.IsVisible && sign.Object.Get<Widget>()!.alpha > 0).Select(sign => sign.Object).ToArray());
        Assert.Equal([signs[0].Object, signs[1].Object], shown[..2]);
        Assert.InRange(shown.Length, 4, signs.Length - 1);

        Rect[] places = ui.Game.Do(() => shown.Append(ui.Find("Purse")).Select(one => FreePlace.Around(one.Position, one.Get<Widget>()!.Size - Vector2.One))
            .ToArray());
        Assert.All(places, place => Assert.Single(places, other => place.Within(other) is { Width: > 0, Height: > 0 }));
        Assert.All(places, place => Assert.True(place.Max.Y <= Interface.UsualHeight / 2));
    }

    [Fact]
    public void What_is_written_around_a_button_stays_free_too()
    {
        using var ui = new InterfaceHost("""
            "Spell": { "size": 60, "StaysUncovered": {}, "children": {
                "Name": { "sprite": "glass", "size": [80, 20], "y": 45 }, "Key": { "sprite": "glass", "size": [20, 16], "y": -30 },
                "Gone": { "sprite": "glass", "size": 300, "alpha": 0 }, "Off": { "sprite": "glass", "size": 300, "active": false } } }
            """);
        List<Rect> taken = [];
        ui.Do(() => StaysUncovered.Collect(taken));

        var free = Assert.Single(taken);
        Assert.Equal((92, 105), (free.Width, free.Height)); // 6 on each side
    }

    [Fact]
    public void Short_names_of_two_houses_side_by_side_leave_each_other_alone()
    {
        using var ui = new InterfaceHost(""" "Overlays": { "OverlayCrowd": {} } """, files: ("templates/Sign", """
            { "size": [200, 30], "PlayerNameOverlay": {}, "UIFollowDistance": { "makesRoom": true, "hidesBeforePlayer": true }, "children": { "NameLabel": { "text": "Inn" } } }
            """));
        var signs = ui.Game.Do(() =>
        {
            LocalPlayer.Enter();
            GameCamera.Instance.OverlayDrawDistance = 300;
            return new[] { -2f, 2f }.Select(aside => MainSceneUIManager.Instance!.uiOverlayDisplayer!
                .SpawnUIOverlayForTransform(new SceneObject("House") { LocalPosition = new(aside, 0, 30) }, Assets.Template("Sign")!, ui.Find("Overlays"), 2)).ToArray();
        });
        ui.Game.Run(2);

        Assert.All(signs, sign => Assert.Equal((1, default), (sign.Object.Get<Widget>()!.alpha, sign.Aside)));
    }

    [Fact]
    public void The_name_of_a_building_stands_on_no_house_before_it()
    {
        using var ui = new InterfaceHost(""" "Overlays": { "OverlayCrowd": {} } """, files: [("templates/Sign", """
            { "size": [200, 30], "PlayerNameOverlay": {}, "UIFollowDistance": { "makesRoom": true, "hidesBeforePlayer": true }, "children": { "NameLabel": { "text": "Inn" } } }
            """), ("templates/Wall", """{ "layer": "Obstacle", "BoxCollider": {} }""")]);
        var sign = ui.Game.Do(() =>
        {
            LocalPlayer.Enter();
            GameCamera.Instance.OverlayDrawDistance = 300;
            var inn = Stand(30, new(8, 9, 8));
            var name = new SceneObject("Name") { Position = inn.Object.Position + Vector3.UnitY * 2 };
            name.SetParent(inn.Object);
            return MainSceneUIManager.Instance!.uiOverlayDisplayer!.SpawnUIOverlayForTransform(name, Assets.Template("Sign")!, ui.Find("Overlays"), 0).Object.Get<Widget>()!;
        });
        ui.Game.Run(1);
        Assert.Equal(1, sign.alpha);

        var before = ui.Game.Do(() => Stand(15, new(60, 9, 1))); // a long fence
        ui.Game.Run(1);
        Assert.Equal(1, sign.alpha);

        ui.Do(() => before.size = new(8, 9, 8));
        ui.Game.Run(1);
        Assert.Equal(0, sign.alpha);

        static BoxCollider Stand(float ahead, Vector3 size)
        {
            var box = Objects.Copy(Assets.Template("Wall")!).Get<BoxCollider>()!;
            box.Object.Position = new(0, 0, ahead);
            box.size = size;
            return box;
        }
    }

    [Fact]
    public void In_a_fight_of_several_only_the_target_says_all_about_itself_and_what_flies_up_covers_nothing()
    {
        using var game = GameHost.InBase();
        var wild = game.Do(static () =>
        {
            var rider = Game.LocalRider!;
            var mount = DinoSpawner.SpawnAIDino(Keeping.Wild(DinosaurIDs.StegosaurusA, 20), null, rider.Object.Position, Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false);
            mount.Owner = rider;
            rider.MountInstant(mount);
            var me = mount.Object;
            return Enumerable.Range(0, 3).Select(i => DinoSpawner.SpawnAIDino(Keeping.Wild(DinosaurIDs.TriceratopsA, 20), null, me.Position + me.Forward * (9 + i) + me.Right * (i - 1),
                Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false).battleEntity!).ToArray();
        });
        game.Run(1);
        game.Player.Press(Key.Space);
        game.Do(() =>
        {
            foreach (var one in wild) one.SetInCombat(true);
        });
        Assert.True(game.Player.RunUntil(() => wild.Count(static one => one.Overlay.IsBrief) == 2, 15));
        Assert.Equal(game.Do(static () => Game.LocalRider!.riderTargettingController.currentTargettable!.Object), wild.Single(static one => !one.Overlay.IsBrief).Object);

        game.Do(() =>
        {
            foreach (var one in wild) one.UpdateCurrentHealth(one.CurrentHealth - 20);
        });
        game.Run(1);
        Rect[] places = game.Do(static () => Objects.All<Label>().Where(static label => label is { Object.Name: "FloatingLabel", text: "-20" })
            .Select(static label => FreePlace.Around(label.Object.Position, label.WrittenSize * label.Object.LocalScale.X)).ToArray());
        Assert.Equal(3, places.Length);
        Assert.All(places, place => Assert.Single(places, other => place.Within(other) is { Width: > 0, Height: > 0 }));
    }

    [Fact]
    public void Two_who_are_stunned_side_by_side_are_both_read_even_while_the_letters_swell()
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            var me = Game.LocalRider!.riderAnim.Object;
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
                DinoSpawner.SpawnAIDino(Keeping.Wild(DinosaurIDs.TriceratopsA, 20), null, me.Position + me.Forward * 18 + me.Right * (2.8f * side), Quaternion.Identity,
                    worldPositionStays: true, isOwnedByPlayer: false);
        });
        game.Run(1);
        game.Do(static () =>
        {
            foreach (var one in Objects.All<Dino>().ToArray()) one.battleEntity!.ApplyBuff(Buff.Stun, 3);
        });
        game.Run(0.2f);
        Rect[] places = game.Do(static () => Objects.All<Label>().Where(static label => label is { Object.Name: "FloatingLabel", text: "STUNNED" })
            .Select(static label => FreePlace.Around(label.Object.Position, label.WrittenSize * label.Object.LocalScale.X)).ToArray());
        Assert.Equal(2, places.Length);
        Assert.False(places[0].Within(places[1]) is { Width: > 0, Height: > 0 }, $"{places[0].Centre} {places[0].Size} {places[1].Centre}");
    }
}
