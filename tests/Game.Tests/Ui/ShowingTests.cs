namespace PexloGames.Tests;

public class ShowingTests
{
    const string steps = """
        "Group": { "UIParent": {}, "children": {
            "Plain": { "size": 10 },
            "First": { "size": 10, "UITween": { "order": 0 } }, "Second": { "size": 10, "UITween": { "order": 1 } }, "Fourth": { "size": 10, "UITween": { "order": 3 } } } }
        """;

    static readonly string[] widgets = ["Group/Plain", "Group/First", "Group/Second", "Group/Fourth"];

    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void A_group_comes_in_steps_and_leaves_in_the_opposite_order_also_while_the_game_is_paused(float timeScale)
    {
        using var ui = new InterfaceHost(steps);
        var group = ui.Get<UIParent>("Group");
        Assert.False(ui.Shows("Group/Plain"));

        ui.Do(() => Time.Scale = timeScale);
        ui.Do(group.Show);
        Assert.Equal(new() { ["Plain"] = 0, ["First"] = 0.25, ["Second"] = 0.3, ["Fourth"] = 0.4 }, ui.Times(comes: true, widgets));

        ui.Do(group.Hide);
        Assert.Equal(new() { ["Plain"] = 0.2, ["Fourth"] = 0.2, ["Second"] = 0.3, ["First"] = 0.35 }, ui.Times(comes: false, widgets));
    }

    [Fact]
    public void What_is_on_its_way_out_takes_no_clicks_and_no_keys_until_it_comes_again()
    {
        using var ui = new InterfaceHost("""
            "Group": { "UIParent": {}, "children": { "Plate": { "size": 100, "UITween": {}, "children": {
                "Go": { "size": 50, "Button": {}, "ButtonKey": { "key": "Sneak" }, "AndroidBackButton": {} } } } } }
            """);
        var group = ui.Get<UIParent>("Group");
        int clicks = 0;
        ui.Do(() => ui.Get<Button>("Group/Plate/Go").Clicks.Add(() => clicks++));
        foreach (var (step, seconds, heard) in new (Action, float, int)[] { (group.Show, 1, 3), (group.Hide, 0, 3), (group.Show, 1, 6) })
        {
            ui.Do(step);
            ui.Game.Run(seconds);
            ui.Game.Player.Tap(new(640, 360));
            ui.Game.Player.Press(Key.C);
            ui.Game.Player.Press(Key.Escape);
            Assert.Equal(heard, clicks);
        }
    }

    [Fact]
    public void Groups_hidden_in_one_batch_leave_in_one_order()
    {
        using var ui = new InterfaceHost(steps + """, "Other": { "UIParent": {}, "children": { "Third": { "size": 10, "UITween": { "order": 2 } } } }""");
        UIParent group = ui.Get<UIParent>("Group"), other = ui.Get<UIParent>("Other");
        ui.Do(() => { group.Show(); other.Show(); });
        ui.Game.Run(1);

        ui.Do(() =>
        {
            UIFramework.Instance!.StartHide();
            other.Hide();
            group.Hide();
            UIFramework.Instance.EndHide();
        });
        double frame = Math.Round(1 / 60.0, 3);
        var times = ui.Times(comes: false, "Group/Fourth", "Other/Third", "Group/First");
        Assert.Equal([0.2 + frame, 0.25 + frame, 0.35 + frame], [times["Fourth"], times["Third"], times["First"]], (a, b) => Math.Abs(a - b) < 0.002);
    }

    [Fact]
    public void What_shows_again_while_others_still_leave_stays()
    {
        using var ui = new InterfaceHost(steps
            + """, "Other": { "UIParent": {}, "children": { "Late": { "size": 10, "UITween": { "order": 9 } }, "Last": { "size": 10, "UITween": {} } } }""");
        UIParent group = ui.Get<UIParent>("Group"), other = ui.Get<UIParent>("Other");
        ui.Do(() => { group.Show(); other.Show(); });
        ui.Game.Run(1);

        ui.Do(() => { other.Hide(); group.Hide(); });
        ui.Game.Frames(2);
        ui.Do(group.Show);
        ui.Game.Run(1);

        Assert.All(widgets, widget => Assert.True(ui.Shows(widget), widget));
        Assert.All(widgets[1..], widget => Assert.Equal(1, ui.Get<Widget>(widget).alpha));
        Assert.False(ui.Shows("Other/Last"));
    }

