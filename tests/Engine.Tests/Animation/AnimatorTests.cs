/*
 * Tests the animator with the small creature from Beast, whose clips and states write lines into a
 * diary. Each test changes parameters inside game.Do, lets time pass with Run (seconds) or Frames,
 * and then compares the diary or the animator's state. The expected lines and times follow from
 * the clips and the controller in Beast, so a change there has to be carried over to here.
 */
namespace PexloGames.Tests;

public class AnimatorTests
{
    readonly GameHost game = new(texts: Beast.Texts);
    readonly Animator beast;
    readonly List<string> diary;

    public AnimatorTests() => (beast, diary) = game.Do(Beast.Create);

    /// <summary>
    /// Reading empties the diary, so each comparison sees only what was written since the one
    /// before.
    /// </summary>
    string Told
    {
        get
        {
            string all = string.Join(", ", diary);
            diary.Clear();
            return all;
        }
    }

    /// <summary>
    /// Walk lasts one second and has steps at 0.5 and 1. In 2.01 seconds at speed 1 they fall at
    /// 0.5, 1, 1.5 and 2; at 7.3 the clip advances 14.67 seconds, which makes 14 * 2 + 1 = 29.
    /// Backwards there are 5, because the step at the clip's end is also passed right at the start.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 4)]
    [InlineData(0.5f, 1, 2)]
    [InlineData(1, 0.5f, 2)]
    [InlineData(7.3f, 1, 29)]
    [InlineData(-1, 1, 5)]
    [InlineData(1, 0, 0)]
    public void Each_step_is_heard_once_at_any_speed_and_where_the_loop_begins_anew(float speed, float timeScale, int steps)
    {
        game.Do(() => (beast.speed, Time.Scale) = (speed, timeScale));
        game.Run(2.01f);
        Assert.Equal(steps, diary.Count(line => line == "step"));
    }

    [Fact]
    public void Every_state_that_was_entered_is_left_however_it_ends()
    {
        game.Frames(1);
        Assert.Equal("enter Walk", Told);

        game.Do(() => beast.SetTrigger("Bite"));
        game.Run(1);
        // A blend reports the new state when it begins and the old one when it is over, so "enter"
        // comes before "exit".
        Assert.Equal("enter Bite, exit Walk, bite 3, enter Walk, exit Bite, step", Told);

        game.Do(() => beast.SetTrigger("Bite"));
        // Longer than the blend of 0.1 but shorter than the 0.25 at which the bite lands, so "bite
        // 3" must be missing from the next list.
        game.Run(0.12f);
        game.Do(() => beast.SetTrigger("Hit"));
        game.Run(0.2f);
        Assert.Equal("enter Bite, exit Walk, enter Hit, ouch, exit Bite", Told);

        game.Do(() => beast.Play("Bite"));
        game.Frames(1);
        // Play does not blend, so here the old state is left before the new one is entered.
        Assert.Equal("exit Hit, enter Bite", Told);

        game.Do(() => beast.Enabled = false);
        Assert.Equal("disabled", Told);

        game.Do(() => beast.Enabled = true);
        game.Frames(1);
        Assert.Equal("enter Walk", Told);

        game.Do(() => Objects.Destroy(beast.Object));
        game.Frames(1);
        Assert.Equal("disabled", Told);
    }

    [Fact]
    public void What_someone_waits_for_comes_even_when_its_clip_is_cut_short()
    {
        game.Frames(1);
        game.Do(() => beast.SetTrigger("Mount"));
        game.Run(2);
        Assert.Contains("mounted", Told);

        game.Do(() => beast.SetTrigger("Mount"));
        // The event lies at the end of the clip, at 1 second, and Hit interrupts long before that.
        // It still arrives because the controller lists Mounted under certainEvents.
        game.Run(0.3f);
        game.Do(() => beast.SetTrigger("Hit"));
        game.Run(0.3f);
        Assert.Contains("mounted", Told);
    }

