namespace PexloGames.Tests;

public class TabTests
{
    const string pages = """
        "Tabs": { "TabSwitcher": { "tabs": [{ "tabButton": "One", "tabContent": "PageOne" }, { "tabButton": "Two", "tabContent": "PageTwo" }, { "tabButton": "Three", "tabContent": "PageThree" }] },
            "MoveToLastTab": { "tabSwitcher": "Tabs" }, "children": {
            "Buttons": { "each": { "size": 20, "Button": {}, "ToggleEffectEventEmitter": { "closeOnStart": true } }, "children": { "One": { "x": -50 }, "Two": {}, "Three": { "x": 50 } } },
            "PageOne": { "children": { "Text": { "size": 10 } } }, "PageTwo": { "children": { "Text": { "size": 10 } } }, "PageThree": { "children": { "Text": { "size": 10 } } } } }
        """;

    static string Shown(InterfaceHost ui) => string.Concat(new[] { "One", "Two", "Three" }.Where(page => ui.Shows($"Tabs/Page{page}/Text")));

    static string Open(InterfaceHost ui) =>
        string.Concat(new[] { "One", "Two", "Three" }.Where(button => ui.Get<ToggleEffectEventEmitter>("Tabs/Buttons/" + button).IsOpen));

    [Fact]
    public void The_page_of_the_pressed_button_shows_and_the_last_choice_is_remembered()
    {
        using var ui = new InterfaceHost(pages);
        var tabs = ui.Get<TabSwitcher>("Tabs");
        List<int> heard = [];
        tabs.TabSwitched.Add(heard.Add);
        ui.Do(() => { foreach (string page in new[] { "One", "Two", "Three" }) ui.Find("Tabs/Page" + page).ActiveSelf = false; });

        ui.Do(() => tabs.TryChangeTab(0));
        ui.Game.Run(0.5f);
        Assert.Equal(("One", "One"), (Shown(ui), Open(ui)));

        ui.Do(() => ui.Get<Button>("Tabs/Buttons/Two").Click());
        ui.Do(() => tabs.TryChangeTab(1));
        ui.Game.Run(0.5f);
        Assert.Equal(("Two", "Two"), (Shown(ui), Open(ui)));
        Assert.False(ui.Get<WidgetCollider>("Tabs/Buttons/Two").Enabled);
        Assert.Equal([0, 1], heard);

        ui.Do(() => tabs.GoToTab(2));
        Assert.Equal([0, 1, 2, 2], heard);

        ui.Do(() => ui.Find("Tabs").ActiveSelf = false);
        ui.Game.Run(0.5f);
        ui.Do(() => ui.Find("Tabs").ActiveSelf = true);
        Assert.Equal((0, "One"), (tabs.CurrentTabIndex, Open(ui)));
        ui.Do(ui.Get<MoveToLastTab>("Tabs").MoveBack);
        ui.Game.Run(0.5f);
        Assert.Equal("Two", Shown(ui));

        ui.Do(() => tabs.TryChangeTab(2));
        ui.Do(() => ui.Find("Tabs").ActiveSelf = false);
        ui.Do(() => ui.Find("Tabs").ActiveSelf = true);
        ui.Do(ui.Get<MoveToLastTab>("Tabs").MoveBack);
        ui.Game.Run(0.5f);
        Assert.Equal("Three", Shown(ui));
    }

    [Fact]
    public void A_tabbed_window_opens_on_a_page_and_keeps_it_while_hidden()
    {
        using var ui = new InterfaceHost("""
            "Window": { "TabUI": { "tabs": ["A", "B"], "tabSwitcherParent": "Buttons", "tabSwitchButtons": "Buttons/*" }, "children": {
                "Buttons": { "each": { "size": 20, "Button": {} }, "children": { "ToA": {}, "ToB": {} } },
                "A": { "children": { "Text": { "size": 10, "active": false } } }, "B": { "children": { "Text": { "size": 10, "active": false } } } } }
            """);
        var window = ui.Get<TabUI>("Window");
        List<(int, int)> heard = [];
        window.TabSwitched.Add((from, to) => heard.Add((from, to)));

        ui.Do(() => window.ShowTab(1));
        ui.Game.Run(0.5f);
        Assert.Equal((false, true), (ui.Shows("Window/A/Text"), ui.Shows("Window/B/Text")));

        ui.Do(window.Hide);
        ui.Game.Run(0.5f);
        Assert.False(ui.Shows("Window/B/Text"));

        ui.Do(() => { window.Show(true); ui.Get<Button>("Window/Buttons/ToA").Click(); ui.Get<Button>("Window/Buttons/ToA").Click(); });
        ui.Game.Run(0.5f);
        Assert.Equal((true, false), (ui.Shows("Window/A/Text"), ui.Shows("Window/B/Text")));
        Assert.Equal([(0, 1), (0, 1), (1, 0), (0, 0)], heard);
    }
}
