/*
 * Checks PositionTweener, a component that moves its own object between two places and can be
 * played either way. Make builds one that is switched off and leads to x = 10; the tests start it
 * with PlayForward or PlayReverse and read the object's position, Factor and Enabled after some
 * time has run.
 */
namespace PexloGames.Tests;

public class TweenerTests
{
    [Fact]
    public void Played_back_from_the_middle_it_goes_on_from_there_also_while_the_game_is_paused()
    {
        using var game = new GameHost();
        var tweener = Make(game);
        int finished = 0;
        game.Do(() =>
        {
            Time.Scale = 0;
            tweener.Finished.Add(() => finished++);
            tweener.PlayForward();
        });
        game.Run(0.5f);
        game.Do(tweener.PlayReverse);
        Assert.Equal(5, tweener.Object.LocalPosition.X, 0.01f);

        game.Run(0.25f);
        Assert.Equal(2.5f, tweener.Object.LocalPosition.X, 0.01f);

        // Only 0.25 s of the way back are left, so 0.3 s bring it to its beginning, where it
        // reports once and switches itself off.
        game.Run(0.3f);
        Assert.Equal((0, 1, false), (tweener.Object.LocalPosition.X, finished, tweener.Enabled));
    }

    [Fact]
    public void Playing_shows_the_present_place_at_once_and_moves_only_while_the_object_is_active()
    {
        using var game = new GameHost();
        var tweener = Make(game);
        game.Do(() => tweener.Object.LocalPosition = new(10, 0, 0));
        game.Run(0.5f);
        Assert.Equal(10, tweener.Object.LocalPosition.X);

        game.Do(tweener.PlayForward);
        // PlayForward writes the place for the present factor at once, without waiting for a
        // frame: x jumps from 10 to 0.
        Assert.Equal(0, tweener.Object.LocalPosition.X);

        game.Run(0.5f);
        game.Do(() => tweener.Object.ActiveSelf = false);
        game.Run(1);
        // The second during which the object was inactive does not count, so the factor is still
        // that of the first half second.
        Assert.Equal(0.5f, tweener.Factor, 0.001f);
    }

    static PositionTweener Make(GameHost game) => game.Do(() =>
    {
        var made = Objects.Create<PositionTweener>();
        // Switched off in the same call that creates it, before an update can start it.
        made.Enabled = false;
        made.to = new(10, 0, 0);
        return made;
    });
}
