namespace PexloGames.Tests;

public class PopupTests
{
    const string views = """ "Main": "Main", "Follow": "Follow", "Story": "Story", "Settings": "Settings" """;

    const string screen = """
        "Main": { "MainView": {} },
        "Follow": { "FollowView": { "uiParents": "Hud" } },
        "Story": { "MenuView": { "menuUIParent": "Frame", "menuTitle": "Story", "uiParents": ["Frame", "Page"] } },
        "Settings": { "MenuView": { "menuUIParent": "Frame", "menuTitle": "Settings", "uiParents": ["Frame"] } },
        "Hud": { "UIParent": {}, "children": { "Bars": { "size": 10 } } },
        "Frame": { "MenuUIParent": {}, "children": { "HeaderLabel": { "text": "" }, "Backdrop": { "size": 10, "UITween": {} } } },
        "Page": { "UIParent": {}, "children": { "Text": { "size": 10 } } },
        "Loose": { "UIParent": { "belongsToView": false }, "children": { "Thing": { "size": 10 } } },
        "Shared": { "UIParent": {}, "children": { "Purse": { "size": 10 } } },
        "A": { "PopupWindow": { "uiParentsToShow": "Shared" }, "children": { "Box": { "size": 10 } } },
        "B": { "PopupWindow": { "uiParentsToShow": "Shared" }, "children": { "Box": { "size": 10 } } }
        """;

    readonly List<string> heard = [];

    static MainSceneUIManager Ui => MainSceneUIManager.Instance!;

    InterfaceHost Open(ViewNames view)
    {
        var ui = new InterfaceHost(screen, views);
        ui.Do(() =>
        {
            Ui.ChangeView(view);
            Ui.OnViewChanged.Add((from, to) => heard.Add($"{from} to {to}"));
            foreach (string name in new[] { "A", "B" })
            {
                var popup = ui.Get<PopupWindow>(name);
                popup.OnPopUpShow.Add(() => heard.Add(name + " shows"));
                popup.OnPopUpHide.Add(() => heard.Add(name + " hides"));
            }
        });
        ui.Game.Run(0.5f);
        return ui;
    }

    static bool WorldListens(InterfaceHost ui) => ui.Game.Do(() => Ui.uiOverlayDisplayer!.showingOverlays);

    [Fact]
    public void A_popup_over_another_hides_it_until_it_closes_and_the_last_gives_the_world_back()
    {
        using var ui = Open(ViewNames.Follow);
        PopupWindow a = ui.Get<PopupWindow>("A"), b = ui.Get<PopupWindow>("B");
        ui.Do(ui.Get<UIParent>("Loose").Show);

        ui.Do(a.Show);
        ui.Do(b.Show);
        ui.Game.Run(0.5f);
        Assert.Equal([false, true, true, false, false], new[] { "A/Box", "B/Box", "Shared/Purse", "Hud/Bars", "Loose/Thing" }.Select(ui.Shows));
        Assert.False(WorldListens(ui));

        ui.Do(b.Hide);
        ui.Game.Run(0.5f);
        Assert.Equal([true, false, true], new[] { "A/Box", "B/Box", "Shared/Purse" }.Select(ui.Shows));
        Assert.False(WorldListens(ui));
        Assert.Equal(["A shows", "A hides", "B shows", "B hides", "A shows", "B hides"], heard);

        ui.Do(a.Hide);
        ui.Game.Run(0.5f);
        Assert.Equal([false, false, true], new[] { "A/Box", "Shared/Purse", "Hud/Bars" }.Select(ui.Shows));
        Assert.True(WorldListens(ui));
        Assert.Null(ui.Game.Do(() => Ui.CurrentPopup));
    }

    [Theory]
    [InlineData(ViewNames.Follow, ViewNames.Story, "Page/Text")]
    [InlineData(ViewNames.Story, ViewNames.Follow, "Hud/Bars")]
    public void A_view_that_is_opened_below_a_popup_appears_when_that_closes(ViewNames from, ViewNames to, string seen)
    {
        using var ui = Open(from);
        ui.Do(ui.Get<PopupWindow>("A").Show);
        ui.Do(() => Ui.ChangeView(to));
        Assert.Contains($"{from} to {to}", heard);
        ui.Game.Run(0.5f);
        Assert.False(ui.Shows(seen));
        Assert.False(WorldListens(ui));

        ui.Do(ui.Get<PopupWindow>("A").Hide);
        ui.Game.Run(0.5f);
        Assert.True(ui.Shows(seen));
        Assert.Equal(to == ViewNames.Follow, WorldListens(ui));
    }

