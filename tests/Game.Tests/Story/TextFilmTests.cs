namespace PexloGames.Tests;

/// <summary>A film whose pages the player turns, in the real base.</summary>
public class TextFilmTests
{
    [Fact]
    public void It_ends_behind_the_black_when_the_last_page_is_turned()
    {
        using var game = GameHost.InBase();
        game.Run(1);
        int ended = 0;
        var title = game.Do(() =>
        {
            var film = Inactive<TimelineCutscene>("Film", null);
            film.virtualCamera = film.Object.Add<VirtualCamera>();
            film.cutSceneWithText = true;
            film.CutsceneFinished.Add(() => ended++);
            CutsceneSkipper.Instance!.ShowForCutscene(film);
            film.PlayCutscene();

            var pages = Inactive<CutsceneTitleUIParent>("Pages", UIFramework.Instance!.uiRoot);
            pages.pages = [.. Enumerable.Range(0, 3).Select(i => new SceneObject($"Page {i}"))];
            foreach (var page in pages.pages) page.SetParent(pages.Object);
            pages.nextText = Inactive<Label>("Forward", pages.Object);
            var black = Inactive<AlphaTweener>("Black", pages.Object);
            (black.from, black.duration) = (0, 0.3f);
            pages.BlackOutGroup = black.Object;
            pages.Object.ActiveSelf = true;
            return pages;
        });
        game.Frames(2);
        string Shown() => game.Do(() => $"{title.pages.Single(page => page.ActiveSelf).Name} {title.nextText!.text}");

        Assert.Equal("Page 0 Next", Shown());
        foreach (var (turn, shown) in new (Action, string)[] { (title.BackPage, "Page 0 Next"), (title.NextPage, "Page 1 Next"),
            (title.NextPage, "Page 2 Begin"), (title.BackPage, "Page 1 Next"), (title.NextPage, "Page 2 Begin") })
        {
            game.Do(turn);
            game.Frames(1);
            Assert.Equal(shown, Shown());
        }
        Assert.Equal((0, ViewNames.Cutscene), (ended, game.Do(() => MainSceneUIManager.Instance!.CurrentViewName)));

        game.Do(title.NextPage);
        game.Run(0.5f);
        Assert.Equal((1, ViewNames.Follow, true), (ended, game.Do(() => MainSceneUIManager.Instance!.CurrentViewName), title.IsAlive));
        game.Run(1.5f);
        Assert.False(title.IsAlive);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void It_gives_way_to_a_defeat_and_does_not_return_the_view_before_that_is_over(bool hasPages)
    {
        using var game = GameHost.InBase();
        StorySteps.Ride(game, "TriceratopsA");
        var film = game.Do(() =>
        {
            var film = Objects.Named("Quests/Knocking egg")!.GetBelow<TimelineCutscene>(alsoInactive: true)!;
            film.cutSceneWithText = hasPages;
            film.PlayCutscene();
            return film;
        });
        game.Run(1);
        game.Do(static () => Game.LocalDinoBattleEntity!.ApplyDamage(Game.LocalDinoBattleEntity, 1e6f));
        game.Frames(2);
        Assert.False(film.Object.IsActive);
        game.Run(5);
        Assert.True(game.Do(static () => PlayerScreen.IsFilmRunning));
        Assert.True(game.Player.RunUntil(static () => PlayerScreen.IsPlayerInWorld, 10));
    }

    static T Inactive<T>(string name, SceneObject? under) where T : Component, new()
    {
        var thing = new SceneObject(name) { ActiveSelf = false };
        thing.SetParent(under);
        return thing.Add<T>();
    }
}
