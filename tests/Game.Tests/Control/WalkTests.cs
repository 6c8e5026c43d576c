namespace PexloGames.Tests;

/// <summary>A player on foot in the home valley.</summary>
public sealed class WalkTests : IDisposable
{
    readonly GameHost game = GameHost.InBase();
    readonly JoyPawn pawn;

    public WalkTests()
    {
        game.Run(1);
        pawn = game.Do(() => Game.LocalRider!.joyPawn);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void W_walks_away_from_the_camera_and_the_model_faces_there()
    {
        var (from, view) = game.Do(() => (pawn.Object.Position, GameCamera.Instance.Object.Forward with { Y = 0 }));
        game.Player.Hold(Key.W, 2);

        var way = game.Do(() => (pawn.Object.Position - from) with { Y = 0 });
        Assert.InRange(way.Length(), 8, 2 * pawn.MovementProfile.groundMoveSpeed);
        Assert.InRange(Numbers.Angle(way, view), 0, 3);
        Assert.InRange(game.Do(() => Numbers.Angle(pawn.animator.Object.Forward, view)), 0, 5);
    }

    [Fact]
    public void Seen_from_above_up_is_always_the_same_way()
    {
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Main));
        game.Run(1);
        var from = pawn.Object.Position;
        game.Player.Hold(Key.W, 1.5f);
        Assert.InRange(Numbers.Angle((pawn.Object.Position - from) with { Y = 0 }, new(1, 0, -1)), 0, 3);
    }

    [Fact]
    public void The_button_lets_him_sneak_and_run_again()
    {
        foreach (float speed in new[] { pawn.maxSneakSpeed, pawn.MovementProfile.groundMoveSpeed })
        {
            game.Player.Click(game.Do(() => Objects.First<MovestyleUI>()!.button.Object.Path));
            game.Do(() => Input.Set(Key.W, true));
            game.Run(1.5f);
            Assert.Equal(speed, pawn.vel.Length(), 0.1f);
        }
    }

    [Fact]
    public void Just_put_somewhere_he_stands_on_the_ground()
    {
        game.Do(() =>
        {
            var goal = new SceneObject("Goal") { Position = pawn.Object.Position + new Vector3(2, 1.5f, 0) };
            PlayerSpawner.instance!.MovePlayerToPosition(goal);
        });
        game.Frames(3);
        Assert.InRange(game.Do(() => pawn.Object.Position.Y - Terrain.Active!.Object.Position.Y - Terrain.Active.HeightAt(pawn.Object.Position)), 0, 0.1f);
    }

    [Fact]
    public void Whoever_runs_and_is_put_somewhere_does_not_slide_on()
    {
        game.Player.Hold(Key.W, 1);
        var place = game.Do(() => Stroll.OnGround(pawn.Object.Position - 5 * Vector3.UnitX));
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Place") { Position = place }));
        game.Run(1);
        Assert.InRange(game.Do(() => Stroll.Distance(place, pawn.Object.Position)), 0, 0.25f);
    }

    [Fact]
    public void Just_put_somewhere_he_runs_to_what_he_clicks()
    {
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Place") { Position = pawn.Object.Position }));
        game.Frames(5);
        game.Do(() => pawn.SetPath(pawn.Object.Position + new Vector3(-9, 0, -12)));
        game.Run(1.5f);
        Assert.Equal(pawn.MovementProfile.groundMoveSpeed, pawn.vel.Length(), 0.3f);
    }

    [Fact]
    public void Plants_that_he_gathers_are_no_steps()
    {
        game.Do(() =>
        {
            var herb = Objects.All<CraftingResource>().First(plant => plant.Object.Name.StartsWith("Herb"));
            PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Beside") { Position = herb.Object.Position + 4 * Vector3.UnitX });
        });
        game.Run(1);
        game.Player.Press(Key.Space);
        bool goesThere = false;
        float highest = 0;
        for (int i = 0; i < 50; i++)
        {
            game.Run(0.1f);
            goesThere |= pawn.moveMode == MoveMode.Tap;
            highest = MathF.Max(highest,
                game.Do(() => pawn.Object.Position.Y - Terrain.Active!.Object.Position.Y - Terrain.Active.HeightAt(pawn.Object.Position)));
        }
        Assert.True(goesThere);
        Assert.InRange(highest, 0, 0.2f);
    }

    [Fact]
    public void He_stands_while_the_player_reads_a_menu()
    {
        game.Do(() => Input.Set(Key.W, true));
        game.Run(1);
        Assert.True(pawn.IsMoving);
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings));
        game.Run(2);
        Assert.False(pawn.IsMoving);

        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        game.Run(2);
        Assert.True(pawn.IsMoving);
    }

    [Fact]
    public void The_button_goes_on_asking_him_to_sneak_after_a_page()
    {
        var icon = game.Do(() => GameManager.Instance!.movestyleUI.moveStyleIcon);
        bool Pulses()
        {
            HashSet<Colour> seen = [];
            for (int i = 0; i < 5; i++)
            {
                game.Frames(3);
                seen.Add(game.Do(() => icon.Colour));
            }
            return seen.Count > 1;
        }
        game.Do(() => Game.LocalRider!.StartSneakButtonPrompt(static () => true));
        game.Run(0.5f);
        Assert.True(Pulses());

        foreach (var view in new[] { ViewNames.Crafting, ViewNames.Follow })
        {
            game.Do(() => MainSceneUIManager.Instance!.ChangeView(view));
            game.Run(2);
        }
        Assert.True(Pulses());
        game.Do(() => pawn.JoyMovementStyle = MovementStyle.SNEAKING);
        game.Run(0.2f);
        Assert.False(Pulses());
    }

    [Fact]
    public void He_finds_a_way_by_himself_and_then_stands()
    {
        var goal = pawn.Object.Position + new Vector3(-6, 0, -8);
        game.Do(() => pawn.SetPath(goal));
        game.Run(1);
        Assert.True(pawn.IsMoving);
        game.Run(4);
        Assert.InRange(((pawn.Object.Position - goal) with { Y = 0 }).Length(), 0, 0.5f);
        Assert.False(pawn.IsMoving);
    }

    [Fact]
    public void What_hides_him_turns_see_through_and_solid_again()
    {
        var (crate, look) = game.Do(() =>
        {
            var eye = GameCamera.Instance.Object;
            var head = pawn.Object.GetBelow<EntityRigTracking>()!.Get(Point.Head);
            var crate = new SceneObject("Crate") { LocalPosition = Vector3.Lerp(eye.Position, head.Position, 0.5f) };
            crate.Add<BoxCollider>().size = new(0.2f);
            return (crate, crate.Add<MeshRenderer>().Material);
        });
        game.Run(0.5f);
        Assert.True(look.HasKeyword("DITHERING_ON"));
        Assert.InRange(look.Float("_DitherAmount"), 0.43f, 0.48f);

        game.Do(() => crate.Position += new Vector3(0, 50, 0));
        game.Run(0.5f);
        Assert.False(look.HasKeyword("DITHERING_ON"));
        Assert.Equal(0, look.Float("_DitherAmount"));
    }

    [Fact]
    public void Between_two_steps_walking_allocates_nothing()
    {
        game.Do(() =>
        {
            foreach (var animals in Objects.All<ShyGroup>().ToArray()) Objects.Destroy(animals.Object);
            foreach (var camera in Objects.All<Camera>()) camera.Enabled = false; // pictures are measured elsewhere
            Input.Set(Key.W, true);
        });
        game.Run(1);
        int costly = game.Do(() =>
        {
            int count = 0;
            for (int i = 0; i < 60; i++)
            {
                long before = GC.GetAllocatedBytesForCurrentThread();
                GameLoop.RunFrame();
                if (GC.GetAllocatedBytesForCurrentThread() > before) count++;
            }
            return count;
        });
        Assert.InRange(costly, 0, 12); // his steps, and those of who works near by
    }
}
