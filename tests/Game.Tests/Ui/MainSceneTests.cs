using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

public class MainSceneTests
{
    [Fact]
    public void Menus_open_from_the_game_lead_to_each_other_and_back()
    {
        using var game = GameHost.InBase();
        game.Run(1);

        game.Player.Click("Screen/Common/Ways/Settings");
        game.Run(1);
        Assert.Equal(("Settings", true, false), Seen("SettingsPage"));
        Assert.False(game.Do(() => GameCamera.Instance.Camera.Enabled)); // nobody sees the world

        game.Player.Click("Screen/Menu/Side/Buttons/DinoIndex");
        game.Run(1);
        Assert.Equal(("Dino index", true, false), Seen("DinoIndexPage"));

        game.Player.Press(Key.Escape);
        game.Run(1);
        Assert.Equal(("Dino index", false, true), Seen("DinoIndexPage"));
        Assert.True(game.Do(() => GameCamera.Instance.Camera.Enabled));

        (string Title, bool IsOpen, bool HudShows) Seen(string page) => game.Do(() =>
            (Objects.Named("Screen")!.Find("Menu/Top/Title")!.Get<Label>()!.text, Objects.Named($"Screen/Pages/{page}/Place") is not null,
                Objects.Named("Screen/Common/Ways/Settings") is not null));
    }

    [Theory]
    [InlineData("Common/Ways/Bag"), InlineData("Common/Ways/Story")]
    [InlineData("Menu/Side/Buttons/Crafting", ViewNames.Settings), InlineData("Menu/Side/Buttons/Story", ViewNames.Settings)]
    [InlineData("Menu/Side/Buttons/Crafting", ViewNames.Crafting, "")] // it was open when the enemy came
    public void What_needs_peace_opens_in_no_way_during_a_fight(string button, ViewNames open = ViewNames.Follow, string told = "Can't do that in combat!")
    {
        using var game = GameHost.InBase();
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(open));
        game.Run(1);
        game.Do(static () => Game.LocalRider!.CurrentBattleEntity.SetInCombat(true));
        game.Player.Click(button);
        Assert.Equal((open, told),
            game.Do(() => (MainSceneUIManager.Instance!.CurrentViewName, game.Told)));
    }

    [Theory]
    [InlineData(ViewNames.DinoIndex, "Saddle made", 1)]
    [InlineData(ViewNames.DinoIndex, "Your Triceratops is on its way back to its habitat, and somebody is waiting there to talk to you", 1)] // in two lines
    [InlineData(ViewNames.Crafting, "Researched: Much Stronger Canisters for the Largest. Look under Crafting", 0)]
    public void A_message_over_a_page_is_written_neither_across_its_title_nor_its_counters(ViewNames page, string message, float title)
    {
        using var game = GameHost.InBase();
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(page));
        game.Run(1);
        game.Do(() => UIFramework.Instance!.ShowInfo(message));
        game.Run(1);
        Assert.Equal(title, Title());
        Assert.True(game.Do(() => Objects.Named("Note/Plate")!.Get<Widget>()!.WorldCorners[2].X < Objects.Named("Menu/Top/Gold")!.Get<Widget>()!.WorldCorners[0].X));
        game.Run(6);
        Assert.Equal(1, Title());

        float Title() => game.Do(() => Objects.First<MenuUIParent>()!.headerLabel.alpha);
    }

    [Theory]
    [InlineData(ViewNames.Main)]
    [InlineData(ViewNames.Follow)]
    public void Whoever_closes_the_menu_sees_the_world_as_before(ViewNames world)
    {
        using var game = GameHost.InBase();
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(world));
        game.Run(1);
        foreach (string button in (ReadOnlySpan<string>)["Common/Ways/Bag", "Menu/Side/Buttons/Settings", "Menu/Top/Close"])
        {
            game.Player.Click(button);
            game.Run(1);
        }
        Assert.Equal(world, game.Do(() => MainSceneUIManager.Instance!.CurrentViewName));
    }

    [Theory]
    [InlineData("map")]
    [InlineData("chat")]
    [InlineData("rank")]
    public void Escape_closes_what_lies_over_the_game_before_it_opens_the_menu(string what)
    {
        using var game = GameHost.InBase();
        game.Run(1);
        if (what == "map") game.Player.Press(Key.M);
        else game.Do(what == "chat" ? () => Objects.First<ChatUI>()!.Show() : ShowRankUp);
        game.Run(4);
        Assert.Equal((true, ViewNames.Follow), Seen(game));

        game.Player.Press(Key.Escape);
        game.Run(1);
        Assert.Equal((false, ViewNames.Follow), Seen(game));

        game.Player.Press(Key.Escape);
        Assert.Equal((false, ViewNames.Settings), Seen(game));
    }

    [Fact]
    public void Keys_leave_a_menu_alone_while_a_popup_lies_over_it()
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            var record = (PlayerDino)HabitatManager.Instance.AddDino(Keeping.Kind(DinosaurIDs.TriceratopsA), 1).dinoBlueprint!;
            record.SetIsSaddled(true);
            MainSceneUIManager.Instance!.ShowDino(record);
            MainSceneUIManager.Instance.ChangeView(ViewNames.DinoIndex);
        });
        game.Run(1);
        game.Do(ShowRankUp);
        game.Run(1);

        game.Player.Press(Key.Escape); // its button has not come yet
        game.Player.Press(Key.R); // would ride the dinosaur on the page
        game.Run(3);
        Assert.Equal((true, ViewNames.DinoIndex), Seen(game));

        game.Player.Press(Key.Enter);
        Assert.Equal((false, ViewNames.DinoIndex), Seen(game));
    }

    /// <summary>The key that takes the card also strikes, and the button comes after three seconds.</summary>
    [Theory]
    [InlineData(new[] { 2f }, true)]
    [InlineData(new[] { 0.5f, 1, 1.5f, 2, 2.5f, 3, 3.5f }, false)]
    public void A_new_rank_goes_with_one_press_but_not_with_those_of_a_fight(float[] presses, bool isTaken)
    {
        using var game = GameHost.InBase();
        game.Run(1);
        game.Do(ShowRankUp);
        float passed = 0;
        foreach (float at in presses)
        {
            game.Run(at - passed);
            game.Player.Press(Key.Space);
            passed = at;
        }
        game.Run(4.2f - passed);
        Assert.Equal(!isTaken, Seen(game).IsCovered);

        game.Run(1);
        game.Player.Press(Key.Space);
        Assert.False(Seen(game).IsCovered);
    }

    static void ShowRankUp() => Interface.AddChild(UIFramework.Instance!.uiRoot, Assets.Template("economy/RankUpPopup")!).Get<RankUpPopup>()!
        .DisplayRankUp(new RankUpData(5, Assets.Load<RankUpRewardsList>("economy/RankUpRewards")!.RankUpRewardsByRank[3]!));

    static (bool IsCovered, ViewNames? View) Seen(GameHost game) => game.Do(() =>
        (MainSceneUIManager.Instance!.CurrentPopup is not null || Objects.First<MapUpdater>()!.showing, MainSceneUIManager.Instance.CurrentViewName));
}