    [Fact]
    public void A_dialog_over_a_menu_leaves_the_world_asleep()
    {
        using var ui = Open(ViewNames.Settings);
        var dialog = ui.Game.Do(() => UIFramework.Instance!.SpawnDialogPopup(UIFramework.Instance.systemConfirmPopup)!);
        bool closed = false;
        ui.Do(() => dialog.SetCloseCallback(() => closed = true));
        ui.Game.Run(0.5f);
        Assert.True(ui.Shows("Frame/Backdrop"));

        ui.Do(() => dialog.CloseButton!.Click());
        Assert.True(closed);
        Assert.False(WorldListens(ui));
        ui.Game.Run(0.5f);
        Assert.False(dialog.IsAlive);
        Assert.True(ui.Shows("Frame/Backdrop"));

        ui.Do(() => Ui.ChangeView(ViewNames.Follow));
        ui.Game.Run(0.1f);
        Assert.True(WorldListens(ui));
    }

    [Fact]
    public void A_question_waits_below_other_popups_until_somebody_answers_it()
    {
        using var ui = Open(ViewNames.Follow);
        var a = ui.Get<PopupWindow>("A");
        int closed = 0;
        ui.Do(a.Show);
        var question = ui.Game.Do(() => UIFramework.Instance!.SpawnDialogPopup(UIFramework.Instance.systemConfirmPopup)!);
        question.Closed.Add(() => closed++);
        ui.Game.Run(0.5f);
        ui.Do(a.Show);
        ui.Game.Run(1);
        Assert.Equal((true, false, true, 0), (a.Showing, question.Showing, question.IsAlive, closed));

        ui.Do(a.Hide);
        ui.Game.Run(0.5f);
        Assert.Equal((false, true, 0), (a.Showing, question.Showing, closed));

        ui.Do(ui.Get<PopupWindow>("B").Show);
        ui.Game.Run(0.5f);
        ui.Do(question.Hide); // by the game, while he cannot see it
        ui.Do(ui.Get<PopupWindow>("B").Hide);
        ui.Game.Run(0.5f);
        Assert.Equal((false, 1), (question.IsAlive, closed));
        Assert.True(ui.Shows("Hud/Bars"));
        Assert.True(WorldListens(ui));
    }

    [Fact]
    public void After_a_popup_that_brings_nothing_back_the_next_view_shows()
    {
        using var ui = Open(ViewNames.Main);
        ui.Do(ui.Get<PopupWindow>("A").Show);
        ui.Do(ui.Get<PopupWindow>("A").ClearPopup);
        Assert.False(WorldListens(ui));

        ui.Do(() => Ui.ChangeView(ViewNames.Follow));
        ui.Game.Run(0.5f);
        Assert.True(ui.Shows("Hud/Bars"));
        Assert.True(WorldListens(ui));
    }

    [Fact]
    public void Two_changes_in_one_frame_show_only_the_last_view_and_common_groups_stay()
    {
        using var ui = Open(ViewNames.Follow);
        ui.Do(() => { Ui.ChangeView(ViewNames.Story); Ui.ChangeView(ViewNames.Settings); });
        ui.Game.Run(1);
        Assert.Equal([false, false, true], new[] { "Hud/Bars", "Page/Text", "Frame/Backdrop" }.Select(ui.Shows));

        ui.Do(() => Ui.ChangeView(ViewNames.Story));
        for (int i = 0; i < 30; i++)
        {
            ui.Game.Frames(1);
            Assert.True(ui.Shows("Frame/Backdrop"));
        }
        Assert.Equal("Story", ui.Get<Label>("Frame/HeaderLabel").text);

        ui.Do(() => Ui.ShowPreviousView());
        Assert.Equal(ViewNames.Settings, ui.Game.Do(() => Ui.CurrentViewName));
    }

    [Fact]
    public void A_popup_destroyed_while_open_gives_the_view_back()
    {
        using var ui = Open(ViewNames.Follow);
        ui.Do(ui.Get<PopupWindow>("A").Show);
        ui.Game.Run(0.5f);
        ui.Do(() => Objects.Destroy(ui.Find("A")));
        ui.Game.Run(0.5f);
        Assert.True(ui.Shows("Hud/Bars"));
        Assert.True(WorldListens(ui));
    }
}
