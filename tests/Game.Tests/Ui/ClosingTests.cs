namespace PexloGames.Tests;

/// <summary>Pages also close by themselves, so anything may be pressed while one comes or goes.</summary>
public class ClosingTests
{
    static MainSceneUIManager Ui => MainSceneUIManager.Instance!;

    static ViewNames[] Pages => [.. Ui.views.Where(static view => view.Value is MenuView).Select(static view => view.Key)];

    [Fact]
    public void Whoever_reaches_for_the_cross_as_a_page_closes_does_not_open_it_again()
    {
        using var game = GameHost.InBase();
        game.Run(1);
        foreach (var page in game.Do(() => Pages))
            foreach (string way in (ReadOnlySpan<string>)["cross", "Escape"])
            {
                game.Do(() => Ui.ChangeView(page));
                game.Run(0.8f);
                var cross = game.Do(() => Objects.Named("Menu/Top/Close")!);
                var at = game.Do(() => cross.GetAbove<Interface>()!.ToScreen(cross.Position));
                if (way == "cross") game.Player.Touch(at, true);
                game.Do(() => Ui.ChangeView(ViewNames.Follow));
                if (way == "cross") game.Player.Touch(at, false);
                else game.Player.Press(Key.Escape);
                game.Run(0.3f);
                Assert.Equal((page, way, ViewNames.Follow), (page, way, game.Do(() => Ui.CurrentViewName)));
            }
    }

    [Theory]
    [InlineData(0.05f)]
    [InlineData(0.2f)]
    [InlineData(0.4f)]
    public void A_page_that_opens_from_the_world_goes_with_Escape_before_its_cross_has_come(float later)
    {
        using var game = GameHost.InBase();
        game.Run(1);
        game.Do(static () => Ui.ChangeView(ViewNames.MenuShop));
        game.Run(later);
        game.Player.Press(Key.Escape);
        game.Run(1);
        Assert.Equal(ViewNames.Follow, game.Do(static () => Ui.CurrentViewName));
    }

    [Fact]
    public void Whoever_presses_twice_to_leave_the_map_does_not_open_the_settings()
    {
        using var game = GameHost.InBase();
        game.Run(1);
        game.Do(static () => Objects.First<MapUpdater>()!.ToggleMap());
        for (int i = 0; i < 2; i++)
        {
            game.Run(0.3f);
            game.Player.Press(Key.Escape);
        }
        game.Run(0.3f);
        Assert.Equal((false, ViewNames.Follow), game.Do(static () => (MapUpdater.IsOpen, Ui.CurrentViewName!.Value)));
    }

    [Fact]
    public void A_page_is_whole_at_whatever_moment_it_opens_again()
    {
        using var game = GameHost.InBase();
        game.Run(1);
        foreach (var page in game.Do(() => Pages))
        {
            game.Do(() => Ui.ChangeView(page));
            game.Run(1);
            var whole = game.Do(() => SeenOn(page));
            foreach (var (other, frames) in (ReadOnlySpan<(ViewNames, int)>)[(ViewNames.Follow, 1), (ViewNames.Follow, 12), (ViewNames.Crafting, 18)])
            {
                game.Do(() => Ui.ChangeView(other));
                game.Frames(frames);
                game.Do(() => Ui.ChangeView(page));
                game.Run(1);
                Assert.Equal((page, other, frames, ""), (page, other, frames, string.Join(", ", whole.Except(game.Do(() => SeenOn(page))).Take(3))));
            }
        }
    }

    /// <summary>All that can be seen of a page, by its path.</summary>
    static HashSet<string> SeenOn(ViewNames page)
    {
        HashSet<string> seen = [];
        foreach (var group in Ui.GetView(page)!.uiParents) Look(group.Object);
        return seen;

        void Look(SceneObject thing)
        {
            if (!thing.IsActive || thing.Get<Widget>() is { alpha: < 0.01f }) return;
            if (thing.Get<Widget>() is not null) seen.Add(thing.Path);
            foreach (var child in thing.Children) Look(child);
        }
    }
}
