using System.Runtime;

namespace PexloGames.Tests;

public class SteadyFrameTests
{
    [Fact]
    public void Standing_in_the_base_costs_no_memory()
    {
        using var game = GameHost.InBase(withHerds: true);
        game.Run(20);
        Assert.Equal(0, game.Allocates(SomeFrames));
    }

    [Fact]
    public void Riding_with_pictures_and_a_save_file_costs_no_memory()
    {
        var saves = Directory.CreateTempSubdirectory("steady");
        using (var game = GameHost.InBase(saves: saves.FullName))
        {
            game.Do(() =>
            {
                Pictures.Painter = new IdlePainter();
                var mount = Keeping.Give("Trex");
                mount.SetIsSaddled(true);
                mount.Ride();
            });
            game.Run(3);
            game.Do(() =>
            {
                foreach (var steps in Objects.All<FootstepSounds>()) steps.Enabled = false; // each sound is a new voice
                Input.Set(Key.W, true);
                Input.Set(Key.D, true);
            });
            game.Run(12); // until what is seen for the first time has its place

            var from = game.Do(() => Game.CurrentMountedDino!.Object.Position);
            Assert.Equal(0, game.Allocates(SomeFrames));
            Assert.NotEqual(from, game.Do(() => Game.CurrentMountedDino!.Object.Position));
        }
        saves.Delete(recursive: true);
    }

    [Fact]
    public void The_screens_before_the_game_leave_no_camera_that_draws_the_world_once_more()
    {
        using var game = GameHost.InBase();
        int land = 1 << LayerTable.Index("Terrain");
        game.Do(() => Assert.Same(Camera.Main, Assert.Single(Objects.All<Camera>(), camera => camera.Enabled && (camera.cullingMask & land) != 0)));
    }

    [Fact]
    public void All_that_is_prepared_beside_the_game_can_be_without_it()
    {
        using var game = new GameHost();
        game.Do(() => Preparation.Begin("people/*"));
        game.Frames(1);
        Assert.DoesNotContain(game.Log, entry => entry.Level > LogLevel.Info);
    }

    [Fact]
    public void Not_even_the_first_step_of_a_routine_or_the_first_list_of_a_kind_waits_for_its_code()
    {
        using var game = new GameHost();
        game.Do(() => Preparation.Begin());
        game.Frames(1);
        var steps = Steps();
        long before = JitInfo.GetCompiledMethodCount(currentThread: true);
        steps.MoveNext();
        FillList();
        Assert.Equal(before, JitInfo.GetCompiledMethodCount(currentThread: true));
    }

    static IEnumerator<Wait> Steps()
    {
        yield return Wait.NextFrame;
    }

    static void FillList()
    {
        var marks = new List<Mark>();
        for (int i = 0; i < 5; i++) marks.Add(new Mark(i));
    }

    readonly record struct Mark(float At);

    /// <summary>Fewer than lie between two strokes of the smith, two calls of a bird or two decisions of an animal.</summary>
    static void SomeFrames()
    {
        for (int i = 0; i < 20; i++) GameLoop.RunFrame();
    }
}