    [Fact]
    public void A_popup_that_stops_its_hiding_to_show_again_leaves_no_widget_behind()
    {
        using var ui = new InterfaceHost(steps.Replace("UIParent", "PopupWindow")
            + """, "Other": { "UIParent": {}, "children": { "One": { "size": 10, "UITween": {} } } }""");
        var popup = ui.Get<PopupWindow>("Group");
        var other = ui.Get<UIParent>("Other");
        ui.Do(() => { popup.Show(); other.Show(); });
        ui.Game.Run(1);

        ui.Do(popup.Hide);
        ui.Game.Frames(3);
        ui.Do(popup.Show);
        ui.Game.Run(1);
        Assert.All(widgets, widget => Assert.True(ui.Shows(widget), widget));

        ui.Do(() => { popup.Hide(); other.Hide(); });
        ui.Game.Run(1);
        Assert.All([.. widgets, "Other/One"], widget => Assert.False(ui.Shows(widget), widget));
    }

    [Fact]
    public void A_page_whose_window_closes_as_it_comes_does_not_come_with_the_next_one()
    {
        using var ui = new InterfaceHost("""
            "Window": { "UIParent": {}, "children": { "Sheet": { "size": 100, "UITween": { "order": 1 }, "children": {
                "Tab": { "UIParent": {}, "children": { "Page": { "size": 10, "UITween": {} } } } } } } }
            """);
        UIParent window = ui.Get<UIParent>("Window"), tab = ui.Get<UIParent>("Window/Sheet/Tab");
        ui.Do(() => { window.Show(); tab.Show(); });
        ui.Game.Run(0.27f); // the page has come, but not the sheet around it
        ui.Do(() => { tab.Hide(); window.Hide(); });
        ui.Game.Run(1);
        ui.Do(window.Show);
        ui.Game.Run(1);
        Assert.Equal((true, false), (ui.Shows("Window/Sheet"), ui.Shows("Window/Sheet/Tab/Page")));
    }

    [Fact]
    public void Children_of_a_marked_object_come_and_go_with_the_group()
    {
        using var ui = new InterfaceHost("""
            "Group": { "UIParent": {}, "children": { "Box": { "size": 10, "DigDeeper": {}, "children": { "Inner": { "size": 10, "UITween": { "order": 1 } }, "Deep": { "size": 10, "active": false } } },
                "Stays": { "size": 10, "DontDisable": {}, "DigDeeper": {}, "children": { "Inside": { "size": 10 }, "Sliding": { "size": 10, "UITween": {} } } },
                "Kept": { "size": 10, "DontDisable": {} }, "Locked": { "size": 10, "ShowUICheck": { "keepDisabled": true } } } }
            """);
        var group = ui.Get<UIParent>("Group");
        ui.Do(group.Show);
        Assert.False(ui.Shows("Group/Box/Inner"));
        ui.Game.Run(0.4f);
        Assert.Equal([true, true, true, false], new[] { "Box/Inner", "Box/Deep", "Kept", "Locked" }.Select(name => ui.Shows("Group/" + name)));

        ui.Do(group.Hide);
        ui.Game.Run(0.4f);
        Assert.Equal([false, false, true, true, false, false],
            new[] { "Box/Inner", "Box/Deep", "Kept", "Stays", "Stays/Inside", "Stays/Sliding" }.Select(name => ui.Shows("Group/" + name)));

        ui.Do(group.Show);
        ui.Game.Run(0.8f);
        Assert.True(ui.Shows("Group/Stays/Inside") && ui.Shows("Group/Stays/Sliding"));
    }

    [Fact]
    public void Widgets_slide_to_where_the_window_puts_them_now()
    {
        using var ui = new InterfaceHost(""" "Group": { "UIParent": {}, "children": { "Corner": { "size": 100, "right": 0, "top": 0, "UITween": { "moveToDirection": "Left" } } } } """);
        var group = ui.Get<UIParent>("Group");
        float X() => ui.Game.Do(() => ui.Find("Group/Corner").Position.X);

        ui.Do(group.Show);
        ui.Game.Run(0.3f);
        Assert.InRange(X(), 591, 689);
        ui.Game.Run(0.3f);
        Assert.Equal(590, X(), 0.1);

        ui.Do(group.Hide);
        ui.Game.Run(0.5f);
        ui.Do(() => Screen.Resize(1680, 720));
        ui.Do(group.Show);
        ui.Game.Run(1);
        Assert.Equal(790, X(), 0.1);
    }
}