    [Fact]
    public void A_missing_parameter_changes_nothing_and_is_told_once()
    {
        game.Do(() =>
        {
            for (int i = 0; i < 3; i++) beast.SetFloat("velx", 4);
            // The controller has "velY" but neither "velx" nor "VELY". An unknown number reads as
            // 0 even after it was set.
            Assert.Equal(0, beast.GetFloat("velx"));
            Assert.False(beast.HasParameter("VELY"));

            beast.SetBool("Flying", true);
            Assert.Equal((true, false), (beast.GetBool("Flying"), beast.GetBool("flying")));
        });
        Assert.Single(game.Log, entry => entry.Text.Contains("'velx'"));
    }

    [Fact]
    public void A_trigger_is_set_until_it_is_answered_or_taken_back()
    {
        game.Do(() => beast.SetTrigger("Hit"));
        Assert.True(game.Do(() => beast.GetBool("Hit")));
        // Taken back before a frame has passed, so the animator never sees it and only Walk is
        // entered.
        game.Do(() => beast.SetBool("Hit", false));
        game.Frames(2);
        Assert.Equal("enter Walk", Told);

        game.Do(() => beast.SetTrigger("Hit"));
        game.Frames(1);
        Assert.False(game.Do(() => beast.GetBool("Hit")));
    }

    [Fact]
    public void During_a_blend_the_old_state_is_the_current_one()
    {
        game.Do(() => beast.SetTrigger("Bite"));
        // Three frames are about 0.05 seconds, half of the blend. The controller asks for the clip
        // "* Bite", which finds "Beast Bite".
        game.Frames(3);
        Assert.Equal(("Walk", "Bite", "Beast Bite"), game.Do(() => (beast.State.Name, beast.NextState!.Value.Name, beast.NextState.Value.Clip!.Name)));

        game.Run(0.1f);
        Assert.Equal(("Bite", false), game.Do(() => (beast.State.Name, beast.IsInTransition)));
    }

    [Fact]
    public void Switched_on_again_it_begins_anew_before_anything_beside_it_is_enabled()
    {
        game.Do(() =>
        {
            beast.SetBool("Dead", true);
            beast.Object.Add<Keeper>();
        });
        game.Run(1);
        Assert.Equal("Dead", game.Do(() => beast.State.Name));

        game.Do(() => beast.Object.ActiveSelf = false);
        game.Do(() => beast.Object.ActiveSelf = true);
        // Dead is back at its initial value, but the flag that Keeper sets while it is enabled
        // remains. If the animator were reset after its neighbours, that flag would be lost too.
        Assert.Equal(("Walk", false, true), game.Do(() => (beast.State.Name, beast.GetBool("Dead"), beast.GetBool("flying"))));
    }

    [Fact]
    public void A_curve_of_the_clip_sets_the_parameter_of_its_name()
    {
        game.Do(() => beast.Play("Bite"));
        game.Run(0.2f);
        // The curve stays at 0 until 0.25 and reaches 1 at 0.5, so it is read once before the rise
        // and once during it.
        Assert.Equal(0, game.Do(() => beast.GetFloat("LiftOff")));
        game.Run(0.25f);
        Assert.InRange(game.Do(() => beast.GetFloat("LiftOff")), 0.1f, 1);
    }

    [Fact]
    public void The_steps_carry_the_character_unless_someone_else_does()
    {
        game.Do(() => beast.movesByClips = true);
        game.Run(1);
        // Walk covers 2 metres in its one second, compared here to one decimal.
        Assert.Equal(2, game.Do(() => beast.Object.Position.Z), 1);

        float heard = 0;
        game.Do(() =>
        {
            beast.movesByClips = false;
            beast.Object.Position = Vector3.Zero;
        });
        game.Do(() => beast.Moved.Add(animator => heard += animator.DeltaPosition.Z));
        game.Run(1);
        // The distance heard may differ by up to 0.1, but the object itself must not have moved at
        // all.
        Assert.Equal((2, 0), (heard, game.Do(() => beast.Object.Position.Z)), (a, b) => MathF.Abs(a.Item1 - b.Item1) < 0.1f && a.Item2 == b.Item2);
    }

    sealed class Keeper : Component
    {
        protected override void OnEnabled() => Object.Get<Animator>()!.SetBool("flying", true);
    }
}
