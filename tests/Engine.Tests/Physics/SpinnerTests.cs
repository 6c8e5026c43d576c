/*
 * Checks that pushes add up to a spin which turns the object, dies away to exactly zero and has an
 * upper limit, with Time.Scale at 0 throughout.
 */
namespace PexloGames.Tests;

public class SpinnerTests
{
    [Fact]
    public void A_push_to_the_right_turns_it_right_until_it_rests_even_in_a_paused_game()
    {
        using var game = new GameHost();
        var spinner = game.Do(() => Objects.Create<Spinner>());
        game.Do(() =>
        {
            Time.Scale = 0;
            // Ten pushes of 30 make 5, so one adds 0.5; the huge push at the end stops at 25
            // instead.
            for (int i = 0; i < 10; i++) spinner.Push(new(0, 30, 0));
        });
        Assert.Equal(5, spinner.AngularVelocity.Y, 0.01f);

        game.Run(0.1f);
        Assert.True(spinner.Object.Forward.X > 0.3f);
        game.Run(20);
        Assert.Equal(Vector3.Zero, spinner.AngularVelocity);

        spinner.Push(new(0, 1e6f, 0));
        Assert.Equal(25, spinner.AngularVelocity.Y, 0.01f);
    }
}
